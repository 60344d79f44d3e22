/*
 * Holds the event's missions and picks the daily one by the day of the lobby. BuildDailyMission()
 * runs at construction, when a day begins and after a successful claim, and it is the one place
 * where the daily mission is replaced. Changed tells the view to draw again.
 */
#include "liveops/events/pursuit/SpecialMissionTabViewable.h"

#include <algorithm>
#include <fmt/format.h>

namespace MissionPursuit {

SpecialMissionTabViewable::SpecialMissionTabViewable(LobbyViewable& lobby) : lobby(lobby) {
    for (const MissionMetaDataJson& described : PlayableMissions(lobby.data.specialMission.missions)) {
        missions.push_back(CreateMission(described, stored.id + "_special_missions_special_missions"));
        changes.push_back(missions.back()->Changed.Connect(*this, [this] { Changed.Raise(); }));
    }
    BuildDailyMission();
}

// Three passes keep the order of the data within each group.
std::vector<Ref<MissionViewable>> SpecialMissionTabViewable::InOrder() const {
    std::vector<Ref<MissionViewable>> ordered;
    const auto add = [&](bool canClaim, bool isClaimed) {
        for (const auto& mission : missions)
            if (mission->CanClaim() == canClaim && mission->IsClaimed() == isClaimed) ordered.emplace_back(*mission);
    };
    add(true, false);
    add(false, false);
    add(false, true);
    return ordered;
}

int SpecialMissionTabViewable::GetDailyDay() const {
    // The list starts again after its end: with 7 missions, day 9 gives place 2.
    return dailyMissions.empty() ? 0 : lobby.Day() % static_cast<int>(dailyMissions.size());
}

std::unique_ptr<MissionViewable> SpecialMissionTabViewable::CreateDailyMission(int place) const {
    return CreateMission(dailyMissions.at(place), fmt::format("{}_special_missions_daily_{}", stored.id, place));
}

void SpecialMissionTabViewable::BuildDailyMission() {
    if (dailyMissions.empty()) return;
    const int count = static_cast<int>(dailyMissions.size());
    // A negative stored day counts as 0, and one beyond a shorter list wraps: 5 with 3 missions
    // gives 2.
    const int before = std::max(stored.dailySpecial.Get().currentDailyMissionDay, 0) % count;
    // The stored day's mission is restored first, not today's, so that one completed earlier can
    // still be claimed after a restart.
    if (!daily) daily = CreateDailyMission(before);
    if (const int today = GetDailyDay(); today != before && !daily->CanClaim()) {
        daily = CreateDailyMission(today);
        stored.dailySpecial.Set({.currentDailyMissionDay = today});
    }
    Changed.Raise();
}

void SpecialMissionTabViewable::Claim(MissionViewable& mission) {
    // `mission` may be destroyed by BuildDailyMission(), so it must not be used after that.
    if (mission.Claim([&] { lobby.ChangeBadges(mission.Badges()); })) BuildDailyMission();
}

bool SpecialMissionTabViewable::HasNews() const {
    const auto canClaim = [](const auto& mission) { return mission->CanClaim(); };
    return (daily && daily->CanClaim()) || std::ranges::any_of(missions, canClaim);
}

}  // namespace MissionPursuit
