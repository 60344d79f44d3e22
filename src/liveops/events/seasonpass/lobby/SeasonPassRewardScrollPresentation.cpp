#include "liveops/events/seasonpass/lobby/SeasonPassRewardScrollPresentation.h"

#include <algorithm>
#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"

namespace SeasonPass {

const Named<SeasonPassRewardScrollPresentation, Base> named("SeasonPassRewardScrollPresentation");

void SeasonPassRewardScrollPresentation::Initialize(float rewardWidth) {
    stepWidth = rewardWidth;
    Node& line = divider->GetNode();
    line.SetIndex(line.Parent()->ChildCount() - 1);  // before the steps
    dividerStart = line.AnchoredPosition().x;
}

void SeasonPassRewardScrollPresentation::SetCurrentStep(int step) {
    currentStep = step;
    lock->SetActive(true);
    MoveScrollToStep(step);
    Node& line = divider->GetNode();
    line.SetAnchoredPosition({dividerStart + stepWidth * float(step), line.AnchoredPosition().y});
}

float SeasonPassRewardScrollPresentation::PlaceOf(int step) const {
    const float leftmost = std::min(scroll->GetNode().Size().x - scroll->Content()->Size().x, 0.f);
    return std::clamp(-stepWidth * (float(step) - stepsBefore), leftmost, 0.f);
}

void SeasonPassRewardScrollPresentation::PlaceContent(float x) {
    Node& content = *scroll->Content();
    content.SetAnchoredPosition({x, content.AnchoredPosition().y});
}

Routine SeasonPassRewardScrollPresentation::UnlockAndMoveOneStep() {
    constexpr float LockDelay = 0.66f, MoveDuration = 1, UnlockDelay = 1.5f;
    divider->Play("SeasonPass_MainPopup_Lock");
    co_await Seconds(LockDelay);
    Node& line = divider->GetNode();
    const float contentFrom = scroll->Content()->AnchoredPosition().x, contentTo = PlaceOf(++currentStep);
    const Vector3 lineFrom = line.AnchoredPosition();
    for (float time = 0; time <= MoveDuration;) {
        time += Time::Delta();
        const float way = std::min(time / MoveDuration, 1.f);
        PlaceContent(std::lerp(contentFrom, contentTo, way));
        line.SetAnchoredPosition(lineFrom + Vector3(stepWidth * way, 0));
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
    field("stepsBefore", stepsBefore);
}

}  // namespace SeasonPass
