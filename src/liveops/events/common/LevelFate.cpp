#include "liveops/events/common/LevelFate.h"

void LevelFate::OnFirstMove() {
    isUnderWay = true;
    told.begun();
}

// A lost level may still be continued.
void LevelFate::OnLevelEnded(const LevelEndedEvent& ended) {
    if (ended.result == LevelResult::Win && std::exchange(isUnderWay, false)) told.won();
}

void LevelFate::OnLeft() {
    if (std::exchange(isUnderWay, false)) told.givenUp();
}
