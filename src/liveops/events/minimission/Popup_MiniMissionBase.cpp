/*
 * Builds the popup out of copies of its moldes: one chest per reward, one tab per stage that has
 * missions, and a list of rows that all stages share. A tap on a tab comes back through
 * SelectStage, which fills the rows again and keeps the list untouchable until they have faded in.
 * A claim goes to the event controller first, and PlayClaim follows only if the controller accepts
 * it. The controller's Changed signal leads to Refresh.
 */
#include "liveops/events/minimission/Popup_MiniMissionBase.h"

#include <fmt/format.h>

#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

namespace MiniMissions {

const Named<MiniMissionStageTab, Base> namedTab("MiniMissionStageTab");

void MiniMissionStageTab::Setup(int newStage, Delegate<int> newOnSelect) {
    stage = newStage;
    onSelect = std::move(newOnSelect);
    GetNode().SetName(fmt::format("stage{}", stage));
    // Stages count from 0, but the player sees them from 1.
    stageNumberText->SetText(fmt::format("{} {}", Localized("MiniMission/Stage"), stage + 1));
    SetVisible(true);
}

void MiniMissionStageTab::SetState(int selectedStage) {
    isSelected = stage == selectedStage;
    selectedView->SetActive(isSelected);
    normalView->SetActive(!isSelected);
    stageNumberText->SetColor(isSelected ? selectedTextColor : unselectedTextColor);
}

void MiniMissionStageTab::OnClick() {
    // The selected tab ignores taps, so the rows don't fade in a second time.
    if (!isSelected) onSelect(stage);
}

void MiniMissionStageTab::Describe(Fields& field) {
    Base::Describe(field);
    field("selectedView", selectedView);
    field("normalView", normalView);
    field("stageNumberText", stageNumberText);
    field("selectedTextColor", selectedTextColor);
    field("unselectedTextColor", unselectedTextColor);
    field.Call("OnClick", &MiniMissionStageTab::OnClick);
}

void Popup_MiniMissionBase::Setup(MiniMissionEventController& newEvent) {
    event = newEvent;
    changed = event->Changed.Connect(*this, &Popup_MiniMissionBase::Refresh);
    remainedTimePresenter->StartTimer({event->Data(), &BrisquelEventMetaData::GetRemainedTime});
    // Chests are added in the order of the rewards, because RefreshRewards uses one index for
    // both.
    for (int reward = 0; reward < std::ssize(event->Data().rewards); ++reward) {
        rewardChests.emplace_back(*rewardMolde->GetNode().Copy(*rewards).Get<MiniMissionRewardChest>());
        rewardChests.back()->Setup(*event, reward);
    }
    // Empty stages get no tab, so this goes back to the nearest stage with missions. If the
    // current stage is 3 and only 0 and 1 have missions, it ends at 1.
    int current = event->CurrentStage();
    while (current > 0 && event->MissionsOf(current).empty()) --current;
    for (int stage = 0; stage < event->StagesCount(); ++stage) {
        // A tab's index may thus differ from its stage: if stage 1 is empty, tabs[1] belongs to
        // stage 2. That is why each tab is told its stage.
        if (event->MissionsOf(stage).empty()) continue;
        tabs.emplace_back(*stageTabMolde->GetNode().Copy(*stageTabs).Get<MiniMissionStageTab>());
        tabs.back()->Setup(stage, {*this, &Popup_MiniMissionBase::SelectStage});
    }
    RefreshRewards();
    SelectStage(current);
}

void Popup_MiniMissionBase::SelectStage(int stage) {
    shownStage = stage;
    for (const auto& tab : tabs) tab->SetState(stage);
    // Otherwise the end of the previous fade could make the list touchable while the new rows
    // still fade in.
    fadingIn.Stop();
    missionItemsContent->SetTouchable(false);
    ShowStage();
}

void Popup_MiniMissionBase::ShowMissions() {
    const auto& missions = event->MissionsOf(shownStage);
    const int count = static_cast<int>(missions.size());
    // Rows are reused and only missing ones are copied. After a stage with 5 missions, one with 3
    // hides the last two rows.
    while (std::ssize(missionItems) < count)
        missionItems.emplace_back(
            *missionItemMolde->GetNode().Copy(missionItemsContent->GetNode()).Get<MiniMissionItem>());
    // With the default values this is 0.25 * 0.75 = 0.1875, so the third row gets 0.375.
    const float step = missionItemFadeDuration * nextMissionItemFadeProgress;
    for (int place = 0; place < std::ssize(missionItems); ++place) {
        MiniMissionItem& row = *missionItems[place];
        row.SetVisible(place < count);
        if (place >= count) continue;
        MiniMission& mission = *missions[place];
        row.GetNode().SetName(fmt::format("mission{}", place));
        row.Setup(mission, event->Stored().LastShownProgressOf(mission.Place().stage, mission.Place().mission),
                  {*this, [this, place] { Claim(place); }});
        row.FadeIn(step * static_cast<float>(place), missionItemFadeDuration);
    }
    // Lasts as long as the whole cascade: for 3 rows, 0.25 + 2 * 0.1875 = 0.625.
    fadingIn = CountTo(0, 1, missionItemFadeDuration + step * static_cast<float>(count - 1), {})
                   .SetRealTime()
                   .OnComplete({*this, &Popup_MiniMissionBase::OnMissionsShown});
}

void Popup_MiniMissionBase::OnMissionsShown() {
    missionItemsContent->SetTouchable(true);
    // Runs after each completed fade, but only the first one gets past this line. The flag is
    // stored before the tutorial starts, so a tutorial that is broken off isn't started here
    // again.
    if (tutorials) return;
    tutorials = std::make_unique<ExternalTutorialManager>(tutorial);
    if (event->Stored().isTutorialShown.Get()) return;
    event->Stored().isTutorialShown.Set(true);
    tutorials->TryStartTutorials();
}

void Popup_MiniMissionBase::Claim(int place) {
    // The row knows only its place, and the mission is looked up in the stage shown at the time of
    // the tap.
    if (event->ClaimMission(*event->MissionsOf(shownStage).at(place))) PlayClaim(place);
}

void Popup_MiniMissionBase::Refresh() {
    // Hidden rows are left over from a longer stage and stand for no mission of this one.
    for (const auto& row : missionItems)
        if (row->Visible()) row->Refresh();
    RefreshRewards();
}

void Popup_MiniMissionBase::RefreshRewards() {
    for (int reward = 0; reward < ChestsCount(); ++reward) Chest(reward).SetState(event->GetRewardState(reward));
}

void Popup_MiniMissionBase::Describe(Fields& field) {
    GameState::Describe(field);
    field("remainedTimePresenter", remainedTimePresenter);
    field("stageTabs", stageTabs);
    field("stageTabMolde", stageTabMolde);
    field("missionItemsContent", missionItemsContent);
    field("missionItemMolde", missionItemMolde);
    field("rewards", rewards);
    field("rewardMolde", rewardMolde);
    field("missionItemFadeDuration", missionItemFadeDuration);
    field("nextMissionItemFadeProgress", nextMissionItemFadeProgress);
    field("tutorial", tutorial);
}

}  // namespace MiniMissions
