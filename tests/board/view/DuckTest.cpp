#include <gtest/gtest.h>

#include "board/mechanics/DuckDestructionSystem.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/Explosives.h"
#include "kit/Type.h"
#include "tests/board/view/PlayedLevel.h"

TEST(DuckTest, ThrowsEachItemToItsSquareAndDoesNotComeBack) {
    PlayedLevel game(Stage::Show::Pictures);
    game.PlayExactly("BRGY RGBR YBRB GYBG");
    Duck& duck = *As<Duck>(game.level.factories.tiles.CreateDuckTile({&TypeOf<Bomb>(), &TypeOf<Nut>()}));
    CellStack& origin = game.At({1, 1});
    origin.CurrentTileStack()->Push(duck);
    game.level.board->CreateTilePresenterFor(duck, *origin.CurrentTileStack());
    game.Run(0.3f);
    auto& port = *game.level.controller->GetPresentationHandler<DuckDestructionPresentationHandler>();
    std::vector<int> landed;
    Living owner;
    port.StartRemoving(duck);
    port.PlaceGeneratedTilesIn(duck, origin, {game.At({3, 3}), game.At({0, 3})},
                               {owner, [&landed](int index) { landed.push_back(index); }},
                               {owner, [&landed] { landed.push_back(-1); }});
    game.Run(0.12f);
    game.SavePicture("duck-throws");
    game.Run(1);
    ASSERT_EQ(landed.size(), 3u);
    EXPECT_EQ(landed.back(), -1);
    EXPECT_EQ(landed[0] + landed[1], 1);

    duck.MarkAsDestroyed();
    bool isGone = false;
    PresentationDestructionUtility::Destroy(duck, {owner, [&isGone] { isGone = true; }});
    EXPECT_TRUE(isGone) << "It is not seen once more";
    EXPECT_FALSE(PresenterOf(duck));
}
