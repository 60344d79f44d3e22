#include "liveops/events/seasonpass/lobby/SeasonPassRewardScrollPresentation.h"

#include <algorithm>
#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"
#include "runtime/scene/Time.h"
#include "shell/framework/LocalText.h"

namespace SeasonPass {

const Named<SeasonPassRewardScrollPresentation, Base> named("SeasonPassRewardScrollPresentation");

void SeasonPassRewardScrollPresentation::Initialize(float rewardWidth) {
    stepWidth = rewardWidth;
    leadsToTheLeft = LocalText::IsPersian();
    Node& content = *scroll->Content();
    end->SetIndex(content.ChildCount() - 1);
    if (leadsToTheLeft)
        for (std::size_t i = 1; i < content.ChildCount(); ++i) content.ChildAt(i).SetIndex(0);
    Layout::Rebuild(content);
    Node& line = divider->GetNode();
    line.SetIndex(content.ChildCount() - 1);  // before the steps
    dividerStart = line.AnchoredPosition().x;
}

void SeasonPassRewardScrollPresentation::SetCurrentStep(int step) {
    currentStep = step;
    lock->SetActive(true);
    MoveScrollToStep(step);
    PlaceDivider(float(step));
}

float SeasonPassRewardScrollPresentation::PlaceOf(int step) const {
    const float leftmost = std::min(scroll->GetNode().Size().x - scroll->Content()->Size().x, 0.f);
    return std::clamp(-stepWidth * (float(step) - stepsBefore), leftmost, 0.f);
}

float SeasonPassRewardScrollPresentation::ContentPlace() const {
    const Node& content = *scroll->Content();
    const float x = content.AnchoredPosition().x;
    return leadsToTheLeft ? scroll->GetNode().Size().x - content.Size().x - x : x;
}

void SeasonPassRewardScrollPresentation::PlaceContent(float x) {
    Node& content = *scroll->Content();
    if (leadsToTheLeft) x = scroll->GetNode().Size().x - content.Size().x - x;
    content.SetAnchoredPosition({x, content.AnchoredPosition().y});
}

void SeasonPassRewardScrollPresentation::PlaceDivider(float step) {
    Node& line = divider->GetNode();
    const float x = dividerStart + stepWidth * step;
    line.SetAnchoredPosition({leadsToTheLeft ? scroll->Content()->Size().x - x : x, line.AnchoredPosition().y});
}

Routine SeasonPassRewardScrollPresentation::UnlockAndMoveOneStep() {
    constexpr float LockDelay = 0.66f, MoveDuration = 1, UnlockDelay = 1.5f;
    divider->Play("SeasonPass_MainPopup_Lock");
    co_await Seconds(LockDelay);
    const int stepFrom = currentStep;
    const float contentFrom = ContentPlace(), contentTo = PlaceOf(++currentStep);
    for (float time = 0; time <= MoveDuration;) {
        time += Time::Delta();
        const float way = std::min(time / MoveDuration, 1.f);
        PlaceContent(std::lerp(contentFrom, contentTo, way));
        PlaceDivider(float(stepFrom) + way);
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
