/*
 * Checks how PhysicsSystem moves tiles: straight down, sideways past obstacles, through holes and
 * portals, and with speed that grows over time. Most tests draw a board, attach walls or portals
 * before the start, run frames and compare the new drawing. The last test plays random boards
 * twice from the same seed, once with the system looking at every square and once without, and
 * expects the same state after every frame. Positions are {x, y}, with y growing downwards.
 */
#include <fmt/format.h>

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"
#include "board/engine/PhysicsSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/TileSourceSystem.h"
#include "board/model/components/TileStackPhysicalState.h"
#include "board/model/kinds/Portals.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/FallRules.h"

namespace {

// Both ends are needed, as each attachment refers to the square at the other end.
void Connect(BoardStage& stage, IntVector2 entrance, IntVector2 exit) {
    stage.At(entrance).Attach(stage.factories.attachments.CreatePortalEntrance(stage.At(exit)));
    stage.At(exit).Attach(stage.factories.attachments.CreatePortalExit(stage.At(entrance)));
}
void Close(BoardStage& stage, IntVector2 position, GridPlacement placement) {
    stage.At(position).Attach(stage.factories.attachments.CreateWall(placement));
}

}  // namespace

TEST(PhysicsSystemTest, TilesFallAndSlideUntilTheyRest) {
    struct Case {
        std::string_view what;
        std::string_view before;
        std::string_view after;
        // Most cases need no walls or portals, so the default does nothing.
        void (*prepare)(BoardStage&) = [](BoardStage&) {};
    };
    // Rows are written from top to bottom with a space between them. A crossable hole goes in as ~
    // but is drawn as #, so the two columns differ there even where no tile moved.
    const Case cases[] = {
        {"a column falls as one", "R G B .", ". R G B"},
        {"boxes stay", "x .", "x ."},
        {"tile falls through crossable holes", "R ~ ~ .", ". # # R"},
        {"tile does not fall into a hole", "R # .", "R # ."},
        {"tile stays above crossable holes that reach the bottom", "R ~ ~", "R # #"},
        {"tile slides left first where nothing falls from above", "#R# .x. ...", "#.# .x. R.."},
        {"tile slides right when the left is taken", "#R# Gx. BPB", "#.# GxR BPB"},
        {"tile falls around a wall", ".R .. ..", ".. .. R.",
         [](BoardStage& stage) { Close(stage, {1, 0}, GridPlacement::Down); }},
        {"tile stays when walls close both ways", "#R .. ..", "#R .. ..",
         [](BoardStage& stage) {
             // The wall below alone would not hold the tile: as in the case before, it would slide
             // to the lower left. The second wall closes that way, and the edge of the board
             // closes the right.
             Close(stage, {1, 0}, GridPlacement::Down);
             Close(stage, {1, 0}, GridPlacement::Left);
         }},
        {"tile falls through a portal", "R. .# #.", ".. .# #R",
         [](BoardStage& stage) { Connect(stage, {0, 1}, {1, 2}); }},
    };
    for (const Case& tried : cases) {
        BoardStage stage(tried.before);
        tried.prepare(stage);
        stage.Start<PhysicsSystem>();
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), tried.after) << tried.what;
    }
}

TEST(PhysicsSystemTest, TileSlidesUnderASourceOnlyWithPriority) {
    for (bool isPrior : {false, true}) {
        // The lemonade stands on a hole, and its one way down is to slide to {0, 1}. That square
        // lies below the source, which could fill it from above, so the slide needs priority. No
        // source system runs here, so no new bead gets in the way.
        BoardStage stage(".l .#");
        stage.At({0, 0}).Attach(stage.factories.attachments.CreateColoredBeadTileSource());
        stage.Set<PhysicsSystem>();
        if (isPrior) stage.Get<PhysicsSystem>().SetSideFallPriorityFor<Lemonade>();
        stage.Start();
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), isPrior ? ".. l#" : ".l .#");
    }
}

