#include "liveops/events/common/LevelEarnings.h"

#include "foundation/base/KeyValueStore.h"
#include "liveops/events/common/OrdinaryLevel.h"

LevelEarnings::LevelEarnings(const BadgeEarningFormula& formula, std::string key, Callbacks callbacks,
                             std::optional<PersistentInt> winsInARow)
    : formula(formula), key(std::move(key)), callbacks(std::move(callbacks)), winsInARow(std::move(winsInARow)) {}

PersistentInt LevelEarnings::LossesOf(int level) const { return PersistentInt(key + "_" + std::to_string(level)); }

int LevelEarnings::Available() const {
    const std::optional<OrdinaryLevel> next = OrdinaryLevel::Current();
    return next ? formula.BadgesFor(*next, LossesOf(next->number).Get(), WinsBefore()) : 0;
}

void LevelEarnings::OnBegun() {
    running.reset();
    const std::optional<OrdinaryLevel> begun = OrdinaryLevel::Current();
    if (!begun) return;
    running = {LossesOf(begun->number), Available(), WinsBefore()};
    KeyValues().Together([&] {
        running->losses.Set(running->losses.Get() + 1);
        if (winsInARow) winsInARow->Set(0);
    });
}

void LevelEarnings::OnWon() {
    if (!running) return;
    const Running won = *std::exchange(running, {});
    KeyValues().Together([&] {
        won.losses.Set(won.losses.Get() - 1);
        if (winsInARow) winsInARow->Set(won.winsBefore + 1);
        callbacks.credit(won.badges);
    });
    callbacks.credited();
}
