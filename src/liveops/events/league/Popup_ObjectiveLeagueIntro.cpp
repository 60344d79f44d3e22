/*
 * Leads a player into a league. Setup ties the popup to the event's controller, starts the
 * countdown and shows the reward for joining; until then Update does nothing. From there Update
 * moves the bar frame by frame towards the real progress, and joins for the player when the bar is
 * full. The play button is separate from joining: it starts the event, closes the popup and goes
 * on to a level.
 */
#include "liveops/events/league/Popup_ObjectiveLeagueIntro.h"

#include <cmath>
#include <fmt/format.h>

#include "kit/ValueType.h"
#include "liveops/events/league/ObjectiveLeagueEventController.h"
#include "runtime/scene/Time.h"
#include "shell/framework/Localization.h"
#include "ui/level/LevelInfoOpener.h"
#include "ui/rewards/RewardPresentationFactory.h"

namespace ObjectiveLeague {

const Named<Popup_ObjectiveLeagueIntro, GameState> named("Popup_ObjectiveLeagueIntro");

void Popup_ObjectiveLeagueIntro::Setup(ObjectiveLeagueEventController& newLeague) {
    league = newLeague;
    infoText->SetText(Localized(infoTextFormat, league->Data().joinScore));
    // Asks IsFinished anew instead of just switching the button off, so the same delegate fits a
    // timer that ends and one that resumes.
    remainedTimePresenter->OnTimerFinished = {*this, [this] { playButton->SetInteractable(!league->IsFinished()); }};
    remainedTimePresenter->OnTimerResumed = remainedTimePresenter->OnTimerFinished;
    remainedTimePresenter->StartTimer({*league, &ObjectiveLeagueEventController::GetRemainedTime});
    playButton->SetInteractable(!league->IsFinished());
    ShowJoinReward();
}

void Popup_ObjectiveLeagueIntro::ShowJoinReward() {
    const SelectableReward& reward = league->Data().joinReward;
    rewardContainer->SetActive(!reward.reward.empty());
    if (reward.reward.empty()) return;
    joinReward = reward.GetReward();
    RewardPresentationFactory().GenerateRewardPresentation(RewardPresentationType::OnOverValue, *joinReward,
                                                           *rewardContainer);
}

void Popup_ObjectiveLeagueIntro::Update() {
    if (!league) return;
    const int joinScore = std::max(league->Data().joinScore, 0);
    // At the default speed of 0.6, a full bar takes about 1.7 seconds. The smaller value wins, so
    // the bar cannot pass the real progress.
    shownProgress = std::min(shownProgress + sliderSpeed * Time::Delta(), league->JoinProgress());
    collectedSlider->SetFillAmount(shownProgress);
    collectedText->SetText(fmt::format("{}/{}", std::lrint(shownProgress * float(joinScore)), joinScore));
    // The join waits for the bar, not just for the points. Setting joined first keeps later frames
    // from joining again.
    if (shownProgress < 1 || joined || !league->CanJoin()) return;
    joined = true;
    league->Menu().Join();
}

void Popup_ObjectiveLeagueIntro::OnPlayClick() {
    league->StartEvent();
    Close();
    LevelInfoOpener::TryToOpenLevelInfo({});
}

ScreenPlace Popup_ObjectiveLeagueIntro::ReportedAs() const { return {.port = {league->Stored().name, "Intro"}}; }

void Popup_ObjectiveLeagueIntro::Describe(Fields& field) {
    GameState::Describe(field);
    field("sliderSpeed", sliderSpeed);
    field("collectedSlider", collectedSlider);
    field("collectedText", collectedText);
    field("infoText", infoText);
    field("infoTextFormat", infoTextFormat);
    field("rewardContainer", rewardContainer);
    field("remainedTimePresenter", remainedTimePresenter);
    field("playButton", playButton);
    field.Call("OnPlayClick", &Popup_ObjectiveLeagueIntro::OnPlayClick);
}

}  // namespace ObjectiveLeague
