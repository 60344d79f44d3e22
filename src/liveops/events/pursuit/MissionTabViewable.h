#pragma once

#include "liveops/events/pursuit/LobbyViewable.h"
#include "liveops/events/pursuit/MissionViewable.h"

namespace MissionPursuit {

using Missions = std::vector<std::unique_ptr<MissionViewable>>;

// The missions of the day. A few are shown at once; when one is claimed, the next one takes its place. After some of
// them the player gets dice, and after all of them a reward for the day.
class MissionTabViewable : public Living {
  public:
    explicit MissionTabViewable(LobbyViewable& lobby);

    const MissionTabMetaData::Day& GetCurrentDay() const { return lobby.data.mission.days.at(DayIndex()); }
    const Missions& Shown() const { return shown; }
    int ClaimedMissions() const { return lobby.stored.claimedMissions.Get(); }
    int MissionsCount() const { return static_cast<int>(playable.at(DayIndex()).size()); }

    void Claim(MissionViewable& mission);
    bool IsDiceRewardClaimed(std::size_t place) const;  // the player gets these dice without a tap

    bool CanClaimReward() const;
    bool IsRewardClaimed() const;
    Income ClaimReward();

    bool HasNews() const;
    void CheckMissions();  // begins a new day if it is time

    Signal<> Changed;  // other missions are shown, or the day's reward was claimed

  private:
    int DayIndex() const;  // the list of days repeats
    bool IsNewDay() const;
    void CheckDay();
    void UpdateDay();
    void RestartList();
    void LoadMissions();
    void UpdateMissions();
    void GiveDiceRewards();
    std::unique_ptr<MissionViewable> CreateNextMission();
    std::unique_ptr<MissionViewable> CreateMission(const MissionMetaDataJson& described) const;

    LobbyViewable& lobby;
    const MissionPursuitProfiler& stored = lobby.stored;
    std::vector<std::vector<MissionMetaDataJson>> playable;  // by day
    Missions shown;
    Connection dayBegun = lobby.DayBegun.Connect(*this, &MissionTabViewable::CheckDay);
    Connection timeChanged;
};

}  // namespace MissionPursuit
