/*
 * Runs an event of staged missions and the rewards they open, for two kinds of event that differ
 * in the rule passed as opens. The constructor builds the missions, lets them catch up and listens
 * to them; a change leads to Refresh, which updates their states and raises Changed. CountDone
 * turns stored state into points and finished stages, on which the reward states rest, as does
 * StandingOf after the end. While the event lasts the player claims by hand; afterwards a menu
 * task hands over the rest in one go.
 */
#include "liveops/events/minimission/MiniMissionEventController.h"

#include <algorithm>
#include <numeric>
#include <ranges>
#include <stdexcept>

#include "economy/Counts.h"
#include "economy/RewardConversionUtility.h"
#include "foundation/base/DebugPro.h"
#include "kit/Text.h"
#include "liveops/events/common/SendOnce.h"
#include "liveops/events/minimission/Popup_MiniMissionBase.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace MiniMissions {

namespace {

const LiveEvent<InspectorEventMetaData, InspectorEventController> inspector(
    "Zoror3.LiveOps.MiniMission.Data.InspectorEventMetaData", "Zoror3.LiveOps.MiniMission.Game.InspectorEventRoot",
    {.claimed = Claimed::AtOnce});
const LiveEvent<CapsuleEventMetaData, CapsuleEventController> capsule(
    "Zoror3.LiveOps.MiniMission.Data.CapsuleEventMetaData", "Zoror3.LiveOps.MiniMission.Game.CapsuleEventRoot",
    {.claimed = Claimed::AtOnce});

struct MiniMissionLiveOpsLogTag : LogTag {};
const Named<MiniMissionLiveOpsLogTag, LogTag> namedTag("Zoror3.LiveOps.MiniMission.MiniMissionLiveOpsLogTag");

// Calls forMission(definition, place) for each mission that this game knows.
void ForEachMission(const MiniMissionEventMetaData& data, const auto& forMission) {
    for (MiniMissionPlace place; const MiniMissionStageMetaData& stage : data.stages) {
        place.mission = 0;
        for (const MiniMissionDefinition& definition : stage.missions) {
            // The index also goes up for a kind that is not known, because stored state goes by
            // the server's numbering. If the second of three missions is unknown, the calls get 0
            // and 2.
            if (MiniMission::IsKnown(definition)) forMission(definition, place);
            ++place.mission;
        }
        ++place.stage;
    }
}

// Until the end, only claimed missions count. After it, those that the player could still have claimed count, too: they
// are reached, and so are all missions of the stages before.
MissionsDone CountDone(const MiniMissionEventMetaData& data, const MiniMissionsProfiler& stored) {
    // A stage counts as done until a mission proves otherwise, so one without known missions stays
    // done.
    MissionsDone done{.stages = std::vector<bool>(data.stages.size(), true)};
    // One past the last index, so nothing is locked until an unfinished mission turns up.
    int lastOpenStage = static_cast<int>(data.stages.size());
    ForEachMission(data, [&](const MiniMissionDefinition& definition, MiniMissionPlace place) {
        const int state = stored.StateOf(place.stage, place.mission).Get();
        const bool isReached = stored.ProgressOf(place.stage, place.mission).Get() >= std::max(definition.target, 1);
        // Relies on the stages coming in order. With locking on, an unfinished mission in stage 0
        // lowers lastOpenStage to 0; stage 1 is then locked, and its missions count only if they
        // were claimed.
        const bool isLocked = data.lockFutureStages && place.stage > lastOpenStage;
        if (state == static_cast<int>(MiniMissionState::Completed) || (data.HasEnded() && isReached && !isLocked)) {
            done.points = AddClamped(done.points, definition.points);
        } else {
            done.stages[place.stage] = false;
            lastOpenStage = std::min(lastOpenStage, place.stage);
        }
    });
    return done;
}

}  // namespace

