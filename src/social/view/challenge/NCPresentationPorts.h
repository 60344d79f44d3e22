#pragma once

#include <optional>

#include "foundation/base/Hears.h"
#include "social/NeighborhoodChallengeManager.h"
#include "social/client/NeighborhoodChallengePorts.h"
#include "ui/popups/Popup_WaitBox.h"

// The base of all ports. It shows that a server is being asked, and what went wrong.
class NCPresentationPort : public virtual Living {
  protected:
    void BeginWaiting() { waitingScreenController.BegingWaiting(); }
    void EndWaiting() { waitingScreenController.CloseWaiting(); }
    // Offers to try again where that may help. If the player gives up, he is led back to the map.
    void HandleGeneralError(const NCFailureResult& failure);
    virtual void GiveUp();
    std::optional<NCFailureResult> unanswered;  // the failure that the player is being told about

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

// The server confirms the score after the win popup has opened, and perhaps after it has closed. Going to the lobby
// closes all popups. If the player was being asked whether to try again, the lobby asks once more, as the score would
// be lost otherwise.
class LevelScoringPortImp : public LevelScoringPort, public NCPresentationPort {
  public:
    void Wait() override { unanswered.reset(); }  // a score that had failed is sent together with the new one
    void HandleError(const NCFailureResult& failure) override { HandleGeneralError(failure); }
    void OnScoreSubmited() override;

  protected:
    void GiveUp() override;

  private:
    void OnLobbyOpened();

    Hears<NeighborhoodChallengeLobbyOpenedEvent> lobbyOpened{*this, &LevelScoringPortImp::OnLobbyOpened};
};
