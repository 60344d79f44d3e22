/*
 * Tests the shared climbing logic through a small system of its own that makes nuts climb. A
 * counted move starts the climb and each later update carries it on, while ClimbingAnswers replies
 * in place of the presentation that each group, and then the whole movement, has finished.
 * Climbers change places with the tile above them, so the tests compare drawings before and after.
 * The last two disturb a climb halfway, after waiting for the stack to be locked.
 */
#include "board/engine/Keys.h"
#include "board/mechanics/ClimbingSystem.h"
#include "tests/support/board/MechanicStage.h"

namespace {

struct ClimbingAnswers : Answering<PresentationHandler> {
    void Move(const std::vector<MovementGroup>& groups, const Delegate<const MovementGroup&>& onMoveCompleted,
              const Delegate<>& onCompleted) {
        // Each answer keeps a reference to its group, so the caller's vector must stay alive and
        // unchanged until the answers have run. The answer for the whole movement is given last,
        // after those for the groups.
        for (const MovementGroup& group : groups)
            Answer(Delegate<>(*this, [onMoveCompleted, &group] { onMoveCompleted(group); }));
        Answer(onCompleted);
    }
};

// Makes nuts climb.
struct NutClimbingSystem : ClimbingSystem<Nut, ButterflyMovementKeyType> {
    explicit NutClimbingSystem(GameplayController& controller) : ClimbingSystem(controller) {}

    void Update(float dt) override {
        // Starting comes before ProcessMovement, so a climb begins in the same update in which the
        // move is counted.
        if (IsMoveCounted()) StartProcessing();
        ProcessMovement();
    }
    bool HasWork() const override { return true; }
    void Move(const std::vector<MovementGroup>& groups, Delegate<const MovementGroup&> onMoveCompleted,
              Delegate<> onCompleted) override {
        gameplayController.GetPresentationHandler<ClimbingAnswers>()->Move(groups, onMoveCompleted, onCompleted);
    }
};

}  // namespace

TEST(ClimbingSystemTest, ChainClimbsOneSquareUnlessBlocked) {
    const struct {
        const char* what;
        const char* before;
        const char* after;
    } cases[] = {
        {"chain climbs as a whole", "RG nY nB nR", "nG nY nB RR"},
        {"several chains climb at once", "RnG nxY BRn", "nnG Rxn BRY"},
        {"no climb beyond the edge, into a hole, onto empty ground or a fixed tile", "n#.x nnnn", "n#.x nnnn"},
        {"board without climbers stays the same", "RG", "RG"},
    };
    for (const auto& each : cases) {
        // In the first case the three nuts each go up one row, and the red bead above them drops
        // three rows to the bottom.
        MechanicStage stage(each.before);
        stage.Answer<ClimbingAnswers>();
        stage.Start<NutClimbingSystem>();
        stage.CountMove();
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), each.after) << each.what;
    }
}

TEST(ClimbingSystemTest, ClimbersPassPortalsBackwards) {
    MechanicStage stage("RG BY nK");
    stage.Answer<ClimbingAnswers>();
    // Falling tiles go from the entrance at (1, 0) to the exit at (0, 2). The nut on the exit
    // therefore climbs to (1, 0), not to (0, 1), and the green bead there takes its place.
    stage.At({0, 2}).Attach(stage.factories.attachments.CreatePortalExit(stage.At({1, 0})));
    stage.At({1, 0}).Attach(stage.factories.attachments.CreatePortalEntrance(stage.At({0, 2})));
    stage.Start<NutClimbingSystem>();
    stage.CountMove();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "Rn BY GK");
}

TEST(ClimbingSystemTest, ClimbEndsWhenTheTileAboveIsDestroyedMeanwhile) {
    for (const bool hasSomethingFallen : {false, true}) {
        MechanicStage stage("RG nY nB");
        stage.Answer<ClimbingAnswers>();
        stage.Start<NutClimbingSystem>();
        stage.CountMove();
        while (!QueryUtilities::IsLockedBy<ButterflyMovementKeyType>(*stage.At({0, 0}).CurrentTileStack()))
            stage.Frame();
        stage.At({0, 0}).CurrentTileStack()->Destroy();
        // If the top square stays empty, both nuts still move up and leave the bottom one free. If
        // a new tile has taken it, they stay where they are. Input must be unlocked in both cases.
        if (hasSomethingFallen) stage.Put<Tile>({0, 0}, BoardDrawing::MakeTile('K'));
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), hasSomethingFallen ? "KG nY nB" : "nG nY .B");
        EXPECT_FALSE(stage.Data<InputControlData>().IsLocked());
    }
}

TEST(ClimbingSystemTest, ClimberThatFellMeanwhileStaysWhereItFell) {
    MechanicStage stage("RG nY .B");
    stage.Answer<ClimbingAnswers>();
    stage.Start<NutClimbingSystem>();
    stage.CountMove();
    // The stack itself is kept, because after the swap below its old square no longer leads to it.
    const Ptr<TileStack> climber = stage.At({0, 1}).CurrentTileStack();
    while (!QueryUtilities::IsLockedBy<ButterflyMovementKeyType>(*climber)) stage.Frame();
    // Plays a fall during the climb: the nut goes down to (0, 2) and loses its lock. When the
    // climb ends, it must not be pulled back up, and the red bead must stay at the top.
    ActionUtilites::SwapTileStacksOf(stage.At({0, 1}), stage.At({0, 2}));
    ActionUtilites::Unlock(*climber);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "RG .Y nB");
}
