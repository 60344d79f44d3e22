/*
 * Checks what the start of a game does with the player's boosters, the rainbow meter and a level
 * that has to be refused. A test changes the fixture's level and registers its boosters before it
 * builds the game, since both are read at the start. It then runs some frames and looks at the
 * board, the meter or the boosters that are left.
 */
#include <gtest/gtest.h>

#include "board/engine/LevelStartResourceConsumingSystem.h"
#include "board/engine/RainbowGenerationSystem.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/board/DrawnLevel.h"
#include "tests/support/board/HeadlessGame.h"

namespace {

struct TakenBoosters : PlayerBoosters {
    bool IsSelected(Booster booster) const override { return booster == selected; }
    void ConsumeSelected(Booster) override { selected.reset(); }
    bool IsInfiniteBoosterAvailable(Booster booster) const override { return booster == infinite; }
    // Hands the list over and leaves it empty, so reserved boosters are given out once.
    std::vector<Booster> TakeReserved() override { return std::exchange(reserved, {}); }

    std::optional<Booster> selected;
    std::optional<Booster> infinite;
    std::vector<Booster> reserved;
};

struct GameplayInitializerTest : testing::Test {
    GameplayInitializerTest() {
        // The goal is far above what a few frames can collect, so no game is won before the
        // checks.
        level.levelConfig.goals.push_back({{"Zoror3.Game.Gameplay.Tiles.ColoredBead", TileColor::Red}, 100});
    }

    GameServices services;
    // The level is built from the catalogue, so items must be declared above it.
    ItemCatalogue items;
    DrawnLevel level{items, "..... ..... ..... ..... ....."};
};

std::ptrdiff_t Count(const HeadlessGame& game, char letter) {
    const std::string drawing = game.Drawing();
    return std::ranges::count(drawing, letter);
}

}  // namespace

TEST_F(GameplayInitializerTest, PlacesThePlayersBoosters) {
    struct Case {
        std::optional<Booster> selected;
        std::optional<Booster> infinite;
        std::vector<Booster> reserved;
        int bombs, rainbows, dynamites;
    };
    using enum Booster;
    // A booster that is both selected and infinite is placed once, as the single rainbow shows.
    // Reserved ones come on top: two bombs for the selected DoubleBomb and two for the reserved
    // one make 4.
    for (const Case& given :
         {Case{{}, {}, {}, 0, 0, 0}, Case{DoubleBomb, {}, {}, 2, 0, 0}, Case{Rainbow, Rainbow, {}, 0, 1, 0},
          Case{DoubleBomb, TntRainbow, {}, 2, 1, 1}, Case{DoubleBomb, {}, {DoubleBomb, Rainbow}, 4, 1, 0}}) {
        TakenBoosters boosters;
        boosters.selected = given.selected;
        boosters.infinite = given.infinite;
        boosters.reserved = given.reserved;
        ServiceLocator::Register(boosters);
        HeadlessGame game(level);
        for (int frame = 0; frame < 5; ++frame) game.Frame();
        EXPECT_EQ(Count(game, 'b'), given.bombs);
        EXPECT_EQ(Count(game, '*'), given.rainbows);
        EXPECT_EQ(Count(game, 'd'), given.dynamites);
        EXPECT_TRUE(boosters.reserved.empty());
        EXPECT_EQ(boosters.selected, given.selected) << "selected booster is spent only with the first move";
    }
}

TEST_F(GameplayInitializerTest, RainbowMeterFillsFasterAfterLostGames) {
    level.levelConfig.rainbowAddValues = {0.2f, 0.3f, 0.4f, 0.5f};
    // A rocket on the first square can be set off without a swap, by a move that has no direction.
    level.cells[0].itemsArr = {*items.Find("Rocket")};
    // Balance level 2 leads to the second value, 0.3, and not to the third.
    for (const auto& [lostGames, filled] : {std::pair(0, 0.2f), std::pair(2, 0.3f)}) {
        services.rainbowBalance.SetBalanceLevel(lostGames);
        HeadlessGame game(level);
        game.Frame();
        game.Play({{0, 0}, Direction::None});
        for (int frame = 0; frame < 20; ++frame) game.Frame();
        EXPECT_FLOAT_EQ(game.Controller().GetSystem<RainbowGenerationSystem>()->CurrentFillAmount(), filled);
    }
}

TEST_F(GameplayInitializerTest, RefusedLevelCostsNoLifeAndNoBooster) {
    struct Life : LifeConsumer {
        void ConsumeLife() override { ADD_FAILURE() << "life was spent on a refused level"; }
    } life;
    TakenBoosters boosters;
    boosters.reserved = {Booster::DoubleBomb};
    ServiceLocator::Register(boosters);
    // One value too few is what makes this level invalid.
    level.levelConfig.rainbowAddValues.pop_back();
    LevelMemory memory;
    ExpectError("rainbowAddValues");
    EXPECT_FALSE(GameplayInitializer().Initialize(memory.New<GameplayController>(memory, LevelRules()), level, life));
    // The level must be checked before the reserved boosters are taken, or a refusal would lose
    // them.
    EXPECT_EQ(boosters.reserved.size(), 1u);
}
