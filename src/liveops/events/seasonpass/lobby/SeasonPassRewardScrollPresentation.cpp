/*
 * Scrolls the track and moves its divider, either at once or over time. Initialize must come
 * first, since it notes the step width and the divider's start, from which the later places are
 * counted. PlaceDivider keeps the step it was given, so a move that was cut off can be taken up
 * from there.
 */
#include "liveops/events/seasonpass/lobby/SeasonPassRewardScrollPresentation.h"

#include <algorithm>
#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"
#include "runtime/scene/Time.h"

namespace SeasonPass {

const Named<SeasonPassRewardScrollPresentation, Base> named("SeasonPassRewardScrollPresentation");

void SeasonPassRewardScrollPresentation::Initialize(float rewardWidth) {
    stepWidth = rewardWidth;
    Node& content = *scroll->Content();
    end->SetIndex(content.ChildCount() - 1);
    Layout::Rebuild(content);
    Node& line = divider->GetNode();
    line.SetIndex(content.ChildCount() - 1);  // before the steps
    dividerStart = line.AnchoredPosition().x;
}

void SeasonPassRewardScrollPresentation::SetCurrentStep(int step) {
    lock->SetActive(true);
    MoveScrollToStep(step);
    PlaceDivider(float(step));
}

float SeasonPassRewardScrollPresentation::PlaceOf(int step) const {
    const float hidden = scroll->Content()->Size().x - scroll->GetNode().Size().x;
    // With a step width of 200, two steps before and 1000 hidden, step 5 gives 200 * 3 / 1000 =
    // 0.6. Step 1 would give -0.2 and is held at 0. If the content fits into the view, the result
    // is 0 and nothing is divided.
    return hidden > 0 ? std::clamp(stepWidth * (float(step) - stepsBefore) / hidden, 0.f, 1.f) : 0;
}

void SeasonPassRewardScrollPresentation::PlaceDivider(float step) {
    dividerStep = step;
    Node& line = divider->GetNode();
    const float x = dividerStart + stepWidth * step;
    // Where reading goes from the right, the track is mirrored: 350 becomes -350.
    line.SetPosition({ReadingOrder::IsFromTheRight() ? -x : x, line.Position().y});
}

Routine SeasonPassRewardScrollPresentation::UnlockAndMoveOneStep(int nextStep) {
    constexpr float LockDelay = 0.66f, MoveDuration = 1, UnlockDelay = 1.5f;  // seconds
    divider->Play("SeasonPass_MainPopup_Lock");
    co_await Seconds(LockDelay);
    const float stepFrom = dividerStep;
    const float scrollFrom = scroll->Position().x, scrollTo = PlaceOf(nextStep);
    // The loop ends once time is beyond MoveDuration, so in its last pass part is 1 and the
    // divider lands exactly on nextStep.
    for (float time = 0; time <= MoveDuration;) {
        time += Time::Delta();
        const float part = std::min(time / MoveDuration, 1.f);
        scroll->SetPosition({std::lerp(scrollFrom, scrollTo, part), 0});
        PlaceDivider(std::lerp(stepFrom, float(nextStep), part));
        co_await NextFrame();
    }
    divider->Play("SeasonPass_MainPopup_Unlock");
    co_await Seconds(UnlockDelay);
}

void SeasonPassRewardScrollPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("scroll", scroll);
    field("divider", divider);
    field("lock", lock);
    field("end", end);
    field("stepsBefore", stepsBefore);
}

}  // namespace SeasonPass
