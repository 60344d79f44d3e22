#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Text.h"

// Writes the game's version into a text.
class GameVersionPrinter : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ref<Text> versionText;
};

// Opens the links of the text on its node: <link=https://…>. They are told by the TextLinks beside it.
class GlyphoraLinkOpener : public Base {
  protected:
    void Start() override;
};