TEST(PhysicsSystemTest, PortalLoopStopsTheDownwardFlow) {
    BoardStage stage("# . .");
    // What enters at the bottom square comes out in the one above it, and the hole on top lets
    // nothing in. The search for where tiles come from must end although it goes round in a
    // circle.
    Connect(stage, {0, 2}, {0, 1});
    stage.Start<PhysicsSystem>();
    EXPECT_TRUE(stage.Get<PhysicsSystem>().IsDownwardFlowStoppedFor({0, 1}));
    EXPECT_TRUE(stage.Get<PhysicsSystem>().IsDownwardFlowStoppedFor({0, 2}));
}

TEST(PhysicsSystemTest, FallingTileAcceleratesUntilItRests) {
    BoardStage stage("R . .");
    stage.Start<PhysicsSystem>();
    TileStack& tileStack = *stage.At({0, 0}).CurrentTileStack();
    const TileStackPhysicalState& state = *tileStack.componentCache.tileStackPhysicalState;
    stage.Frame();
    // The tile stack belongs to the next square as soon as it starts to fall, while its position
    // has hardly changed.
    EXPECT_EQ(tileStack.Parent().Get(), &stage.At({0, 1}));
    EXPECT_TRUE(QueryUtilities::IsLockedBy<PhysicsKeyType>(tileStack));
    // One frame lasts 1/60 s: the speed becomes 98 / 60, and the distance is that speed times
    // 1/60, which is 98 / 3600 or about 0.027 squares.
    EXPECT_FLOAT_EQ(tileStack.Position().y, 98 / 3600.0f);
    while (tileStack.Parent().Get() != &stage.At({0, 2})) stage.Frame();
    // Eight frames cover (1 + 2 + ... + 8) * 98 / 3600 = 0.98 squares, so the tile needs a ninth
    // to cross the first one. Its speed must therefore be above that of eight frames, which also
    // shows that it is not reset between squares.
    EXPECT_GT(state.speed, 98 * 8 / 60.0f);
    stage.RunUntilRest();
    EXPECT_EQ(tileStack.Position(), FloatVector2(0, 2));
    EXPECT_TRUE(QueryUtilities::IsFree(tileStack));
    EXPECT_EQ(state.speed, 0);
}

TEST(PhysicsSystemTest, TilesStayWhileLockedOrForcedToRest) {
    BoardStage stage("R G . .");
    stage.Start<PhysicsSystem>();
    TileStack& held = *stage.At({0, 1}).CurrentTileStack();
    // G is locked, and R rests on it, so neither can move.
    ActionUtilites::Lock<HitApplyingKeyType>(held);
    stage.Frame(10);
    EXPECT_EQ(stage.Drawing(), "R G . .");
    ActionUtilites::Unlock(held);
    // This frame starts the fall. Forced to rest after that, the tiles still finish the square
    // they are moving to, but go no further.
    stage.Frame();
    stage.Data<StabilityControlData>().shouldForceStablize = true;
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ". R G .");
    stage.Data<StabilityControlData>().shouldForceStablize = false;
    // The board is at rest here, so one frame sets the tiles moving before the test waits for rest
    // again.
    stage.Frame();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ". . R G");
}

TEST(PhysicsSystemTest, TileFallsPastAStackEmptiedMidFall) {
    BoardStage stage("RG #. #.");
    Connect(stage, {0, 0}, {1, 1});
    stage.Start<PhysicsSystem>();
    stage.Frame();
    ASSERT_EQ(stage.Drawing(), ".G #R #.");
    // R came through the portal and is still falling when it is taken out of its stack. The empty
    // stack must not hold up G, which is drawn at {1, 2} one frame later.
    stage.At({1, 1}).CurrentTileStack()->Pop();
    stage.Frame();
    EXPECT_EQ(stage.Drawing(), ".. #. #G");
}

