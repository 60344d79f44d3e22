/*
 * Declares the hidden answer as a list of items that are copied from one molde and driven
 * together.
 */
#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/colororder/MasterMindStorageData.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Image.h"

namespace ColorOrder {

// A pin of the answer, below a thimble.
class AnswerListItem : public Base {
  public:
    void Hide();
    void Reveal(int color);

    void Describe(Fields& field) override;

  private:
    Ref<Image> pin;
    Ref<Image> thimble;
};

class AnswerPinsList : public Base {
  public:
    void Hide(std::size_t length);
    // Takes the answer by value, so that the routine has its own copy while it waits between pins.
    Routine Reveal(MasterMindRowData answer);  // one after another

    void Describe(Fields& field) override;

  private:
    // Filled by `Hide`. Until then it is empty, and `Reveal` ends without showing a pin.
    std::vector<Ref<AnswerListItem>> items;
    Ref<Node> answerPins;
    Ref<AnswerListItem> answerMolde;
};

}  // namespace ColorOrder