MiniMissionEventController::MiniMissionEventController(const MiniMissionEventMetaData& data,
                                                       std::string_view generalName, RewardRule opens)
    : data(data),
      generalName(generalName),
      look("liveops/" + Lowered(generalName)),
      opens(opens),
      stored(generalName, data),
      stages(data.stages.size()) {
    ForEachMission(data, [this](const MiniMissionDefinition& definition, MiniMissionPlace place) {
        stages.at(place.stage).push_back(MiniMission::Create({definition, place, stored}));
    });
    // Also true if there are no stages at all, so past this point CurrentStage has a valid range
    // to clamp to.
    if (std::ranges::all_of(stages, &std::vector<std::unique_ptr<MiniMission>>::empty))
        throw std::invalid_argument("field 'stages' has no missions that this game knows");
    for (const auto& mission : stages | std::views::join) {
        // Runs before the listener is added; the single Refresh below covers whatever it changed.
        mission->CatchUp();
        mission->Changed.Add({*this, &MiniMissionEventController::Refresh});
    }
    // The stage has to move first, as Refresh locks missions by the current stage.
    GoToNextStage();
    Refresh();
    SendOnce(stored.key + "_IS_FIRST_TIME_EVENT_ACTIVATION_ANALYTICS_SENT",
             Fact(this->generalName + ":EventActivation"));
    PlaceButton();
}

Standing MiniMissionEventController::StandingOf(const MiniMissionEventMetaData& data, std::string_view generalName,
                                                RewardRule opens) {
    const MiniMissionsProfiler stored(generalName, data);
    if (data.HasEnded()) {
        const MissionsDone done = CountDone(data, stored);
        for (int reward = 0; reward < std::ssize(data.rewards); ++reward)
            if (!stored.IsRewardClaimed(reward).Get() && opens(data, reward, done)) return Standing::Owed;
        return Standing::Done;  // otherwise the server hears of it only when it is Terminated
    }
    bool isAnythingLeft = data.rewards.empty();  // the server may leave out rewards that are still closed
    bool isAnythingClaimed = false;
    ForEachMission(data, [&](const MiniMissionDefinition&, MiniMissionPlace place) {
        const int state = stored.StateOf(place.stage, place.mission).Get();
        if (state == static_cast<int>(MiniMissionState::Completed))
            isAnythingClaimed = true;
        else
            isAnythingLeft = true;
    });
    for (int reward = 0; reward < std::ssize(data.rewards); ++reward)
        isAnythingLeft |= !stored.IsRewardClaimed(reward).Get();
    // Having nothing left is not enough: without a claimed mission the event stays Playing, for
    // example if it holds no known missions.
    return isAnythingClaimed && !isAnythingLeft ? Standing::Done : Standing::Playing;
}

int MiniMissionEventController::CurrentStage() const {
    // The stored number may not fit the stages: 4 with three stages gives 2.
    return std::clamp(stored.currentStage.Get(), 0, StagesCount() - 1);
}

bool MiniMissionEventController::IsStageClaimed(int stage) const {
    return std::ranges::all_of(stages.at(stage), [](const auto& mission) { return mission->IsClaimed(); });
}

int MiniMissionEventController::TotalClaimedPoints() const { return CountDone(data, stored).points; }

bool MiniMissionEventController::ClaimMission(MiniMission& mission) {
    // Read before the claim, whose callback may move the current stage on.
    const int stage = CurrentStage();
    const bool isClaimed = mission.Claim([this] { GoToNextStage(); });
    if (isClaimed && mission.Place().stage == stage && IsStageClaimed(stage))
        AnalyticsManager::SendEvent(Fact(fmt::format("{}:FinishedStage{}", generalName, stage)));
    return isClaimed;
}

void MiniMissionEventController::GoToNextStage() {
    // Passes several claimed or empty stages in one call, but not the last one. If 0 and 1 are
    // claimed and 2 is open, it goes from 0 to 2.
    int stage = CurrentStage();
    while (stage + 1 < StagesCount() && IsStageClaimed(stage)) ++stage;
    if (stage != CurrentStage()) stored.currentStage.Set(stage);
}

