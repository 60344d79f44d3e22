/*
 * Stores the puzzle, applies the prizes and then announces the win total, in this order and within
 * one Together call.
 */
#include "liveops/events/common/minigame/MiniGameMove.h"

#include "economy/shop/ShopLogTag.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/ServiceLocator.h"

void GiveWin(const MiniGameWin& win, const StoredValue& puzzle) {
    KeyValues().Together([&] {
        puzzle.Write();
        for (const std::unique_ptr<Reward>& prize : win.prizes) prize->Apply();
        Events().Propagate(MiniGameWinEvent(win.winCount));
    });
}
