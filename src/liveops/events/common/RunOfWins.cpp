#include "liveops/events/common/RunOfWins.h"

RunOfWins::RunOfWins(PersistentInt stored, Question<bool> doesLevelCount)
    : stored(std::move(stored)), doesLevelCount(std::move(doesLevelCount)) {}

void RunOfWins::Reset() {
    if (heldBack) heldBack = 0;
    stored.Set(0);
}

void RunOfWins::OnBegun() {
    heldBack.reset();
    if (!doesLevelCount()) return;
    heldBack = stored.Get();
    stored.Set(0);
}

void RunOfWins::OnWon() {
    if (heldBack) stored.Set(*heldBack + 1);
    heldBack.reset();
}
