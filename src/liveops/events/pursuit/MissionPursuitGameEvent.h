#pragma once

#include "foundation/base/Hears.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventScore.h"
#include "liveops/events/common/MadeUpBoard.h"
#include "liveops/events/pursuit/MissionPursuitMetaData.h"

namespace MissionPursuit {

// A period of the dice game, in which its points count for one board. It is an event of its own, which begins and ends
// apart from the pursuit: before that it is not there at all.
class MissionPursuitGameEvent : public Living {
  public:
    explicit MissionPursuitGameEvent(const MissionPursuitGameEventMetaData& data);
    static Standing StandingOf(const MissionPursuitGameEventMetaData&) { return Standing::Playing; }

    const MissionPursuitGameEventMetaData& Data() const { return data; }
    bool IsUnlocked() const;  // its board has begun
    bool IsActive() const;    // and not ended
    TimeSpan GetLeaderboardRemainedTime() const;

    // All that there are, in their order. They end in the main menu, so ask whenever the lobby opens.
    static std::vector<Ptr<MissionPursuitGameEvent>> All();
    static Ptr<MissionPursuitGameEvent> Active();  // where points count now; there may be none

    EventScore score;                          // on its board
    std::unique_ptr<MadeUpBoard> madeUpBoard;  // for developers

  private:
    int EarnedPoints() const;
    void SendUntold() { score.Send(); }

    const MissionPursuitGameEventMetaData& data;
    Hears<MainMenuInFrontEvent> menuInFront{*this, &MissionPursuitGameEvent::SendUntold};
};

}  // namespace MissionPursuit
