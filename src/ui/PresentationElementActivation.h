#pragma once

#include <vector>

#include "foundation/base/Authored.h"
#include "foundation/platform/Base.h"

// Parts of the interface that a configuration can switch off.
enum class PresentationElement {
    News = 0,
    Settings_MoreGames = 1,
    Settings_Gift = 2,
    Settings_Support = 3,
    Settings_Credit = 4,
    LanguageSelection = 5,
    Settings_Merch = 6,
};

struct PresentationElementSettings {
    void Describe(Fields& field);

    std::vector<PresentationElement> deactivedPresentationElements;
};

class PresentationElementActivationStateCenter : public virtual Service {
  public:
    bool IsActive(PresentationElement element) const;

  private:
    const PresentationElementSettings settings = Authored<PresentationElementSettings>();
};

// Hides its node if its element is switched off. This is checked when the node first appears.
class PresentationElementActivationHandler : public Base {
  public:
    void Evaluate();
    void Describe(Fields& field) override;

  protected:
    void Start() override { Evaluate(); }

  private:
    PresentationElement element = PresentationElement::News;
};
