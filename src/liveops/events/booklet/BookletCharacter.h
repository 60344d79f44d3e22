#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/booklet/BookletEventMetaData.h"
#include "ui/TextAdapter.h"

namespace Booklet {

// Somebody who reads over the player's shoulder.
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
