/*
 * Puts a piece that throws things on a small running level and drives its presentation port
 * directly, without waiting for the rules to do so. Put adds the piece to model and view, Find
 * fetches the port, and the two delegates write into one list, so the tests can compare both the
 * number and the order of reports with what is visible on screen.
 */
#include <gtest/gtest.h>

#include "board/mechanics/IceMakerSystem.h"
#include "board/mechanics/LemonadeTraySystem.h"
#include "board/view/pieces/ChickenNestTilePresenter.h"
#include "board/view/pieces/IceMakerTilePresenter.h"
#include "board/view/pieces/LemonadeTrayTilePresenter.h"
#include "tests/board/view/PlayedLevel.h"

namespace {

struct ThrowersTest : testing::Test, Living {
    ThrowersTest() { game.PlayExactly("BRGYR RGBRB YBRBG GYBGR BGRBY"); }

    // Returns both halves of the new piece. View and Kind must match what the factory made, since
    // both cast results are dereferenced at once.
    template <class View, class Kind>
    std::pair<Kind&, View&> Put(Tile& tile) {
        TileStack& home = *game.At({4, 4}).CurrentTileStack();  // drawn last, so nothing covers it
        home.Push(tile);
        game.level.board->CreateTilePresenterFor(tile, home);
        game.Run(0.4f);
        return {*As<Kind>(tile), *As<View>(PresenterOf(tile))};
    }
    template <class Port>
    Port& Find() {
        return *game.level.controller->GetPresentationHandler<Port>();
    }
    std::size_t CountFlying() { return game.level.board->GetNode().FindNode("burstContainer")->FindAll<Rig>().size(); }

    PlayedLevel game{Stage::Show::Pictures};
    std::vector<int> reported;
    // Landings are noted by their index and completion as -1, which no index can equal.
    Delegate<int> onReached{*this, [this](int index) { reported.push_back(index); }};
    Delegate<> onCompleted{*this, [this] { reported.push_back(-1); }};
};

}  // namespace

TEST_F(ThrowersTest, ThrownIceIsReportedAfterItBursts) {
    const auto [maker, view] =
        Put<IceMakerTilePresenter, IceMakerMainTile>(game.level.factories.tiles.CreateIceMakerTile());
    const auto left = [&view] { return view.GetNode().FindNode("iceCubesContainer")->FindAll<Image>().size(); };
    EXPECT_EQ(left(), 9u);
    maker.PopIce(3);
    Find<IceMakerPresentationHandler>().StartPoping(maker, {game.At({0, 0}), game.At({4, 1}), game.At({1, 4})},
                                                    onReached, onCompleted);
    EXPECT_EQ(left(), 6u);
    game.Run(0.2f);
    game.SavePicture("ice-maker-throws");
    EXPECT_EQ(CountFlying(), 3u);
    bool hasLandedBefore = false;
    // Stops at the first report, so the flag tells whether a cube played its landing clip before
    // anything was reported.
    for (int frame = 0; frame < 90 && reported.empty(); ++frame) {
        for (const Ref<Rig>& rig : game.level.board->GetNode().FindNode("burstContainer")->FindAll<Rig>())
            hasLandedBefore |= rig->PlayingClip() == "poping-end";
        game.Step();
    }
    EXPECT_TRUE(hasLandedBefore);
    game.Run(1);
    ASSERT_EQ(reported.size(), 4u);
    EXPECT_EQ(reported.back(), -1);
    // The cubes may land in any order, and 0 + 1 + 2 gives 3 in each.
    EXPECT_EQ(reported[0] + reported[1] + reported[2], 3);
    EXPECT_EQ(CountFlying(), 0u);
    EXPECT_EQ(view.GetNode().Scale(), Vector3(1, 1, 1));
}

TEST_F(ThrowersTest, FirstLemonadeGlassIsThrownAfterThreeHits) {
    const auto [tray, view] =
        Put<LemonadeTrayTilePresenter, LemonadeTray>(game.level.factories.tiles.CreateLemonadeTrayTile(5, {}));
    bool counts = true;
    // Replaces the tray's own answer, so that the test can turn hits off later through the flag.
    tray.canGetHit = {tray, [&counts] { return counts; }};
    // Collected before any throw, so that each glass can be followed after it has left the tray.
    const auto glasses = view.GetNode().FindNode("inTrayLemonadesParent")->FindAll<Rig>();
    ASSERT_EQ(glasses.size(), 5u);
    for (const char* clip : {"shaken", "spilling", "leaving"}) {
        tray.Hit(HitType::Side, {});
        view.PlayHitEffect(onCompleted);
        EXPECT_EQ(glasses[0]->PlayingClip(), clip);
        game.Run(0.1f);
        game.SavePicture(std::string("lemonade-") + clip);
        game.Run(0.5f);
    }
    EXPECT_EQ(reported.size(), 3u);
    counts = false;
    tray.Hit(HitType::Side, {});
    view.PlayHitEffect(onCompleted);
    EXPECT_EQ(reported.size(), 4u) << "hit that does not count completes at once";

    Find<LemonadeTrayPresentationHandlerPort>().StartPoping(
        tray, game.At({0, 1}),
        {*this, [&glasses] { EXPECT_TRUE(glasses[0]) << "thrown glass stays visible until its piece is placed"; }},
        onCompleted);
    game.Run(0.25f);
    game.SavePicture("lemonade-flies");
    EXPECT_FALSE(glasses[0]->GetNode().IsWithin(view.GetNode()));
    EXPECT_EQ(reported.size(), 4u);
    game.Run(1);
    // Three counted hits, one uncounted hit and one throw make five.
    EXPECT_EQ(reported.size(), 5u);
    EXPECT_FALSE(glasses[0]);
    EXPECT_TRUE(glasses[1]);

    // The first glass is gone, so the next one in line is lost.
    Find<LemonadeTrayPresentationHandlerPort>().LoseLemonade(tray);
    game.Run(0.3f);
    game.SavePicture("lemonade-is-lost");
    game.Run(0.5f);
    EXPECT_FALSE(glasses[1]);
    EXPECT_TRUE(glasses[2]);
}
