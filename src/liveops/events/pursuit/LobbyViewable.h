#pragma once

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "kit/Signal.h"
#include "liveops/events/common/EventClock.h"
#include "liveops/events/common/HearsPayment.h"
#include "liveops/events/pursuit/MissionPursuitProfiler.h"

namespace MissionPursuit {

// How many badges and dice the player gets.
struct Income {
    int badges = 0;
    int dices = 0;
};

// What the tabs of the lobby share: the badges and dice of the player, and the event's time.
class LobbyViewable : public Living {
  public:
    explicit LobbyViewable(const MissionPursuitMetaData& data);

    int Badges() const { return stored.lobby.Get().badges; }
    int EarnedBadges() const;  // with those that wait for him; this is what the board counts
    int Dices() const { return stored.dice.Get().dicesCount; }
    void ChangeBadges(int change);  // call this and the next within the write to which the change belongs
    void ChangeDices(int change);

    // What won levels and purchases have brought. The player receives it when he opens the lobby.
    Income Waiting() const;
    bool HasWaiting() const { return Waiting().badges > 0 || Waiting().dices > 0; }
    Income TakeWaiting();

    // Whether the player has received dice since he last saw the tray. This is not stored.
    bool HasNewDices() const { return hasNewDices; }
    void MarkDicesSeen() { hasNewDices = false; }

    bool IsMainFinished() const;  // only the final ranks are left to claim
    bool IsMainSurelyFinished() const;
    int Day() const;  // of the event, from 0 on
    std::string GetDayRemainedText() const;

    const MissionPursuitMetaData& data;
    const MissionPursuitProfiler stored{data};
    const EventClock clock{
        "_time_helper_time_offset_mission_pursuit_lobby_time_" + stored.id,
        data.originTime,
        data.EndOfPlay(),
        {.newDay = {*this, [this] { DayBegun.Raise(); }}, .playOver = {*this, [this] { TakeWaiting(); }}}};

    Signal<> BadgesChanged;
    // Raised also in a game that is left open overnight.
    Signal<> DayBegun;

  private:
    void OnPurchased(const HardCurrencyPackage& package);
    void OnLevelEnded(const LevelEndedEvent& level);
    void Earn(Income earned);

    bool hasNewDices = false;
    HearsPayment purchased{*this, &LobbyViewable::OnPurchased};
    Hears<LevelEndedEvent> levelEnded{*this, &LobbyViewable::OnLevelEnded};
};

}  // namespace MissionPursuit
