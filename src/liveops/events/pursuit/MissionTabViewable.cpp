#include "liveops/events/pursuit/MissionTabViewable.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/KeyValueStore.h"
#include "liveops/core/Leaderboards.h"
#include "server/ITimeManager.h"

namespace MissionPursuit {

namespace {

void Together(const std::function<void()>& change) { KeyValues().Together(change); }

}  // namespace

MissionTabViewable::MissionTabViewable(LobbyViewable& lobby) : lobby(lobby) {
    if (lobby.data.mission.days.empty()) throw std::invalid_argument("'mission' has no 'days'");
    for (const MissionTabMetaData::Day& day : lobby.data.mission.days)
        playable.push_back(PlayableMissions(day.missions));
    CheckMissions();
    timeChanged = ServerTime().OnTimeSyncWithServerStateChanged.Connect(*this, &MissionTabViewable::CheckDay);
}

int MissionTabViewable::DayIndex() const {
    return std::max(stored.currentDay.Get(), 0) % static_cast<int>(lobby.data.mission.days.size());
}

void MissionTabViewable::CheckMissions() {
    Together([this] {
        UpdateDay();
        LoadMissions();
        UpdateMissions();
        GiveDiceRewards();
    });
    Changed.Raise();
}

// The day goes back if the device's clock had run ahead, but only once the time is sure. That may be a while after the
// clock was set right.
bool MissionTabViewable::IsNewDay() const {
    const int day = lobby.Day(), current = stored.currentDay.Get();
    return day > current || (day < current && IsTimeSure());
}

void MissionTabViewable::CheckDay() {
    if (IsNewDay()) CheckMissions();
}

// Whatever was not claimed on the previous day is lost.
void MissionTabViewable::UpdateDay() {
    if (!IsNewDay()) return;
    stored.currentDay.Set(lobby.Day());
    stored.isDayClaimed.Set(false);
    RestartList();
}

// Starts the list of the day from its beginning. Missions that are already claimed are skipped.
void MissionTabViewable::RestartList() {
    shown.clear();
    for (const PersistentInt* count : {&stored.createdMissions, &stored.claimedMissions, &stored.shownMissions})
        count->Set(0);
}

// If the server has changed the list since it was begun, it starts from its beginning again. Otherwise some missions
// would come twice, or never.
void MissionTabViewable::LoadMissions() {
    shown.clear();
    std::vector<MissionMetaDataJson> created = playable.at(DayIndex());
    if (stored.createdMissions.Get() > std::ssize(created)) return RestartList();
    created.resize(std::max(stored.createdMissions.Get(), 0));
    for (int place = 0; place < stored.shownMissions.Get(); ++place) {
        const auto mission = std::ranges::find(created, stored.ShownMission(place).Get(), &MissionMetaDataJson::id);
        if (mission == created.end()) return RestartList();
        shown.push_back(CreateMission(*mission));
        created.erase(mission);
    }
    const auto isClaimed = [this](const MissionMetaDataJson& other) { return CreateMission(other)->IsClaimed(); };
    if (!std::ranges::all_of(created, isClaimed)) RestartList();
}

void MissionTabViewable::UpdateMissions() {
    int claimed = stored.claimedMissions.Get();
    for (std::unique_ptr<MissionViewable>& mission : shown)
        while (mission && mission->IsClaimed()) {
            ++claimed;
            mission = CreateNextMission();
        }
    std::erase(shown, nullptr);
    while (std::ssize(shown) < std::max(lobby.data.mission.missionsCount, 1)) {
        std::unique_ptr<MissionViewable> next = CreateNextMission();
        if (!next) break;
        if (next->IsClaimed())  // when the days repeat
            ++claimed;
        else
            shown.push_back(std::move(next));
    }
    stored.claimedMissions.Set(claimed);
    stored.shownMissions.Set(static_cast<int>(shown.size()));
    for (std::size_t place = 0; place < shown.size(); ++place) stored.ShownMission(place).Set(shown[place]->Id());
}

std::unique_ptr<MissionViewable> MissionTabViewable::CreateNextMission() {
    const int created = stored.createdMissions.Get();
    if (created >= MissionsCount()) return nullptr;
    stored.createdMissions.Set(created + 1);
    return CreateMission(playable.at(DayIndex()).at(created));
}

std::unique_ptr<MissionViewable> MissionTabViewable::CreateMission(const MissionMetaDataJson& described) const {
    return MissionPursuit::CreateMission(described, fmt::format("{}_missions_{}", stored.id, DayIndex()));
}

void MissionTabViewable::Claim(MissionViewable& mission) {
    bool isClaimed = false;
    Together([&] {
        isClaimed = mission.Claim([&] { lobby.ChangeBadges(mission.Badges()); });
        if (!isClaimed) return;
        UpdateMissions();
        GiveDiceRewards();
    });
    if (isClaimed) Changed.Raise();
}

bool MissionTabViewable::IsDiceRewardClaimed(std::size_t place) const {
    return stored.DiceReward(DayIndex(), place).Get().isClaimed;
}

// The list may be shorter than the server believes, as missions that cannot be played here do not count. The last
// mission then brings all dice that are left.
void MissionTabViewable::GiveDiceRewards() {
    for (std::size_t place = 0; const MissionTabMetaData::DiceReward& reward : GetCurrentDay().dices) {
        if (ClaimedMissions() >= std::min(reward.step, MissionsCount()) && !IsDiceRewardClaimed(place)) {
            lobby.ChangeDices(std::max(reward.amount, 0));
            stored.DiceReward(DayIndex(), place).Set({.isClaimed = true});
        }
        ++place;
    }
}

bool MissionTabViewable::IsRewardClaimed() const {
    const std::vector<int> days = stored.claimedDays.Get().claimedDays;
    return stored.isDayClaimed.Get() || std::ranges::find(days, DayIndex()) != days.end();
}

bool MissionTabViewable::CanClaimReward() const { return ClaimedMissions() >= MissionsCount() && !IsRewardClaimed(); }

Income MissionTabViewable::ClaimReward() {
    if (!CanClaimReward()) return {};
    const Income reward{std::max(GetCurrentDay().rewardBadges, 0), std::max(GetCurrentDay().rewardDices, 0)};
    Together([&] {
        stored.isDayClaimed.Set(true);
        ClaimedDaysRecord days = stored.claimedDays.Get();
        days.claimedDays.push_back(DayIndex());
        stored.claimedDays.Set(days);
        lobby.ChangeBadges(reward.badges);
        lobby.ChangeDices(reward.dices);
    });
    Changed.Raise();
    return reward;
}

bool MissionTabViewable::HasNews() const {
    return CanClaimReward() || std::ranges::any_of(shown, [](const auto& mission) { return mission->CanClaim(); });
}

}  // namespace MissionPursuit
