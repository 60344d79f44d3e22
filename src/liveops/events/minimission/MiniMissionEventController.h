#pragma once

#include <optional>

#include "foundation/base/Hears.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/minimission/MiniMission.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace MiniMissions {

enum class MiniMissionRewardState { Locked = 0, Claimable = 1, Claimed = 2 };

// What counts for the rewards.
struct MissionsDone {
    int points = 0;
    std::vector<bool> stages;  // whether nothing is left to do in them
};

// Missions in stages. Once the player has claimed all missions of a stage, he comes to the next one, but missions of
// all stages count from the beginning. Each look decides what opens a reward. The event is over once everything is
// claimed. If its time is over before that, the next menu gives the player all rewards that he could still have
// claimed.
class MiniMissionEventController : public Living {
  public:
    const MiniMissionEventMetaData& Data() const { return data; }
    const MiniMissionsProfiler& Stored() const { return stored; }

    // --- The missions. A stage holds only those that this game knows, so it may be empty.
    int StagesCount() const { return static_cast<int>(stages.size()); }
    const std::vector<std::unique_ptr<MiniMission>>& MissionsOf(int stage) const { return stages.at(stage); }
    int CurrentStage() const;  // the first with something left to claim, else the last
    bool IsStageClaimed(int stage) const;
    int TotalClaimedPoints() const;
    bool ClaimMission(MiniMission& mission);  // false when there is nothing to claim

    // --- The rewards, as Data() lists them
    MiniMissionRewardState GetRewardState(int reward) const;
    // The player gets the reward at once, and is then shown what he got.
    void ClaimReward(int reward, Delegate<> onShown = {});

    // --- For the button in the menu: whether something became claimable since the player last looked.
    bool HasNews() const { return stored.isUnseenClaimableMission.Get(); }
    void OpenPopup(MenuTurn turn);

    Signal<> Changed;  // missions or rewards

    // For developers. `index` counts the missions through all stages.
    void Debug_FillMission(int index);

  protected:
    // Whether `done` is enough for a reward.
    using RewardRule = bool (*)(const MiniMissionEventMetaData& data, int reward, const MissionsDone& done);

    MiniMissionEventController(const MiniMissionEventMetaData& data, std::string_view generalName, RewardRule opens);
    static Standing StandingOf(const MiniMissionEventMetaData& data, std::string_view generalName, RewardRule opens);

  private:
    void Refresh();
    void PlaceButton();
    void GiveEarnedRewards(MenuTurn turn);
    void GoToNextStage();
    void PlayStory(MenuTurn turn);

    const MiniMissionEventMetaData& data;
    const std::string generalName;
    const std::string look;  // the folder of its templates
    const RewardRule opens;
    const MiniMissionsProfiler stored;
    std::vector<std::vector<std::unique_ptr<MiniMission>>> stages;

    // Comes after the introductions of events that the player has to join.
    Intro intro{MainMenuTasksPriorities::WinStreakIntro,
                Often::Once(stored.key + "_Is_Intro_Shown"),
                {*this, &MiniMissionEventController::PlayStory}};
    MenuTask end{MainMenuTasksPriorities::MiniMissionEndTask,
                 {*this, [this] { return data.HasEnded(); }},
                 {*this, &MiniMissionEventController::GiveEarnedRewards}};
    std::optional<EventButton> button;  // none after the end
    Hears<MainMenuInFrontEvent> menuInFront{*this, &MiniMissionEventController::PlaceButton};
};

// The study of an inspector: the points of claimed missions open its rewards.
class InspectorEventController : public MiniMissionEventController {
  public:
    static constexpr std::string_view GeneralName = "Inspector";
    explicit InspectorEventController(const InspectorEventMetaData& data)
        : MiniMissionEventController(data, GeneralName, Opens) {}
    static Standing StandingOf(const InspectorEventMetaData& data) {
        return MiniMissionEventController::StandingOf(data, GeneralName, Opens);
    }

  private:
    static bool Opens(const MiniMissionEventMetaData& data, int reward, const MissionsDone& done) {
        return done.points >= data.rewards.at(reward).requiredPoints;
    }
};

// The duck gallery on television: each stage opens the reward of the same number.
class CapsuleEventController : public MiniMissionEventController {
  public:
    static constexpr std::string_view GeneralName = "Capsule";
    explicit CapsuleEventController(const CapsuleEventMetaData& data)
        : MiniMissionEventController(data, GeneralName, Opens) {}
    static Standing StandingOf(const CapsuleEventMetaData& data) {
        return MiniMissionEventController::StandingOf(data, GeneralName, Opens);
    }

  private:
    static bool Opens(const MiniMissionEventMetaData&, int reward, const MissionsDone& done) {
        return reward < std::ssize(done.stages) && done.stages[reward];
    }
};

}  // namespace MiniMissions
