#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "board/engine/GoalTracker.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/model/components/HitProperties.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Grounds.h"
#include "kit/Random.h"
#include "tests/support/board/HeadlessGame.h"

// A computer player.
class Bot {
  public:
    enum class Manner {
        TakesHints,
        TakesBestMoves,
        PlaysForGoals,  // like a player who takes his time
        TakesAnyMove,   // any that has an effect
    };

    // The bot starts with the recorded moves, if there are any.
    explicit Bot(Manner manner, std::uint64_t seed = 0, std::vector<RecordedMove> recorded = {})
        : manner(manner), random(seed), recorded(std::move(recorded)) {}

    // Plays until the level has ended and, after a win, its final show is over. Returns false when the game is stuck:
    // nothing happens for a minute, or moves change nothing.
    bool PlayToEnd(HeadlessGame& game);
    // Makes one move as soon as it is the player's turn.
    bool PlayMove(HeadlessGame& game);
    // Also ends when the level does.
    static bool WaitForTurn(HeadlessGame& game) {
        return WaitFor(game, [&game] { return game.result || game.IsWaitingForMove(); });
    }

    std::vector<RecordedMove> moves;

  private:
    template <class Condition>
    static bool WaitFor(HeadlessGame& game, Condition condition);
    RecordedMove Choose(HeadlessGame& game);
    static float WorthBySize(HeadlessGame& game, const PossibleMove& move);
    static float WorthForGoals(HeadlessGame& game, const PossibleMove& move);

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
    float best = 0;
    for (const PossibleMove& move : possible) {
        if (manner == Manner::TakesAnyMove) break;
        const float worth = manner == Manner::PlaysForGoals ? WorthForGoals(game, move) : WorthBySize(game, move);
        if (worth > best) {
            best = worth;
            chosen = &move;
        }
    }
    return {chosen->origin->Position(), chosen->direction};
}

inline float Bot::WorthBySize(HeadlessGame& game, const PossibleMove& move) {
    const std::size_t matched = game.Moves().MatchedBy(move).size();
    return matched > 0 ? static_cast<float>(matched) : 5;  // a special piece goes off
}

// Large matches are good. They are better still when they collect goals, hit obstacles, or let something fall that has
// to reach the bottom.
inline float Bot::WorthForGoals(HeadlessGame& game, const PossibleMove& move) {
    const CellStackBoard& board = game.Controller().GetGameBoard().GetCellStackBoard();
    const auto& goals = game.Controller().GetSystem<LevelStoppingSystem>()->AllGoals();
    const auto top = [](const CellStack& square) -> Ptr<Tile> {
        if (!square.HasTileStack() || square.CurrentTileStack()->IsDepleted()) return nullptr;
        return square.CurrentTileStack()->Top();
    };
    const auto isWanted = [&](const auto& tileOrFloor) {
        const Ptr<const GoalObject> object = As<GoalObject>(tileOrFloor);
        return object && std::ranges::any_of(goals, [&](const GoalTracker* goal) {
                   return !goal->IsGoalReached() && goal->goalType.Includes(*object);
               });
    };
    const auto worthOfSideHits = [&](const CellStack& square, HitCause cause) {
        float worth = 0;
        for (Direction direction : {Direction::Up, Direction::Down, Direction::Left, Direction::Right}) {
            const Ptr<CellStack> neighbour = board.DirectionalElementOf(square.Position(), direction);
            const Ptr<Tile> tile = neighbour ? top(*neighbour) : nullptr;
            if (tile && tile->componentCache.tileHitProperties->AcceptsSideHit() &&
                tile->DoesAcceptHit(HitType::Side, cause))
                worth += isWanted(*tile) ? 3 : 2;
        }
        return worth;
    };

    const std::span<const Ptr<CellStack>> matched = game.Moves().MatchedBy(move);
    if (matched.empty()) {  // a special piece goes off
        const float worth = move.direction == Direction::None ? 6 : 8;
        return worth + worthOfSideHits(*move.origin, ExplosionHitCause);
    }
    const auto isColored = [&](const Ptr<CellStack>& square) {
        const Ptr<Tile> tile = top(*square);
        return tile && tile->componentCache.colorComponent;
    };
    const auto colored = std::ranges::find_if(matched.subspan(1), isColored);
    const TileColor color =
        colored == matched.end() ? TileColor::None : top(**colored)->componentCache.colorComponent->color;
    float worth = 0;
    for (const Ptr<CellStack>& square : matched) {
        const Ptr<Tile> tile = top(*square);
        worth += tile && isWanted(*tile) ? (As<ColoredBead>(*tile) ? 2 : 4) : 1;
        if (!As<GroundCell>(square->Top())) worth += isWanted(square->Top()) ? 4 : 2;  // grass and similar floors
        worth += worthOfSideHits(*square, MatchHitCause(color));
        for (int y = square->Position().y - 1; y >= 0; --y)
            if (const Ptr<Tile> above = top(*board[IntVector2(square->Position().x, y)])) {
                if (As<Lemonade>(*above)) worth += 3;
                if (As<LadyBug>(*above)) worth -= 2;  // lady bugs have to go up
            }
    }
    return worth;
}
