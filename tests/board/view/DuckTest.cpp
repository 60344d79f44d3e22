/*
 * Checks how the duck's view swims, throws its items, dives and reacts to hits. The fixture puts a
 * duck with a bomb and a nut onto a square of a played board and gives it a view. The tests start
 * animations on that view or through the destruction and movement handlers, then compare the clip,
 * the scale and a shared count of completed callbacks after short spans of time.
 */
#include <gtest/gtest.h>

#include "board/mechanics/DuckDestructionSystem.h"
#include "board/mechanics/DuckMovementSystem.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/Explosives.h"
#include "board/view/pieces/ClimberTilePresenter.h"
#include "board/view/pieces/DuckTilePresenter.h"
#include "board/view/pieces/RabbitTilePresenter.h"
#include "kit/Type.h"
#include "tests/board/view/PlayedLevel.h"

namespace {

struct DuckTest : testing::Test, Living {
    // The duck already exists here, because members are initialized before the body runs. It is
    // made by the level's factory, so game must stay declared before it.
    DuckTest() {
        game.PlayExactly("BRGY RGBR YBRB GYBG");
        origin = game.At({1, 1});
        origin->CurrentTileStack()->Push(duck);
        game.level.board->CreateTilePresenterFor(duck, *origin->CurrentTileStack());
    }
    DuckTilePresenter& View() { return *As<DuckTilePresenter>(PresenterOf(duck)); }
    template <class Port>
    Port& Find() {
        return *game.level.controller->GetPresentationHandler<Port>();
    }

    PlayedLevel game{Stage::Show::Pictures};
    Duck& duck = *As<Duck>(game.level.factories.tiles.CreateDuckTile({&TypeOf<Bomb>(), &TypeOf<Nut>()}));
    Ptr<CellStack> origin;
    int completed = 0;
    // One delegate serves several calls in a test, so the count tells how many of them have
    // completed so far.
    Delegate<> onCompleted{*this, [this] { ++completed; }};
};

}  // namespace

TEST_F(DuckTest, DisappearsAfterThrowingItsItems) {
    game.Run(0.5f);
    game.SavePicture("duck-swims");
    std::vector<int> landed;
    auto& port = Find<DuckDestructionPresentationHandler>();
    const std::string front = View().GeCurrentItem().Get<Image>()->SpritePath();
    EXPECT_EQ(front, "board/bomb");
    port.StartRemoving(duck);
    port.PlaceGeneratedTilesIn(duck, *origin, {game.At({3, 3}), game.At({0, 3})},
                               {*this, [&landed](int index) { landed.push_back(index); }}, onCompleted);
    game.Run(0.12f);
    game.SavePicture("duck-throws");
    game.Run(1);
    ASSERT_EQ(landed.size(), 2u);
    // The items may land in either order; indices 0 and 1 add up to 1, while the same index twice
    // would give 0 or 2.
    EXPECT_EQ(landed[0] + landed[1], 1);
    EXPECT_EQ(completed, 1);

    duck.MarkAsDestroyed();
    // The items are gone by now, so no farewell animation is left to wait for and the callback
    // comes within the call.
    PresentationDestructionUtility::Destroy(duck, onCompleted);
    EXPECT_EQ(completed, 2) << "duck that has thrown its items is removed at once";
    EXPECT_FALSE(PresenterOf(duck));
}

TEST_F(DuckTest, StaysStillAfterAHit) {
    game.Run(0.1f);
    View().PlayAppearAnimation(onCompleted);
    game.Run(0.1f);
    // The hit starts while the duck is still appearing. The callback of the appearance must not be
    // lost, or whoever waits for it would never go on.
    View().PlayHitEffect(onCompleted);
    game.Run(1);
    EXPECT_EQ(completed, 2) << "callbacks of the hit and of the interrupted appearance are both called";
    EXPECT_EQ(View().GetRig()->PlayingClip(), "") << "duck does not idle after a hit";
    View().PlayAppearAnimation(onCompleted);
    // After a hit the appearance is skipped, yet it still reports completion at once.
    EXPECT_EQ(completed, 3);
    EXPECT_EQ(View().GetRig()->PlayingClip(), "");
}

TEST_F(DuckTest, SurfacesWithItsItemsWhenHitUnderWater) {
    game.Run(0.5f);
    View().PlayDisapperAnimation({});
    game.Run(0.3f);
    // The duck is hit while it is going under. The holder of its items has to return to full size,
    // or the items would stay shrunken.
    View().PlayHitEffect({});
    game.Run(0.5f);
    EXPECT_EQ(View().GeCurrentItem().Parent()->Scale(), Vector3(1, 1, 1));
}

TEST_F(DuckTest, DivesWhileMovingToAnotherSquare) {
    game.Run(0.5f);
    const Ptr<RiverCell> target = As<RiverCell>(game.level.factories.cells.CreateRiverCell(false));
    Find<DuckMovementPresentationHandler>().Move({{duck, target}},
                                                 {*this, [this](const SwimmingData<Duck>& movement) {
                                                      // The callback has to come while the duck is
                                                      // flattened under water, so that a change of square
                                                      // cannot be seen.
                                                      EXPECT_NEAR(View().GetRig()->GetNode().Scale().y, 0, 0.01f);
                                                      ++completed;
                                                  }});
    game.Run(0.2f);
    game.SavePicture("duck-dives");
    EXPECT_EQ(completed, 0);
    game.Run(1);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(View().GetRig()->PlayingClip(), "idle");
}
