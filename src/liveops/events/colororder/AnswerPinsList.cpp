/*
 * Covers the pins of the answer with thimbles and later lifts these one by one. `Hide` has to run
 * first, because it creates the items that `Reveal` walks through. An item can be hidden again
 * after a reveal, or even during one.
 */
#include "liveops/events/colororder/AnswerPinsList.h"

#include "kit/ValueType.h"
#include "liveops/events/colororder/ColorView.h"
#include "liveops/events/colororder/ItemList.h"
#include "runtime/motion/Tween.h"

namespace ColorOrder {

const Named<AnswerListItem, Base> namedItem("AnswerListItem");
const Named<AnswerPinsList, Base> named("AnswerPinsList");

void AnswerListItem::Hide() {
    ShowColor(*pin, NoColor);
    // `ResizeList` keeps old items with their animations, so a lift or fade may still be running.
    // It has to stop before the reset, or it would carry the thimble off again.
    StopMotion(thimble->GetNode());
    StopMotion(*thimble);
    thimble->GetNode().SetPosition({0, 0});
    thimble->SetAlpha(1);
}

void AnswerListItem::Reveal(int color) {
    ShowColor(*pin, color);
    PunchScale(pin->GetNode(), 0.25f, 0.35f, 4);
    MoveTo(thimble->GetNode(), {0, 46}, 0.35f).SetEase(Ease::OutCubic);
    FadeTo(*thimble, 0, 0.25f).SetDelay(0.15f);
}

void AnswerListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("pin", pin);
    field("thimble", thimble);
}

void AnswerPinsList::Hide(std::size_t length) {
    items = ResizeList(*answerPins, *answerMolde, length);
    for (const Ref<AnswerListItem>& item : items) item->Hide();
}

Routine AnswerPinsList::Reveal(MasterMindRowData answer) {
    for (std::size_t index = 0; index < items.size(); ++index) {
        // A slot without a pin becomes `NoColor`, which hides the pin. `at` throws if the answer
        // has fewer slots than the list has items.
        items[index]->Reveal(answer.slots.at(index).pin.value_or(MasterMindPinData{NoColor}).color);
        co_await Seconds(0.15f);
    }
}

void AnswerPinsList::Describe(Fields& field) {
    Base::Describe(field);
    field("answerPins", answerPins);
    field("answerMolde", answerMolde);
}

}  // namespace ColorOrder