void MiniMissionEventController::Refresh() {
    for (const auto& mission : stages | std::views::join) {
        const bool isLocked = data.lockFutureStages && mission->Place().stage > CurrentStage();
        // True comes just on the step to Claimable, so once the popup has cleared the flag, it
        // stays clear until another mission gets there.
        if (mission->Refresh(isLocked)) stored.isUnseenClaimableMission.Set(true);
    }
    Changed.Raise();
}

MiniMissionRewardState MiniMissionEventController::GetRewardState(int reward) const {
    using enum MiniMissionRewardState;
    // Comes first, because the rule may still hold after the reward is claimed.
    if (stored.IsRewardClaimed(reward).Get()) return Claimed;
    return opens(data, reward, CountDone(data, stored)) ? Claimable : Locked;
}

void MiniMissionEventController::ClaimReward(int reward, Delegate<> onShown) {
    if (GetRewardState(reward) != MiniMissionRewardState::Claimable) return;
    Rewards::Give(RewardConversionUtility::GetRewards(data.rewards.at(reward).rewards),
                  {stored.IsRewardClaimed(reward).To(true)}, std::move(onShown));
    Changed.Raise();
}

void MiniMissionEventController::PlaceButton() {
    // Checked at construction and when the menu comes to the front, so the button goes the first
    // time that happens after the end.
    if (data.HasEnded()) return button.reset();
    if (button) return;
    button.emplace(MainMenuButtonsSettings::MiniMission, look + "/MainMenuButton", data,
                   Delegate<>(*this, [this] { OpenPopup({}); }),
                   Question<bool>(*this, &MiniMissionEventController::HasNews));
}

void MiniMissionEventController::GiveEarnedRewards(MenuTurn turn) {
    // Everything goes into one Give, together with its claimed marks. With the event over,
    // missions that were reached but left unclaimed count, too. The turn goes on from the
    // callback, not from here.
    RewardList earned;
    std::vector<StoredValue> claimed;
    for (int reward = 0; reward < std::ssize(data.rewards); ++reward) {
        if (GetRewardState(reward) != MiniMissionRewardState::Claimable) continue;
        std::ranges::move(RewardConversionUtility::GetRewards(data.rewards[reward].rewards),
                          std::back_inserter(earned));
        claimed.push_back(stored.IsRewardClaimed(reward).To(true));
    }
    LanguageBasedString event;
    event.Add(Localization().CurrentLanguageCode(), Localized("MiniMission/" + generalName));
    Rewards::Give(earned, claimed, {*this, [turn] { turn.GoOn(); }}, {.subtitle = event, .needsConfirmation = true});
}

void MiniMissionEventController::PlayStory(MenuTurn turn) {
    if (data.HasEnded()) return;
    MapScenarios::PlayOrGoOn({look + "/stories/intro"}, {*this, [this, turn] { OpenPopup(turn); }});
}

void MiniMissionEventController::OpenPopup(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_MiniMissionBase& popup) {
        // Cleared when the popup is set up, not when it is asked for, so the news stays while the
        // popup is still loading.
        stored.isUnseenClaimableMission.Set(false);
        popup.Setup(*this);
        turn.End();
    };
    OpenPopupAsync<Popup_MiniMissionBase>(fmt::format("{}/Popup_{}", look, generalName), {*this, setUp});
}

void MiniMissionEventController::Debug_FillMission(int index) {
    int count = 0;
    // If no mission matches, count ends up as the number of missions, which the message uses.
    for (const auto& mission : stages | std::views::join)
        if (count++ == index) return mission->Debug_FillProgress();
    DebugPro::LogError<MiniMissionLiveOpsLogTag>(
        fmt::format("Cannot fill mission {}. There are {} missions.", index, count));
}

}  // namespace MiniMissions
