#pragma once

#include <cstdint>

#include "board/engine/GameplaySystemsExecuter.h"
#include "board/engine/InterSystemBlackBoard.h"

class GameplayController;

// One rule of the game, or the rules of one mechanic. The constructor fetches records, ports and other systems once;
// Update reads records and writes records. What lasts longer than a frame is held by locks and finished in the callback
// of a port.
class GameplaySystem : public IGameplaySystem {
  public:
    explicit GameplaySystem(GameplayController& gameplayController);

  protected:
    template <class T>
    T& GetFrameData() const {
        return *frameBlackBoard.GetComponent<T>();
    }
    template <class T>
    T& GetSessionData() const {
        return *sessionBlackBoard.GetComponent<T>();
    }

    // After this call Update comes only in frames in which one of these frame records was written before the system's
    // turn, and while it is busy. A system whose Update does nothing without them loses nothing by it.
    template <class... Records>
    void SleepUnlessWritten(const Records&... records) {
        *wakesOn = (InterSystemBlackBoard::BitOf(records) | ...);
    }
    // One more, for records that come to be known later.
    void WakeWhenWritten(const BlackBoardData& record) { *wakesOn |= InterSystemBlackBoard::BitOf(record); }
    // For work that goes on from frame to frame.
    void SetBusy(bool isBusy) {
        if (isBusy)
            *wakesOn |= InterSystemBlackBoard::EveryFrame;
        else
            *wakesOn &= ~InterSystemBlackBoard::EveryFrame;
    }

    GameplayController& gameplayController;

  private:
    friend class GameplayController;

    InterSystemBlackBoard& frameBlackBoard;
    InterSystemBlackBoard& sessionBlackBoard;
    std::uint64_t ownWakesOn = InterSystemBlackBoard::EveryFrame;
    std::uint64_t* wakesOn = &ownWakesOn;  // while it is active, the controller's, which keeps them side by side
};
