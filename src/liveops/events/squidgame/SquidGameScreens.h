#pragma once

#include "board/view/screen/RewardLossWarning.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EventScreen.h"

namespace SquidGame {

class SquidGameEventController;
class State_SquidGameLobby;
struct SquidGameBoard;

// How the player gets to survival: its button in the menu, its lobby, and the way into a level and back.
class SquidGameScreens : public Living {
  public:
    explicit SquidGameScreens(SquidGameEventController& survival);

    void Enter();  // from the menu or a level
    void OpenLevelInfo(Delegate<> onPurchase);
    void OpenInfo();
    void OpenGrandPrize();
    void OpenParticipants();

  private:
    void OpenPreStep();
    void SetUpLobby(State_SquidGameLobby& opened);
    void OnLobbySeen();
    void Play(const SquidGameBoard& board);
    void SayWhatIsAtStake(Node& sign, int wins);

    SquidGameEventController& survival;
    const RewardLossWarning warning;
    EventScreen<State_SquidGameLobby> lobby;
    const EventButton button;
};

}  // namespace SquidGame
