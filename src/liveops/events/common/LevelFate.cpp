#include "liveops/events/common/LevelFate.h"

void LevelFate::OnFirstMove() {
    level = Level::UnderWay;
    callbacks.begun();
}

// A lost level may still be continued, so only a win counts here. Hammers alone can win one before the first move.
void LevelFate::OnLevelEnded(const LevelEndedEvent& ended) {
    if (ended.result != LevelResult::Win) return;
    const Level won = std::exchange(level, Level::None);
    if (won == Level::None) return;
    if (won == Level::LookedAt) callbacks.begun();
    callbacks.won();
}

void LevelFate::OnLeft() {
    if (std::exchange(level, Level::None) == Level::UnderWay) callbacks.givenUp();
}
