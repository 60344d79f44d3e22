/*
 * Shows a slot with its frame, sign and pin, either at once or with an animated mark. Mark runs
 * Setup first and then puts sound and motion on top of the finished look.
 */
#include "liveops/events/colororder/SlotListItem.h"

#include "kit/ValueType.h"
#include "liveops/events/colororder/ColorView.h"
#include "runtime/motion/Tween.h"

namespace ColorOrder {

using enum MasterMindSlotState;

const Named<SlotListItem, Base> named("SlotListItem");

void SlotListItem::Setup(const MasterMindSlotData& newSlot) {
    slot = newSlot;
    const std::string look = "events/color-order-slot";
    frame->SetSprite(slot.state == Correct ? look + "-correct" : slot.state == Wrong ? look + "-wrong" : look);
    correct->SetActive(slot.state == Correct);
    wrong->SetActive(slot.state == Wrong);
    ShowColor(*pin, slot.pin ? slot.pin->color : NoColor);
    // A punch from an earlier Mark may still be running. It has to stop before scale and angle are
    // reset, or it would change them again.
    StopMotion(Pin());
    Pin().SetScale(1);
    Pin().SetAngle(0);
}

void SlotListItem::Mark(const MasterMindSlotData& marked) {
    Setup(marked);
    // Whatever is not Correct plays as wrong, so Mark is for slots that have their mark.
    const bool isCorrect = slot.state == Correct;
    (isCorrect ? correctSound : wrongSound)->Play();
    Node& sign = isCorrect ? *correct : *wrong;
    // Setup has just switched this sign on. It grows from 0, and OutBack takes it slightly past 1
    // before it settles.
    sign.SetScale(0);
    ScaleTo(sign, 1, 0.25f).SetEase(Ease::OutBack);
    if (isCorrect)
        PunchScale(Pin(), 0.25f, 0.3f, 4);
    else
        PunchAngle(Pin(), 14, 0.3f);
}

void SlotListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("frame", frame);
    field("pin", pin);
    field("correct", correct);
    field("wrong", wrong);
    field("correctSound", correctSound);
    field("wrongSound", wrongSound);
    field.Call("OnClick", &SlotListItem::OnClick);
}

}  // namespace ColorOrder
