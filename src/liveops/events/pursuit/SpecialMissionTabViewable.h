#pragma once

#include "liveops/events/pursuit/MissionTabViewable.h"

namespace MissionPursuit {

// Missions for the whole event, and one that changes each day. Once the daily mission is completed, it stays until the
// player claims it, even after its day.
class SpecialMissionTabViewable : public Living {
  public:
    explicit SpecialMissionTabViewable(LobbyViewable& lobby);

    std::vector<Ref<MissionViewable>> InOrder() const;  // first those that can be claimed, last those that have been
    Ptr<MissionViewable> DailyMission() const { return daily.get(); }
    bool IsDailyRunning() const { return GetDailyDay() == stored.dailySpecial.Get().currentDailyMissionDay; }

    void Claim(MissionViewable& mission);
    bool HasNews() const;
    void BuildDailyMission();

    Signal<> Changed;  // the daily mission or the order has changed

  private:
    int GetDailyDay() const;
    std::unique_ptr<MissionViewable> CreateDailyMission(int place) const;

    LobbyViewable& lobby;
    const MissionPursuitProfiler& stored = lobby.stored;
    const std::vector<MissionMetaDataJson> dailyMissions = PlayableMissions(lobby.data.specialMission.dailyMissions);
    Missions missions;
    std::vector<Connection> changes;
    std::unique_ptr<MissionViewable> daily;
    Connection dayBegun = lobby.DayBegun.Connect(*this, &SpecialMissionTabViewable::BuildDailyMission);
};

}  // namespace MissionPursuit
