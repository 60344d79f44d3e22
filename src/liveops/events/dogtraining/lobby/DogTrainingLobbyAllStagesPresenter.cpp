/*
 * Draws the course of stages in the lobby, with the progress bar and the dog. Setup on the
 * presenter of all stages has to run once, before the rest: it mirrors the course and copies the
 * molde, so a second run would turn the course back and add more stages. PresentStages can then be
 * repeated to refresh the stages and the bar, and the dog is placed or made to jump separately.
 * Both the bar and the course follow the reading order.
 */
#include "liveops/events/dogtraining/lobby/DogTrainingLobbyAllStagesPresenter.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/events/dogtraining/DogTrainingStagesHandler.h"
#include "runtime/interface/ReadingOrder.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/GameManager.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace DogTraining {

const Named<DogTrainingLobbyStagePresenter, Base> namedStage("DogTrainingLobbyStagePresenter");
const Named<DogTrainingLobbyProgressBar, Base> namedBar("DogTrainingLobbyProgressBar");
const Named<DogTrainingLobbyAllStagesPresenter, Base> namedStages("DogTrainingLobbyAllStagesPresenter");

void DogTrainingLobbyStagePresenter::Setup(bool isActiveStage, const DogTrainingStage& newStage, int index) {
    stage = newStage;
    // Being active comes before being passed. A passed stage that is shown as active has the
    // active colour, but still gets the passed sign below.
    const StageColorType type = isActiveStage       ? StageColorType::IsActive
                                : stage->IsPassed() ? StageColorType::IsPassed
                                                    : StageColorType::IsNotReached;
    const auto look = std::ranges::find(stagesColors, type, &StageColor::colorType);
    // A type without an authored colour leaves the element as it is.
    if (look != stagesColors.end()) stageElementToColorize->SetColor(look->color);
    numberText->SetText(std::to_string(index + 1));
    passedStageSign->SetActive(stage->IsPassed());
    if (stage->IsRewardClaimed()) chest->SetSprite(openChest);
}

void DogTrainingLobbyStagePresenter::OnChestClick() {
    // The rewards can be looked at in any state of the stage. This opens a bubble and claims
    // nothing.
    GameManager::Instance()->OpenPopup<Popup_RewardBubble>(chest->GetNode(), stage->config.Rewards());
}

void DogTrainingLobbyStagePresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("stagesColors", stagesColors);
    field("stageElementToColorize", stageElementToColorize);
    field("numberText", numberText);
    field("passedStageSign", passedStageSign);
    field("dogRigbonePlaceHolder", dogRigbonePlaceHolder);
    field("chest", chest);
    field("openChest", openChest);
    field.Call("OnChestClick", &DogTrainingLobbyStagePresenter::OnChestClick);
}

void StageColor::Describe(Fields& field) {
    field("colorType", colorType);
    field("color", color);
}

// Expects a total above 0, which the stages handler ensures for its stages. The old marks are
// removed first, so the bar can be set up again for another stage.
void DogTrainingLobbyProgressBar::Setup(float progressAmount, int total, int gap) {
    while (pointsContainer->ChildCount() > 0) pointsContainer->ChildAt(0).DestroyNow();
    constexpr float RoomForNumber = 28;
    constexpr int MaxMarks = 100;  // more could not be read
    // A gap of 0 is caught before the division. Too many marks lead to none at all, not to the
    // first 100.
    const int marks = gap > 0 && total / gap <= MaxMarks ? total / gap : 0;
    // On a bar 200 wide, with a total of 10 and a gap of 5, marks are 100 apart: 0 stands at place
    // 0 and 5 at place 100. The total has its own text.
    const float distance = pointsContainer->Size().x * float(gap) / float(total);
    for (int i = 0; i < marks; ++i) {
        Node& point = progressBarPointMolde->Copy(*pointsContainer);
        point.SetActive(true);
        const float place = distance * float(i);
        point.SetAnchoredPosition({ReadingOrder::IsFromTheRight() ? pointsContainer->Size().x - place : place, 0});
        // Shrinks numbers that would otherwise overlap: a distance of 14 gives half size. Wide
        // gaps do not enlarge them.
        point.SetScale(std::min(distance / RoomForNumber, 1.f));
        point.FindNode("winsCountText")->Get<TextAdapter>()->SetText(std::to_string(i * gap));
    }
    slider->SetFillAmount(progressAmount);
    totalNeedWinsCountText->SetText(std::to_string(total));
}

void DogTrainingLobbyProgressBar::Describe(Fields& field) {
    Base::Describe(field);
    field("progressBarPointMolde", progressBarPointMolde);
    field("pointsContainer", pointsContainer);
    field("slider", slider);
    field("totalNeedWinsCountText", totalNeedWinsCountText);
}

