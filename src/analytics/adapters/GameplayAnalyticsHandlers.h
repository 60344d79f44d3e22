#pragma once

#include "analytics/adapters/PurchaseAnalyticsHandler.h"
#include "board/view/analytics/LevelEntriesAnalyticsHandler.h"
#include "board/view/hud/Events.h"
#include "social/NeighborhoodChallengeManager.h"
#include "ui/level/Popup_GameOver.h"

// Gives each attempt at a level its id, and tells how many moves the level has left.
class MatchAnalyticsHandler : public Living {
    void OnLevelStarted(const LevelStartedEvent& started);
    Hears<LevelStartedEvent> levelStarted{*this, &MatchAnalyticsHandler::OnLevelStarted};
};

class GlobalLevelEntriesAnalyticsHandler : public LevelEntriesAnalyticsHandler {
    void HandleLevelStart(int levelNumber) override;
    void HandleLevelStartWithDoubleBomb(int levelNumber) override;
    void HandleLevelStartWithRainbow(int levelNumber) override;
    void HandleLevelStartWithTNTRainbow(int levelNumber) override;
    void HandleLevelAbort(int levelNumber) override;
    void HandleLevelWin(int score, int levelNumber) override;
    void HandleLevelEnded(int levelNumber) override;
    void HandleLevelLose(int levelNumber) override;
    void HandleLevelGaveUp(int levelNumber) override;
    void HandleLevelRetry(int levelNumber) override;
    void HandleContinueWithExtraMove(int boughtExtraMoveCost, int levelNumber) override;

    int extraMoveRetriesCount = 0;  // since the level began
};

class ChallengeLevelSpecificLevelEntriesAnalyticsHandler : public SpecificLevelEntriesAnalyticsHandler {
    std::string GetSpecificCategoryName() const override { return "ChallengeLevel"; }
    bool ShouldSendEvent() const override;
};

// Reports the levels that were made easier after many losses. That help ends with the first win, before the win is
// reported, so its state is kept from the level's start.
class DynamicDifficultySpecificLevelEntriesAnalyticsHandler : public SpecificLevelEntriesAnalyticsHandler {
    std::string GetSpecificCategoryName() const override { return "DynamicDifficulty"; }
    bool ShouldSendEvent() const override { return isLevelEasier; }
    void OnLevelStarted();

    bool isLevelEasier = false;
    Hears<LevelStartedEvent> levelStarted{*this,
                                          &DynamicDifficultySpecificLevelEntriesAnalyticsHandler::OnLevelStarted};
};

// Reports how far players come who were invited by a friend: at the levels 1, 2, 4, 8 and so on.
class ReferralAnalyticsHandler : public Living {
    void OnLevelScored();
    Hears<LevelScoredEvent> levelScored{*this, &ReferralAnalyticsHandler::OnLevelScored};
};

// Reports what players buy in the neighbourhood challenge.
class NeighbourHoodAnalyticsHandler : public Living {
    void OnLevelChanged(const NCLevelChangedEvent& changed);
    void OnTicketBought();

    Hears<NCLevelChangedEvent> levelChanged{*this, &NeighbourHoodAnalyticsHandler::OnLevelChanged};
    Hears<NCTicketBuyEvent> ticketBought{*this, &NeighbourHoodAnalyticsHandler::OnTicketBought};
};

class MiscellaneousGameplayAnalyticsHandler : public Living {
    void OnShuffle();
    Hears<ShufflingBoardEvent> shuffle{*this, &MiscellaneousGameplayAnalyticsHandler::OnShuffle};
};

// Reports whether players buy the power-ups that are offered in a level.
class GameplayPurchaseAnalyticsHandler : public Living {
    using Handler = GameplayPurchaseAnalyticsHandler;
    void OnSuccess(const PowerUpPurchaseSucceededEvent& bought);
    void OnFailure(const PowerUpPurchaseFailedEvent& failed);
    void OnOpened(const PowerUpPurchaseOpenedEvent& opened);
    void OnClosed(const PowerUpPurchaseClosedEvent& closed);

    Hears<PowerUpPurchaseSucceededEvent> succeeded{*this, &Handler::OnSuccess};
    Hears<PowerUpPurchaseFailedEvent> failed{*this, &Handler::OnFailure};
    Hears<PowerUpPurchaseOpenedEvent> opened{*this, &Handler::OnOpened};
    Hears<PowerUpPurchaseClosedEvent> closed{*this, &Handler::OnClosed};
};

// Reports how players use the second look at a lost board, if the server has switched it on. Only the first look after
// each loss counts.
class BoardPreviewAnalyticsHandler : public Living {
  public:
    BoardPreviewAnalyticsHandler();

  private:
    using Handler = BoardPreviewAnalyticsHandler;
    void OnLevelEnded(const LevelEndedEvent& ended);
    void OnPreviewClicked();
    void OnContinue();

    const bool isActive;
    bool isAcceptToSendPreviewClickedEvent = false;
    Hears<LevelEndedEvent> levelEnded{*this, &Handler::OnLevelEnded};
    Hears<GameOverBoardPreviewClickedEvent> previewClicked{*this, &Handler::OnPreviewClicked};
    Hears<LevelResumeWithExtraMoveEvent> continued{*this, &Handler::OnContinue};
    Hears<LevelResumeWithAdsExtraMoveEvent> continuedForAdvert{*this, &Handler::OnContinue};
};

// Reports once for each player that the game now comes from another store.
class AnalyticsStoreTracker {
  public:
    AnalyticsStoreTracker();
};

// The handlers that report gameplay. Events are sent in this order.
struct GameplayAnalytics {
    AnalyticsStoreTracker store;
    MatchAnalyticsHandler match;
    GlobalLevelEntriesAnalyticsHandler levels;
    ChallengeLevelSpecificLevelEntriesAnalyticsHandler challengeLevels;
    DynamicDifficultySpecificLevelEntriesAnalyticsHandler easierLevels;
    ReferralAnalyticsHandler referral;
    MiscellaneousGameplayAnalyticsHandler miscellaneous;
    NeighbourHoodAnalyticsHandler neighbourhood;
    GameplayPurchaseAnalyticsHandler purchases;
    BoardPreviewAnalyticsHandler boardPreview;
    PurchaseAnalyticsHandler purchasesForMoney;
};
