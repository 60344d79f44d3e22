#include "liveops/events/common/RunOfWins.h"

#include "foundation/base/KeyValueStore.h"

RunOfWins::RunOfWins(PersistentInt stored, Question<bool> doesLevelCount, Delegate<> credit)
    : stored(std::move(stored)), doesLevelCount(std::move(doesLevelCount)), credit(std::move(credit)) {}

void RunOfWins::Reset() {
    if (winsBefore) winsBefore = 0;
    stored.Set(0);
}

void RunOfWins::OnBegun() {
    winsBefore.reset();
    if (!doesLevelCount()) return;
    winsBefore = stored.Get();
    stored.Set(0);
}

void RunOfWins::OnWon() {
    if (!winsBefore) return;
    const int run = *std::exchange(winsBefore, {}) + 1;
    KeyValues().Together([&] {
        stored.Set(run);
        credit();
    });
}
