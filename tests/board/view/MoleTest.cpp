/*
 * Plays a board with a mole buried in its first square and checks how the mole's view follows the
 * model. Flee changes the model and then tells the presentation port, while Catch tells the port
 * before it destroys the mole. The tests then stop at chosen moments of an animation to read skin,
 * clip, position and the count of finished hit effects.
 */
#include <gtest/gtest.h>

#include "board/mechanics/MoleSystem.h"
#include "tests/board/view/PlayedLevel.h"
#include "tests/support/ExpectedErrors.h"

namespace {

// A row of sand, with a mole under the sand of the first square.
struct MoleTest : testing::Test, Living {
    void Play(std::string_view firstSand = "Sand2") {
        DrawnLevel level(game.level.items, "sssss .....");
        // Items lie from bottom to top, so the sand added last covers the mole. Sand3 makes column
        // 2 deeper than column 1, so the skin tells the two apart.
        level.cells[0].itemsArr = {*game.level.items.Find("Mole"), *game.level.items.Find(firstSand)};
        level.cells[2].itemsArr = {*game.level.items.Find("Sand3")};
        game.PlayForever(std::move(level));
        mole = QueryUtilities::FindFirstTileInBoard<Mole>(game.level.controller->GetGameBoard());
        port = game.level.controller->GetPresentationHandler<MolePresentationHandler>();
        game.Run(0.3f);
    }
    // Transfers the mole below the top tile of the new square, so that square needs a stack with a
    // tile to hide under.
    void Flee(int column) {
        CellStack& square = game.At({column, 0});
        ASSERT_TRUE(mole->Parent()->TryTransferTileBelowTop(*mole, square.CurrentTileStack()));
        port->HandleMoleMoved(*mole, square);
    }
    // The port must hear of the capture first: without it, destruction reports an error and skips
    // the jump.
    void Catch() {
        port->HandleMoleCaptured(*mole, game.At({0, 0}));
        mole->ForceDestroy();
    }
    void Hit() {
        View().PlayHitEffect({*this, [this] { ++completed; }});
    }

    TilePresenter& View() const { return *PresenterOf(*mole); }
    std::string Skin() const { return View().GetRig()->Skin(); }
    std::string Clip() const { return View().GetRig()->PlayingClip(); }
    bool IsAt(int column) const {
        return (View().GetNode().WorldPosition() - game.ViewOf({column, 0}).WorldPosition()).Length() < 0.1f;
    }

    PlayedLevel game{Stage::Show::Pictures};
    Ptr<Mole> mole;
    Ptr<MolePresentationHandler> port;
    int completed = 0;
};

}  // namespace

TEST_F(MoleTest, DigsInAndComesUpUnderOtherSand) {
    Play();
    EXPECT_EQ(Skin(), "2");
    mole->Parent()->Top().Hit(HitType::Side, {});
    game.Step();
    EXPECT_EQ(Skin(), "1");
    game.SavePicture("mole-1-shown");

    Flee(1);
    // After 0.15 s the view still hides in square 0; 0.3 s later it is coming up in square 1.
    game.Run(0.15f);
    EXPECT_EQ(Clip(), "1_0");
    EXPECT_TRUE(IsAt(0));
    game.SavePicture("mole-2-hides");
    // The old stack goes while the mole is still seen there, and the view has to outlive it.
    game.At({0, 0}).CurrentTileStack()->Destroy();
    game.Run(0.3f);
    EXPECT_EQ(Clip(), "0_1");
    EXPECT_TRUE(IsAt(1));
    game.SavePicture("mole-3-comes-up");
    game.Run(0.5f);
    EXPECT_EQ(Clip(), "1");
    EXPECT_TRUE(View().GetNode().IsWithin(game.ViewOf({1, 0})));
}

TEST_F(MoleTest, SecondMoveEndsTheFirstAtOnce) {
    Play();
    Flee(1);
    game.Run(0.1f);
    // The first move is still running after 0.1 s, so the view jumps to square 1 and starts to
    // hide from there.
    Flee(2);
    EXPECT_TRUE(IsAt(1));
    EXPECT_EQ(Skin(), "1");
    EXPECT_EQ(Clip(), "1_0");
    game.Run(1);
    EXPECT_TRUE(IsAt(2));
    EXPECT_EQ(Skin(), "3");
    game.SavePicture("mole-deep");
}

TEST_F(MoleTest, StandsWhereItsModelIsIfItsMoveCannotBeShown) {
    Play();
    ExpectError("Mole relocation destination presenter is unavailable.");
    // The port is called without a transfer, so the model is still in square 0 and the view must
    // stay there.
    game.At({1, 0}).CurrentTileStack()->Pop();
    port->HandleMoleMoved(*mole, game.At({1, 0}));
    game.Step();
    EXPECT_TRUE(IsAt(0));
    EXPECT_EQ(Clip(), "1");

    Flee(2);
    // Hiding the view in mid-move puts it under its new square without another frame.
    View().SetVisible(false);
    EXPECT_TRUE(View().GetNode().IsWithin(game.ViewOf({2, 0})));
    View().SetVisible(true);
    EXPECT_EQ(Clip(), "1");
}

TEST_F(MoleTest, JumpsOutOfTheGroundWhenCaught) {
    Play("Sand1");
    mole->Parent()->Pop();
    game.Step();
    EXPECT_EQ(Skin(), "0");
    Catch();
    Hit();
    game.Run(0.25f);
    EXPECT_EQ(completed, 0);
    game.SavePicture("mole-jumps");
    game.Run(0.5f);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(View().GetNode().FindNode("mole")->Scale().x, 0);
}

TEST_F(MoleTest, CaptureCompletesAtOnceWhenHidden) {
    Play();
    Catch();
    Hit();
    game.Run(0.1f);
    View().SetVisible(false);
    EXPECT_EQ(completed, 1);
    // A further second proves that the effect does not report its end twice.
    game.Run(1);
    EXPECT_EQ(completed, 1);
}

TEST_F(MoleTest, DestructionCompletesAtOnceWithoutCapture) {
    Play();
    ExpectError("Mole capture was not prepared before logical destruction; skipping extraction.");
    mole->ForceDestroy();
    Hit();
    EXPECT_EQ(completed, 1);
}