namespace {

// A board with everything that affects how tiles fall. Tiles are removed and locked at random.
class WildBoard {
  public:
    // Two boards with the same seed must draw the same random numbers in the same order, whatever
    // looksEverywhere is. A draw made for one of the two alone would make them drift apart.
    explicit WildBoard(int seed, bool looksEverywhere) : chance(seed), stage(Draw(), seed), isPlain(looksEverywhere) {
        stage.AddSources();
        for (int portal = 0; portal < 2; ++portal) {
            const IntVector2 exit{chance.Range(0, Width), chance.Range(2, Height)};
            // The entrance is always in a higher row than its exit, so these portals cannot form a
            // loop. A square that already has such an end is skipped.
            const IntVector2 entrance{chance.Range(0, Width), chance.Range(0, exit.y)};
            if (!stage.At(entrance).HasAttachment<PortalEntrance>() && !stage.At(exit).HasAttachment<PortalExit>())
                Connect(stage, entrance, exit);
        }
        for (int wall = 0; wall < 8; ++wall) {
            // The ranges leave out the first column and the last row, so that a wall to the left
            // or below stands between two squares and not on the outer edge.
            const IntVector2 position{chance.Range(1, Width), chance.Range(0, Height - 1)};
            Close(stage, position, chance.Range(0, 2) ? GridPlacement::Down : GridPlacement::Left);
        }
        stage.Set<TileSourceSystem, PhysicsSystem>();
        MakeBeadsOf({TileColor::Red, TileColor::Blue, TileColor::Green}, stage.Get<TileSourceSystem>());
        // The mode and the priority are set between Set and Start, before the first frame runs.
        stage.Get<PhysicsSystem>().SetLooksEverywhere(looksEverywhere);
        if (seed % 2) stage.Get<PhysicsSystem>().SetSideFallPriorityFor<Lemonade>();
        stage.Start();
    }

    void Frame() {
        // On average, one frame in twelve disturbs the board: it locks a tile, frees a square,
        // locks a square or destroys a tile.
        if (chance.Range(0, 12) == 0) {
            CellStack& square = stage.At({chance.Range(0, Width), chance.Range(0, Height)});
            const Ptr<TileStack> tileStack = square.CurrentTileStack();
            switch (chance.Range(0, 4)) {
                case 0:
                    if (tileStack) ActionUtilites::Lock<HitApplyingKeyType>(*tileStack);
                    break;
                case 1:
                    ActionUtilites::FullyUnlock(square);
                    break;
                case 2:
                    ActionUtilites::Lock<HitApplyingKeyType>(square);
                    break;
                default:
                    if (tileStack) tileStack->Destroy();
            }
        }
        // A new revision in every frame makes the board look changed to code that compares
        // revisions, so the plain run cannot skip work on those grounds.
        if (isPlain) ++stage.memory.activity.revision;
        stage.Frame();
    }

    std::string State() const {
        std::string state = stage.Drawing();
        // Exact positions are added because two boards can have the same drawing while a tile is
        // at different points of its fall.
        for (const CellStack& square : stage.board.ArrbitrayCellStackArray())
            if (const Ptr<TileStack> tileStack = square.CurrentTileStack())
                state += fmt::format(" {},{}", tileStack->Position().x, tileStack->Position().y);
        return state;
    }

  private:
    static constexpr int Width = 7;
    static constexpr int Height = 8;

    std::string Draw() {
        // Five of the twelve letters are empty ground, which leaves room for tiles to fall.
        constexpr std::string_view letters = "RGBl.....x#~";
        std::string drawing;
        for (int y = 0; y < Height; ++y) {
            if (y > 0) drawing += ' ';
            for (int x = 0; x < Width; ++x) drawing += letters[chance.Index(letters.size())];
        }
        return drawing;
    }

    // Must stay above stage: members are initialised in the order of their declaration, and Draw()
    // uses chance to build the stage.
    Random chance;
    BoardStage stage;
    bool isPlain;
};

}  // namespace

TEST(PhysicsSystemTest, FallsAreTheSameWithoutCheckingEverySquare) {
    for (int seed = 0; seed < 60; ++seed) {
        std::vector<std::string> states;
        // The run that looks everywhere comes first, as it records the 300 states that the second
        // run is compared with.
        for (bool looksEverywhere : {true, false}) {
            WildBoard board(seed, looksEverywhere);
            for (int frame = 0; frame < 300; ++frame) {
                board.Frame();
                if (looksEverywhere)
                    states.push_back(board.State());
                else
                    ASSERT_EQ(board.State(), states[frame]) << "seed " << seed << ", frame " << frame;
            }
        }
    }
}
