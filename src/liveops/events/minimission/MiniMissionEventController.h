#pragma once

#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/minimission/MiniMission.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace MiniMissions {

enum class MiniMissionRewardState { Locked = 0, Claimable = 1, Claimed = 2 };

// Missions in stages. Once the player has claimed all missions of a stage, he comes to the next one, but missions of
// all stages count from the beginning. Each look decides what opens a reward. The event is over once everything is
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
    MiniMissionEventController(const MiniMissionEventMetaData& data, std::string_view generalName);
    static Standing StandingOf(const MiniMissionEventMetaData& data, std::string_view generalName);

    virtual bool IsRewardAvailable(int reward) const = 0;

  private:
    void Refresh();
    void GoToNextStage();
    void PlayStory(MenuTurn turn);

    const MiniMissionEventMetaData& data;
    const std::string generalName;
    const std::string look;  // the folder of its templates
    const MiniMissionsProfiler stored;
    std::vector<std::vector<std::unique_ptr<MiniMission>>> stages;

    // Comes after the introductions of events that the player has to join.
    Intro intro{MainMenuTasksPriorities::WinStreakIntro,
                Often::Once(stored.key + "_Is_Intro_Shown"),
                {*this, &MiniMissionEventController::PlayStory}};
    EventButton button{MainMenuButtonsSettings::MiniMission,
                       look + "/MainMenuButton",
                       data,
                       {*this, [this] { OpenPopup({}); }},
                       {*this, &MiniMissionEventController::HasNews}};
};

// The study of an inspector: the points of claimed missions open its rewards.
class InspectorEventController : public MiniMissionEventController {
  public:
    static constexpr std::string_view GeneralName = "Inspector";
    explicit InspectorEventController(const InspectorEventMetaData& data)
        : MiniMissionEventController(data, GeneralName) {}
    static Standing StandingOf(const InspectorEventMetaData& data) {
        return MiniMissionEventController::StandingOf(data, GeneralName);
    }

  private:
    bool IsRewardAvailable(int reward) const override;
};

// The duck gallery on television: each stage opens the reward of the same number.
class CapsuleEventController : public MiniMissionEventController {
  public:
    static constexpr std::string_view GeneralName = "Capsule";
    explicit CapsuleEventController(const CapsuleEventMetaData& data) : MiniMissionEventController(data, GeneralName) {}
    static Standing StandingOf(const CapsuleEventMetaData& data) {
        return MiniMissionEventController::StandingOf(data, GeneralName);
    }

  private:
    bool IsRewardAvailable(int reward) const override { return reward < StagesCount() && IsStageClaimed(reward); }
};

}  // namespace MiniMissions
