#pragma once

#include <cstdint>

#include "board/engine/GameplaySystemsExecuter.h"
#include "board/engine/InterSystemBlackBoard.h"

class GameplayController;

// One rule of the game, or the rules of one mechanic. The constructor looks up the records, ports and other systems
// that it needs, and Update reads and writes records. For work that lasts longer than a frame, the system locks the
// squares or tiles involved, and finishes the work in the callback of a port.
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

    // After this call, Update runs only in frames in which one of these frame records was written before the system's
    // turn, and while the system is busy. This is for systems whose Update has nothing to do otherwise.
    template <class... Records>
    void SleepUnlessWritten(const Records&... records) {
        *wakesOn = (InterSystemBlackBoard::BitOf(records) | ...);
    }
    // Adds one more record, for records that are only known later.
    void WakeWhenWritten(const BlackBoardData& record) { *wakesOn |= InterSystemBlackBoard::BitOf(record); }
    // While it is busy, the system runs in every frame.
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
    std::uint64_t* wakesOn = &ownWakesOn;  // points into the controller's list while the system is active
};
