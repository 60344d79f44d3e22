#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/booklet/BookletEventMetaData.h"
#include "ui/TextAdapter.h"

namespace Booklet {

// A character who comments on what the player reads.
class BookletCharacter : public Base {
  public:
    void Show(const BookletStepCharacterData& data);

    void Describe(Fields& field) override;

  private:
    Ref<Node> character;
    Ref<Node> characterDialogueBox;
    Ref<TextAdapter> characterDialogueText;
};

}  // namespace Booklet
