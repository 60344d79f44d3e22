#include "liveops/events/common/RunOfWins.h"

#include "foundation/base/KeyValueStore.h"

RunOfWins::RunOfWins(PersistentInt stored, Question<bool> doesLevelCount, Delegate<> credit)
    : stored(std::move(stored)), doesLevelCount(std::move(doesLevelCount)), credit(std::move(credit)) {}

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
    if (!heldBack) return;
    const int run = *std::exchange(heldBack, {}) + 1;
    KeyValues().Together([&] {
        stored.Set(run);
        credit();
    });
}
