#pragma once

#include "foundation/base/Hears.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventScore.h"
#include "liveops/events/common/MadeUpBoard.h"
#include "liveops/events/pursuit/MissionPursuitMetaData.h"

namespace MissionPursuit {

// A period of the dice game, whose points count for one board. It is an event of its own, which begins and ends
// independently of the pursuit. Before it begins, the game does not know of it.
class MissionPursuitGameEvent : public Living {
  public:
    explicit MissionPursuitGameEvent(const MissionPursuitGameEventMetaData& data);
    static Standing StandingOf(const MissionPursuitGameEventMetaData&) { return Standing::Playing; }

    const MissionPursuitGameEventMetaData& Data() const { return data; }
    bool IsUnlocked() const;  // its board has begun
    bool IsActive() const;    // the same, and it has not ended
    TimeSpan GetLeaderboardRemainedTime() const;

    // All periods that the game knows of, in their order. They may end while the main menu is open, so ask again
    // whenever the lobby opens.
    static std::vector<Ptr<MissionPursuitGameEvent>> All();
    static Ptr<MissionPursuitGameEvent> Active();  // the one in which points count now, if any

    EventScore score;                          // on its board
    std::unique_ptr<MadeUpBoard> madeUpBoard;  // for developers

  private:
    int EarnedPoints() const;
    void SendNewPoints() { score.Send(); }

    const MissionPursuitGameEventMetaData& data;
    Hears<MainMenuInFrontEvent> menuInFront{*this, &MissionPursuitGameEvent::SendNewPoints};
};

}  // namespace MissionPursuit
