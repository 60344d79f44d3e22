#pragma once

#include <algorithm>
#include <optional>

#include "economy/Reward.h"
#include "foundation/base/EventManager.h"
#include "foundation/base/PersistentTypes.h"

// The player has completed one more level or step of a puzzle. It carries how many those are in this event by now, so
// that who counts them sets that number and never adds 1.
struct MiniGameWinEvent : GameEvent {
    explicit MiniGameWinEvent(int winCount) : winCount(winCount) {}

    int winCount;
};

struct MiniGameWin {
    int winCount = 0;   // as in the event above
    RewardList prizes;  // the player has them already; the lobby shows them, by Rewards::Show, when their time has come
};

// What a tap in a puzzle has brought about. All of it is so, and stored, when the tap returns; the lobby only plays it
// back, and may be closed at any time:
//
//     lobby.Play(puzzle.Place(pin));
//
// Each puzzle adds what there is to see on the way.
struct MiniGameMove {
    enum class Answer {
        Ignored,      // nothing can be done there
        NothingLeft,  // no pin or pickaxe for it
        Done,
    };
    Answer answer = Answer::Ignored;
    int left = 0;                         // pins or pickaxes once the move is seen; those among the prizes come later
    std::optional<MiniGameWin> win = {};  // what it has completed
};

// Gives what the player has won, and stores what is so in the puzzle from then on, all as one write. Those who count
// wins hear of it within the same. Pins and pickaxes among the prizes give nothing by themselves, as the next run of
// the event may play beside this one: the puzzle adds them to its own record, by CountOf.
void GiveWin(const MiniGameWin& win, const StoredValue& puzzle);

// How much of a kind there is among the rewards, and in the bundles among them. None takes something from the player.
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
