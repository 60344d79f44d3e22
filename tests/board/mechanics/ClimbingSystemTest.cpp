#include "board/engine/Keys.h"
#include "board/mechanics/ClimbingSystem.h"
#include "tests/support/board/MechanicStage.h"

namespace {

struct ClimbingAnswers : Answering<PresentationHandler> {
    void Move(const std::vector<MovementGroup>& groups, const Delegate<const MovementGroup&>& onMoveCompleted,
              const Delegate<>& onCompleted) {
        for (const MovementGroup& group : groups)
            Answer(Delegate<>(*this, [onMoveCompleted, &group] { onMoveCompleted(group); }));
        Answer(onCompleted);
    }
};

// Makes nuts climb.
struct NutClimbingSystem : ClimbingSystem<Nut, ButterflyMovementKeyType> {
    explicit NutClimbingSystem(GameplayController& controller) : ClimbingSystem(controller) {}

    void Update(float dt) override {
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

TEST(ClimbingSystemTest, ChainsClimbOneSquareWhereFallingTilesGiveWay) {
    const struct {
        const char* what;
        const char* before;
        const char* after;
    } cases[] = {
        {"a chain goes up as a whole", "RG nY nB nR", "nG nY nB RR"},
        {"several at once", "RnG nxY BRn", "nnG Rxn BRY"},
        {"not beyond the edge, into a hole, or where a tile stands fast", "n#.x nnnn", "n#.x nnnn"},
        {"nobody climbs", "RG", "RG"},
    };
    for (const auto& each : cases) {
        MechanicStage stage(each.before);
        stage.Answer<ClimbingAnswers>();
        stage.Start<NutClimbingSystem>();
        stage.CountMove();
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), each.after) << each.what;
    }
}

TEST(ClimbingSystemTest, PortalsAreClimbedBackwards) {
    MechanicStage stage("RG BY nK");
    stage.Answer<ClimbingAnswers>();
    stage.At({0, 2}).Attach(stage.factories.attachments.CreatePortalExit(stage.At({1, 0})));
    stage.At({1, 0}).Attach(stage.factories.attachments.CreatePortalEntrance(stage.At({0, 2})));
    stage.Start<NutClimbingSystem>();
    stage.CountMove();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "Rn BY GK");
}

TEST(ClimbingSystemTest, TheyArriveAlsoWhenWhatWasAboveThemIsDestroyedOnTheWay) {
    for (const bool hasSomethingFallen : {false, true}) {
        MechanicStage stage("RG nY nB");
        stage.Answer<ClimbingAnswers>();
        stage.Start<NutClimbingSystem>();
        stage.CountMove();
        while (!QueryUtilities::IsLockedBy<ButterflyMovementKeyType>(*stage.At({0, 0}).CurrentTileStack()))
            stage.Frame();
        stage.At({0, 0}).CurrentTileStack()->Destroy();
        if (hasSomethingFallen) stage.Put<Tile>({0, 0}, BoardDrawing::MakeTile('K'));
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), hasSomethingFallen ? "KG nY nB" : "nG nY .B");
        EXPECT_FALSE(stage.Data<InputControlData>().IsLocked());
    }
}

TEST(ClimbingSystemTest, OneThatFellMeanwhileStandsOnOneSquareOnly) {
    MechanicStage stage("RG nY .B");
    stage.Answer<ClimbingAnswers>();
    stage.Start<NutClimbingSystem>();
    stage.CountMove();
    const Ptr<TileStack> climber = stage.At({0, 1}).CurrentTileStack();
    while (!QueryUtilities::IsLockedBy<ButterflyMovementKeyType>(*climber)) stage.Frame();
    ActionUtilites::SwapTileStacksOf(stage.At({0, 1}), stage.At({0, 2}));
    ActionUtilites::Unlock(*climber);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "RG .Y nB");
}
