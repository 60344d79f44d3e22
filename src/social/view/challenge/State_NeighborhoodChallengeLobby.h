#pragma once

#include "economy/Events.h"
#include "foundation/base/Hears.h"
#include "social/view/challenge/LeaderboardScoreBox.h"
#include "social/view/challenge/NCPresentationPorts.h"
#include "ui/menu/HudPresentationController.h"

class NeighborhoodChallengeFetchableOverlayConfig;

// The challenge's own screen: its board, the player's place there, and the way into the next level. After a challenge
// has ended, it first shows that challenge's board and hands out the prize.
class State_NeighborhoodChallengeLobby : public GameState, public LobbyControllerPort, public NCPresentationPort {
  public:
    static void Open();
    void Setup();

    void Wait() override { BeginWaiting(); }
    void HandleError(const NCFailureResult& failure) override { HandleGeneralError(failure); }
    void ShowRewardClaimingFor(const ChallengeRankingReward& reward, const LeaderBoardData& leaderBoardData,
                               const NCUserInfo& userInfo, Delegate<> onCompleted) override;
    void ShowCurrentLeaderBoard(const LeaderBoardData& leaderBoardData, const NCUserInfo& userInfo) override;
    void OnScoreSubmitted();  // for a score that is confirmed late

    // Buttons
    void EnterLevel();
    void ChangeLevel();
    void ChangeUsername();
    void TryRefillTickets();
    void TryPurchaseCoin();
    void OpenGiftsInfoPopup();
    void ShowTutorial();
    void ResultActionButtonPressed() { onResultActionButtonPressed(); }
    void Back() override;

    ScreenPlace ReportedAs() const override {
        return {.port = {"Lobby"},
                .inShop = lacksCoinsForChange ? "NeighbourChangeLevel_Default_" : "Lobby_Default_",
                .levelType = "Neighbour"};
    }
    void Describe(Fields& field) override;

  private:
    struct GiftBoxRanking {
        std::string sprite;
        int startRank = 0;
        int endRank = 0;  // the last rank; -1 stands for all that follow

        void Describe(Fields& field);
    };
    enum class Mode { Normal, ClaimReward, GoToNextChallenge };

    void Show(Mode mode, Delegate<> onActionButtonPressed = {});
    void FillLeaderboard(const LeaderBoardData& board, const NCUserInfo& userInfo);
    void ShowRemainingTime();
    Routine CountDown();
    void FillUserRankPresentation();
    void GenerateScoreBox(const LeaderboardRanking& ranking);
    RankLook LookOf(int rank) const;
    void OpenRewardBox(int rank, Node& giftBox);
    void PayForChange();
    void ShowSelectedLevel();
    void UpdateUsername();
    void UpdateGUI();
    void DecorateWith(Node& overlay);

    Ref<HudPresentationController> hudPresentationController;
    Ref<TimedCounterUI> ticketCounter;
    Ref<Node> normalStateObjects;
    Ref<Node> claimRewardButton;
    Ref<Node> goToNextChallengeButton;
    Ref<TextAdapter> timerText;  // how long the challenge still runs
    Ref<TextAdapter> selectedLevelText;
    Ref<Node> contentParent;
    Ref<LeaderboardScoreBoxPresentationController> userScoreBox;
    std::vector<std::string> rankIcons;  // for the first ranks; the last one is for all others
    std::vector<GiftBoxRanking> giftBoxRankings;
    std::string fetchableOverlay;  // a template's path, if there is one

    std::vector<Ref<LeaderboardScoreBoxPresentationController>> scoreBoxes;
    Ref<NeighborhoodChallengeFetchableOverlayConfig> overlay;
    NCUserInfo userInfo;
    ChallengeData currentChallengeData;
    RewardList prize;  // the one that is being shown
    Delegate<> onResultActionButtonPressed;
    bool lacksCoinsForChange = false;  // the player is in the shop, to pay for another level
    Connection ticketChanges;
    Hears<UpdateGUIEvent> updated{*this, &State_NeighborhoodChallengeLobby::UpdateGUI};
};
