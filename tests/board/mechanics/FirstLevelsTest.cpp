/*
 * Plays the moves that the tutorials teach and lets a bot finish each game. Every move is first
 * looked up among the possible moves of the running game. Each level is played with 20 seeds,
 * because a tutorial has to work whatever the seed brings.
 */
#include <gtest/gtest.h>
#include <map>

#include "board/model/config/LevelCatalogue.h"
#include "tests/support/board/Bot.h"

namespace {

// The moves that the levels' tutorials ask for, in order.
const std::map<int, std::vector<RecordedMove>> taughtMoves = {
    {1, {{{5, 3}, Direction::Left}}},
    {2, {{{2, 3}, Direction::Right}, {{3, 4}, Direction::Up}}},
    {3, {{{9, 0}, Direction::Down}, {{4, 3}, Direction::Left}, {{7, 6}, Direction::Left}, {{6, 6}, Direction::None}}},
    {4, {{{3, 3}, Direction::Left}, {{2, 4}, Direction::None}}},
    {5, {{{9, 6}, Direction::Down}}},
    {44, {{{5, 4}, Direction::Down}}},
};

bool IsPossible(HeadlessGame& game, RecordedMove move) {
    const CellStackBoard& board = game.Controller().GetGameBoard().GetCellStackBoard();
    return std::ranges::any_of(game.Moves().Find(), [&](const PossibleMove& possible) {
        const IntVector2 origin = possible.origin->Position();
        // A move without a direction has no second square, so this case is settled before
        // neighbours are looked up. It matches only a possible move that has no direction either.
        if (move.direction == Direction::None || possible.direction == Direction::None)
            return origin == move.square && possible.direction == move.direction;
        const IntVector2 destination = board.DirectionalElementOf(origin, possible.direction)->Position();
        const IntVector2 wanted = board.DirectionalElementOf(move.square, move.direction)->Position();
        // A swap is the same from both ends: moving (5,3) left equals moving (4,3) right.
        return (origin == move.square && destination == wanted) || (origin == wanted && destination == move.square);
    });
}

}  // namespace

TEST(FirstLevelsTest, TutorialMovesArePossibleAndLeadToWins) {
    GameServices services;
    LevelCatalogue levels;
    for (const auto& [number, moves] : taughtMoves) {
        const BoardConfig& level = *levels.Load("levels/level" + std::to_string(number));
        int wins = 0;
        int broken = 0;
        constexpr int games = 20;
        for (int seed = 0; seed < games; ++seed) {
            HeadlessGame game(level, seed);
            for (const RecordedMove& move : moves) {
                ASSERT_TRUE(Bot::WaitForTurn(game));
                if (!IsPossible(game, move)) {
                    ++broken;
                    // Ends only the tutorial. The bot still plays this game, so it can count as
                    // broken and as won.
                    break;
                }
                game.Play(move);
                // Lets the game take up the move before the next wait for a turn.
                game.Frame();
            }
            wins += Bot(Bot::Manner::TakesHints, seed).PlayToEnd(game) && game.result == LevelResult::Win;
        }
        EXPECT_EQ(broken, 0) << "tutorial of level " << number << " asks for impossible moves";
        // Level 1 must be won with all 20 seeds, the others with at least 10.
        EXPECT_GE(wins, number == 1 ? games : games / 2) << "too few games won in level " << number;
    }
}
