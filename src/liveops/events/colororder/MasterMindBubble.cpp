/*
 * Chooses what the bubble says and plays its appearance. For a full row, `SayAbout` gathers the
 * texts whose ranges fit the result and hands one of them to `Say`, which picks a term, localizes
 * it and shows it.
 */
#include "liveops/events/colororder/MasterMindBubble.h"

#include "kit/Random.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"

namespace ColorOrder {

const Named<MasterMindBubble, Base> named("MasterMindBubble");

bool ConditionalBubbleText::Fits(const RowFillResult& result) const {
    // All three counts have to fit. A range left at its defaults accepts 0 to 7.
    return correct.Holds(result.correct) && wrong.Holds(result.wrong) && placed.Holds(result.placed);
}

void MasterMindBubble::SayAbout(const RowFillResult& result) {
    std::vector<const ConditionalBubbleText*> fitting;
    for (const ConditionalBubbleText& text : bubbleTexts)
        if (text.Fits(result)) fitting.push_back(&text);
    // Draws among the fitting entries first and among their terms afterwards, so an entry with
    // many terms is no likelier than one with few. If none fits, nothing is said.
    if (!fitting.empty()) Say(fitting[Random::Shared().Index(fitting.size())]->texts);
}

void MasterMindBubble::Say(const std::vector<std::string>& terms) {
    // Without terms a bubble that is already open stays as it is, and no index is drawn from an
    // empty list.
    if (terms.empty()) return;
    bubbleText->SetText(Localized(terms[Random::Shared().Index(terms.size())]));
    // Otherwise the sequence of the previous text would go on and shrink the bubble under the new
    // one.
    StopMotion(*bubble);
    bubble->SetActive(true);
    bubble->SetScale(0);
    Sequence().Then(ScaleTo(*bubble, 1, 0.3f).SetEase(Ease::OutBack)).Wait(duration).Then(ScaleTo(*bubble, 0, 0.2f));
}

void ConditionalBubbleText::Between::Describe(Fields& field) {
    field("minimum", minimum);
    field("maximum", maximum);
}

void ConditionalBubbleText::Describe(Fields& field) {
    field("correct", correct);
    field("wrong", wrong);
    field("placed", placed);
    field("texts", texts);
}

void MasterMindBubble::Describe(Fields& field) {
    Base::Describe(field);
    field("bubble", bubble);
    field("bubbleText", bubbleText);
    field("greetings", greetings);
    field("noPinTexts", noPinTexts);
    field("lastPinTexts", lastPinTexts);
    field("bubbleTexts", bubbleTexts);
    field("duration", duration);
}

}  // namespace ColorOrder
