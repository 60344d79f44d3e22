#pragma once

#include <optional>

#include "foundation/base/Hears.h"
#include "social/NeighborhoodChallengeManager.h"
#include "social/client/NeighborhoodChallengePorts.h"
#include "ui/popups/Popup_WaitBox.h"

// How all of them show that a server is asked, and what came of it.
class NCPresentationPort : public virtual Living {
  protected:
    void BeginWaiting() { waitingScreenController.BegingWaiting(); }
    void EndWaiting() { waitingScreenController.CloseWaiting(); }
    // Offers to try again where that may help. Whoever gives up is led back to the map.
    void HandleGeneralError(const NCFailureResult& failure);
    virtual void GiveUp();
    std::optional<NCFailureResult> unanswered;  // what the player is told now

  private:
    void HandleRetry(const NCFailureResult& failure, bool triesAgain);

    WaitingScreenController waitingScreenController;
};

class LobbyEnteringPortImp : public NCLobbyEnteringPort, public NCPresentationPort {
  public:
    void Wait() override { BeginWaiting(); }
    void HandleError(const NCFailureResult& failure) override { HandleGeneralError(failure); }
    void EnsureName(Delegate<> onNamed) override;
    void OpenLobby() override;
};

// The score arrives after the win popup has opened, and perhaps after it has closed. The way to the lobby closes all
// popups: a question that was open then is asked again there, or the score would be lost.
class LevelScoringPortImp : public LevelScoringPort, public NCPresentationPort {
  public:
    void Wait() override {}
    void HandleError(const NCFailureResult& failure) override { HandleGeneralError(failure); }
    void OnScoreSubmited() override;

  protected:
    void GiveUp() override;

  private:
    void OnLobbyOpened();

    Hears<NeighborhoodChallengeLobbyOpenedEvent> lobbyOpened{*this, &LevelScoringPortImp::OnLobbyOpened};
};
