#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "kit/Random.h"
#include "tests/support/board/HeadlessGame.h"

// Plays levels by itself.
class Bot {
  public:
    enum class Manner {
        TakesHints,
        TakesBestMoves,
        TakesAnyMove,  // that has an effect
    };

    // It begins with the recorded moves, if there are any.
    explicit Bot(Manner manner, std::uint64_t seed = 0, std::vector<RecordedMove> recorded = {})
        : manner(manner), random(seed), recorded(std::move(recorded)) {}

    // Until the level has ended and a win is played out. False when it is stuck: nothing comes for a minute, or moves
    // change nothing.
    bool PlayToEnd(HeadlessGame& game);
    // One move, as soon as it is the player's turn.
    bool PlayMove(HeadlessGame& game);
    // Or until the level has ended.
    static bool WaitForTurn(HeadlessGame& game) {
        return WaitFor(game, [&game] { return game.result || game.IsWaitingForMove(); });
    }

    std::vector<RecordedMove> moves;

  private:
    template <class Condition>
    static bool WaitFor(HeadlessGame& game, Condition condition);
    RecordedMove Choose(HeadlessGame& game);

    Manner manner;
    Random random;
    std::vector<RecordedMove> recorded;
};

inline bool Bot::PlayToEnd(HeadlessGame& game) {
    constexpr std::size_t enough = 1000;
    while (!game.result && moves.size() < enough)
        if (!PlayMove(game)) return false;
    if (game.result != LevelResult::Win) return game.result.has_value();
    return WaitFor(game, [&game] { return game.score.has_value(); });
}

inline bool Bot::PlayMove(HeadlessGame& game) {
    if (!WaitForTurn(game)) return false;
    if (game.result) return true;
    moves.push_back(Choose(game));
    game.Play(moves.back());
    game.Frame();
    return true;
}

template <class Condition>
bool Bot::WaitFor(HeadlessGame& game, Condition condition) {
    constexpr int minute = 60 * 60;
    for (int frame = 0; frame < minute; ++frame) {
        if (condition()) return true;
        game.Frame();
    }
    return false;
}

inline RecordedMove Bot::Choose(HeadlessGame& game) {
    if (moves.size() < recorded.size()) return recorded[moves.size()];
    const std::span<const PossibleMove> possible = game.Moves().Find();
    if (manner == Manner::TakesHints || possible.empty()) return *game.HintedMove();
    const PossibleMove* chosen = &possible[random.Index(possible.size())];
    if (manner == Manner::TakesBestMoves) {
        std::size_t best = 0;
        for (const PossibleMove& move : possible) {
            const std::size_t matched = game.Moves().MatchedBy(move).size();
            const std::size_t worth = matched > 0 ? matched : 5;  // a special piece goes off
            if (worth > best) {
                best = worth;
                chosen = &move;
            }
        }
    }
    return {chosen->origin->Position(), chosen->direction};
}
