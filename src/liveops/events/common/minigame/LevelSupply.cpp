/*
 * Fixes a level's worth when it starts, credits it on a win and lets the win popup show the same
 * amount. The count in `shown` carries the amount from the win to the popup, so OnWon has to run
 * before the popup is set up.
 */
#include "liveops/events/common/minigame/LevelSupply.h"

#include "board/view/screen/GameplayState.h"

int SupplyByDifficulty::Of(DifficultyLevel difficulty) const {
    switch (difficulty) {
        case DifficultyLevel::Normal:
            return normal;
        case DifficultyLevel::Hard:
            return hard;
        case DifficultyLevel::VeryHard:
            return veryHard;
    }
    return 1;  // a difficulty that this version does not know
}

LevelSupply::LevelSupply(const BrisquelEventMetaData& event, const SupplyByDifficulty& amounts,
                         std::unique_ptr<Reward> shown, Delegate<int> credit)
    : event(event), amounts(amounts), shown(std::move(shown)), credit(std::move(credit)) {}

// This is asked before the first move, because from then on a challenge counts as played.
void LevelSupply::OnLevelStarted(const LevelStartedEvent& started) {
    // Without this, a level that brings nothing would show the previous win's amount in its popup.
    shown->count = 0;
    const Ptr<GameplayState> screen = As<GameplayState>(started.currentGameplayState);
    const bool isChallenge = screen && screen->GetBoardConfig().HasChallengeLevel();
    worth = isChallenge ? amounts.challenge : amounts.Of(started.controller->CurrentDifficulty());
}

void LevelSupply::OnWon() {
    // The count is then still 0 from the level's start, so the popup shows no reward either.
    if (event.IsSurelyOver() || worth <= 0) return;
    shown->count = worth;
    credit(worth);
}

void LevelSupply::OnWinSetUp(const PopupWinSetupEvent& setUp) {
    if (shown->count > 0) setUp.winPopup.CreateRewardPresentationAtBottom(*shown, 0);
}