// If there are many stages, they are smaller and stand closer together. Every second one stands at the molde's height.
// In languages that are read from the right the course begins there, too.
void DogTrainingLobbyAllStagesPresenter::Setup(const DogTrainingStagesHandler& newStages) {
    stages = newStages;
    constexpr float MinDogScale = 0.6f;
    const int count = int(stages->Stages().size());
    // Multiplying by this flips the horizontal part alone, which serves both positions and scales
    // below.
    const Vector3 direction(ReadingOrder::IsFromTheRight() ? -1 : 1, 1, 1);
    course->SetPosition(course->Position() * direction);
    // With a stageDistance of 200, a course 900 wide and 6 stages, this is 150, and each stage
    // gets a scale of 0.75. Few stages keep the authored distance and do not spread out.
    const float distance = std::min(stageDistance, course->Size().x / float(count));
    for (int i = 0; i < count; ++i) {
        Node& stage = stageMolde->Copy(*course);
        stage.SetActive(true);
        stage.SetScale(distance / stageDistance);
        // Centres the row on the course: 6 stages at a distance of 150 run from -375 to 375, and 3
        // stages have the middle one at 0.
        stage.SetPosition(
            {(float(i) - float(count - 1) / 2) * distance * direction.x, i % 2 ? stageMolde->Position().y : 0});
        stagePresenters.emplace_back(*stage.Get<DogTrainingLobbyStagePresenter>());
    }
    // The dog shrinks with the stages, but not below 0.6 of its own size: stages at 0.5 still
    // leave it at 0.6. The direction also turns it around when the course runs from the right.
    dogRigbone->GetNode().SetScale(dogRigbone->GetNode().Scale() * direction *
                                   std::max(distance / stageDistance, MinDogScale));
}

// Needs the presenters from Setup and a valid index, which is not checked. The stage to show is
// passed in, so it may differ from the one that is active in the stored progress.
void DogTrainingLobbyAllStagesPresenter::PresentStages(int stageToShowAsActive) {
    for (int i = 0; const Ref<DogTrainingLobbyStagePresenter>& presenter : stagePresenters) {
        presenter->Setup(i == stageToShowAsActive, stages->Stages()[i], i);
        ++i;
    }
    const DogTrainingStage& stage = stages->Stages()[stageToShowAsActive];
    // The clamp keeps the bar within its ends if more wins are stored than the stage needs.
    const int needed = stage.config.neededWinsCount, wins = std::clamp(stage.WinsCount(), 0, needed);
    const float progress = float(wins) / float(needed);
    progressBar->Setup(progress, needed, stage.config.progressBarGapAmountForShowingWinsCount);
    // Hidden at both ends, so it shows only while the stage is partly done.
    progressBarBubble->SetVisible(wins > 0 && wins < needed);
    // With 2 of 5 wins the bubble stands at 0.4, or at 0.6 when reading from the right.
    progressBarBubble->Setup(std::to_string(wins), ReadingOrder::IsFromTheRight() ? 1 - progress : progress);
}

Vector3 DogTrainingLobbyAllStagesPresenter::GetDogPositionFor(int stage) const {
    // A world position, because each placeholder lies within its own scaled stage while the dog is
    // a separate node. An index without a presenter throws.
    return stagePresenters.at(stage)->DogRigbonePlaceHolder().WorldPosition();
}

void DogTrainingLobbyAllStagesPresenter::PlaceDogOn(int stage) {
    dogRigbone->GetNode().SetWorldPosition(GetDogPositionFor(stage));
    dogRigbone->Play(idleAnimation, {.loop = true});
}

// Puts the dog on its starting stage first, wherever it was before. If both stages are the same,
// it just stays there and idles.
void DogTrainingLobbyAllStagesPresenter::PlayDogJumpAnimation(int from, int to) {
    PlaceDogOn(from);
    if (from == to) return;
    dogRigbone->Play(jumpAnimation);
    // Delayed as long as the movement below, so the sound comes when the dog leaves the ground and
    // not when the animation starts.
    jumpSound->Play(dogJumpAnimationDelay);
    MoveTo(dogRigbone->GetNode(), GetDogPositionFor(to), dogJumpAnimationDuration, Space::World)
        .SetDelay(dogJumpAnimationDelay)
        .OnComplete({*this, [this, to] { PlaceDogOn(to); }});
}

void DogTrainingLobbyAllStagesPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("stageMolde", stageMolde);
    field("course", course);
    field("stageDistance", stageDistance);
    field("progressBar", progressBar);
    field("progressBarBubble", progressBarBubble);
    field("dogRigbone", dogRigbone);
    field("jumpSound", jumpSound);
    field("idleAnimation", idleAnimation);
    field("jumpAnimation", jumpAnimation);
    field("dogJumpAnimationDelay", dogJumpAnimationDelay);
    field("dogJumpAnimationDuration", dogJumpAnimationDuration);
}

}  // namespace DogTraining
