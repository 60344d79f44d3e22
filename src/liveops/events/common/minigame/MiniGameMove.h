#pragma once

#include <algorithm>
#include <optional>

#include "economy/Reward.h"
#include "foundation/base/EventManager.h"
#include "foundation/base/PersistentTypes.h"

// The player has completed another level or step of a puzzle. `winCount` is the total in this event so far. Listeners
// store that number instead of adding 1.
struct MiniGameWinEvent : GameEvent {
    explicit MiniGameWinEvent(int winCount) : winCount(winCount) {}

    int winCount;
};

struct MiniGameWin {
    int winCount = 0;   // as in the event above
    RewardList prizes;  // already given; the lobby shows them with Rewards::Show when it is their turn
};

// The result of a tap in a puzzle. Everything has happened and is stored when the call returns. The lobby only plays it
// back, and may be closed at any time:
//
//     lobby.Play(puzzle.Place(pin));
//
// Each puzzle adds what its lobby shows on the way.
struct MiniGameMove {
    enum class Answer {
        Ignored,      // nothing can be done there
        NothingLeft,  // no pin or pickaxe for it
        Done,
    };
    Answer answer = Answer::Ignored;
    int left = 0;                         // pins or pickaxes after the move, without those among the prizes
    std::optional<MiniGameWin> win = {};  // if the move has completed a level or step
};

// Gives the player his prizes and stores the puzzle's new state, all in one write. Those who count wins are told within
// the same write. Pins and pickaxes among the prizes give nothing by themselves, because the next run of the event may
// be playing beside this one. The puzzle adds them to its own record, using CountOf.
void GiveWin(const MiniGameWin& win, const StoredValue& puzzle);

// How many of a kind the rewards contain, including those in bundles. Negative counts are ignored.
template <std::derived_from<Reward> Kind>
int CountOf(const RewardList& rewards) {
    int count = 0;
    for (const std::unique_ptr<Reward>& reward : rewards) {
        if (const Ptr<const Kind> found = As<Kind>(*reward)) count += std::max(found->count, 0);
        if (const Ptr<const DecomposableReward> bundle = As<DecomposableReward>(*reward))
            count += CountOf<Kind>(bundle->Decompose());
    }
    return count;
}
