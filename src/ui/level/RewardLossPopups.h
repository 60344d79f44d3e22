#pragma once

#include "foundation/base/EventManager.h"
#include "ui/level/Popup_GameOver.h"
#include "ui/popups/Popup_ConfirmBox.h"

// The popups of a lost or abandoned level, for players who would lose a reward with it.

enum class GameOverPopupResult { VideoResume = 0, CoinResume = 1, Replay = 2, Exit = 3 };

// A level that is played as a challenge, which tells what the player chose.
class Popup_ChallengeLevelRewardLosing_GameOver : public Popup_GameOver {
  public:
    void Setup(const GameOverPopupGeneralDefinitions& general, GameOverPopupResumeCallbackDefinitions resume,
               GameOverPopupGaveUpCallbackDefinitions gaveUp) override;
};
class Popup_ChallengeLevelRewardLosing_LevelExitConfirm : public Popup_ConfirmBox {
  public:
    void Setup(const ConfirmPopupTexts& texts, Delegate<bool> onResult);
};

struct ChallengeLevelGameOverPopupResultEvent : GameEvent {
    explicit ChallengeLevelGameOverPopupResultEvent(GameOverPopupResult result) : Result(result) {}

    GameOverPopupResult Result;
};
struct ChallengeLevelExitConfirmEvent : GameEvent {
    explicit ChallengeLevelExitConfirmEvent(bool result) : Result(result) {}

    bool Result;  // true for staying in the level
};

// The double rainbow, which a replay ends at once.
class Popup_DoubleRainbowRewardLoss_GameOver : public Popup_GameOver {
  public:
    void Setup(const GameOverPopupGeneralDefinitions& general, GameOverPopupResumeCallbackDefinitions resume,
               GameOverPopupGaveUpCallbackDefinitions gaveUp) override;
};
class Popup_DoubleRainbowRewardLoss_CampaignGameOver : public Popup_DoubleRainbowRewardLoss_GameOver {};
class Popup_DoubleRainbowRewardLoss_NeighbourhoodChallengeGameOver : public Popup_DoubleRainbowRewardLoss_GameOver {};
