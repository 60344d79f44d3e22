/*
 * Plays through the game levels with a bot while random power-ups are thrown in between its moves,
 * and fails if the bot finds no move before the game has a result. Level, bot and power-ups share
 * one seed, so a failing level can be played again in the same way.
 */
#include <gtest/gtest.h>

#include "tests/support/board/Bot.h"
#include "tests/support/board/GameLevels.h"

namespace {

void UseAnyPowerUp(HeadlessGame& game, Random& random) {
    const CellStackBoard& board = game.Controller().GetGameBoard().GetCellStackBoard();
    InputSystem& input = *game.Controller().GetSystem<InputSystem>();
    CellStack& target = *board(random.Range(0, board.Width()), random.Range(0, board.Height()));
    // This is null when the direction leads off the board, and then the swap below is skipped.
    const Ptr<CellStack> neighbour = board.DirectionalElementOf(target.Position(), AllDirections[random.Index(4)]);
    // Broom and hammer take one number each, and the swap takes the other two.
    switch (random.Index(4)) {
        case 0:
            input.Apply(std::make_unique<BroomPowerUpInputCommand>(target));
            break;
        case 1:
            input.Apply(std::make_unique<HammerPowerUpInputCommand>(target));
            break;
        default:
            if (neighbour) input.Apply(std::make_unique<HandPowerUpInputCommand>(target, *neighbour));
    }
}

}  // namespace

// Players may use power-ups while the board still moves, even with many rainbows and explosives on their way.
TEST(PowerUpsInGamesTest, NeverLeaveTheBoardStuck) {
    GameServices services;
    const ItemCatalogue items;
    std::uint64_t seed = 0;
    for (const auto& level : MakeGameLevels(items)) {
        level->levelConfig.rainbowAddValues = {1, 1, 1, 1};
        // The seed starts at 1 for the first level, so odd levels play with double rainbows and
        // even ones without.
        services.factories.isDoubleRainbowActive = ++seed % 2;
        HeadlessGame game(*level, seed);
        Bot bot(Bot::Manner::TakesAnyMove, seed);
        Random random(seed);
        while (!game.result && bot.moves.size() < 40) {
            ASSERT_TRUE(bot.PlayMove(game))
                << level->name << " is stuck after " << bot.moves.size() << " moves: " << game.Drawing();
            for (int frame = 0; frame < 40; ++frame) {
                // Power-ups come in frames 5, 15, 25 and 35, four after each move, before the
                // board has to be at rest.
                if (frame % 10 == 5) UseAnyPowerUp(game, random);
                game.Frame();
            }
        }
    }
}
