#pragma once

#include "foundation/platform/Base.h"
#include "ui/TextAdapter.h"

namespace Clan {

// A short message that rises and disappears within two seconds, or earlier if its screen is hidden.
class ClanAnimatedErrorText : public Base {
  public:
    void Setup(const std::string& message) { text->SetText(message); }

    void Describe(Fields& field) override;

  protected:
    void Start() override { StartRoutine(Play()); }
    void OnDisabled() override { GetNode().Destroy(); }

  private:
    Routine Play();

    Ref<TextAdapter> text;
};

}  // namespace Clan
