#pragma once

#include "foundation/platform/Base.h"
#include "ui/TextAdapter.h"

namespace Clan {

// A short message that rises and goes within two seconds, or with the screen that it lies on.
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
