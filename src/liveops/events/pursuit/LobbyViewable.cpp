#include "liveops/events/pursuit/LobbyViewable.h"

#include <algorithm>

#include "economy/Counts.h"
#include "foundation/base/KeyValueStore.h"
#include "liveops/core/Leaderboards.h"

namespace MissionPursuit {

// The lobby hands over what waits for the player, but it no longer opens after the end of play. So he gets it here.
LobbyViewable::LobbyViewable(const MissionPursuitMetaData& data) : data(data) {
    if (IsMainFinished()) TakeWaiting();
}

int LobbyViewable::EarnedBadges() const { return AddClamped(Badges(), Waiting().badges); }

void LobbyViewable::ChangeBadges(int change) {
    LobbyRecord now = stored.lobby.Get();
    now.badges = std::max(AddClamped(now.badges, change), 0);
    stored.lobby.Set(now);
    BadgesChanged.Raise();
}

void LobbyViewable::ChangeDices(int change) {
    DiceGameRecord now = stored.dice.Get();
    now.dicesCount = std::max(AddClamped(now.dicesCount, change), 0);
    stored.dice.Set(now);
    hasNewDices |= change > 0;
}

Income LobbyViewable::Waiting() const {
    const LobbyRecord now = stored.lobby.Get();
    return {now.passiveBadges, now.passiveDices};
}

Income LobbyViewable::TakeWaiting() {
    const Income waiting = Waiting();
    if (!HasWaiting()) return {};
    KeyValues().Together([&] {
        stored.lobby.Set({.badges = Badges()});
        ChangeBadges(waiting.badges);
        ChangeDices(waiting.dices);
    });
    return waiting;
}

// The server may end the event earlier than announced.
bool LobbyViewable::IsMainFinished() const { return data.HasEnded() || clock.PlayLeft() == TimeSpan(); }

bool LobbyViewable::IsMainSurelyFinished() const { return data.HasEnded() || (IsTimeSure() && IsMainFinished()); }

int LobbyViewable::Day() const { return std::max(clock.Day(), 0); }

std::string LobbyViewable::GetDayRemainedText() const {
    constexpr std::int64_t DayLength = 24 * 3600;
    const std::int64_t passed = clock.Now() - data.originTime;  // negative before the first day
    return ClockText(std::chrono::seconds((DayLength - passed % DayLength) % DayLength));
}

void LobbyViewable::OnPurchased(const HardCurrencyPackage& package) {
    Earn({data.passiveTasks.BadgesFor(package.price), data.passiveTasks.DicesFor(package.price)});
}

void LobbyViewable::OnLevelEnded(const LevelEndedEvent& level) {
    if (level.result == LevelResult::Win) Earn({.badges = data.passiveTasks.badgesPerLevel});
}

void LobbyViewable::Earn(Income earned) {
    if (IsMainSurelyFinished() || (earned.badges <= 0 && earned.dices <= 0)) return;
    LobbyRecord now = stored.lobby.Get();
    now.passiveBadges = AddClamped(now.passiveBadges, std::max(earned.badges, 0));
    now.passiveDices = AddClamped(now.passiveDices, std::max(earned.dices, 0));
    stored.lobby.Set(now);
    BadgesChanged.Raise();  // the server counts them at once: the player may not open the lobby before the end
    if (IsMainFinished()) TakeWaiting();
}

}  // namespace MissionPursuit
