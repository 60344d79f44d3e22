/*
 * Checks how a full vacuum cleaner drives off along its direction, clears the squares ahead and
 * leaves the board. Tests fill the cleaner by hand and then run frames, looking at locks during
 * the drive and at the drawing after it. The path is locked as a whole before the start, so a
 * cover on the cleaner or a foreign lock on the path makes it wait.
 */
#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"
#include "board/mechanics/BlanketSystem.h"
#include "board/mechanics/VacuumCleanerActivationSystem.h"
#include "board/model/kinds/GrassSack.h"
#include "tests/support/board/FloorPorts.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/ObstaclePorts.h"

namespace {

struct VacuumStage : MechanicStage {
    explicit VacuumStage(std::string_view drawing) : MechanicStage(drawing) {
        Answer<VacuumingAnswers, VacuumCleanerAnswers>();
    }
    // Hides the Put functions of the base classes, so tests that place other tiles have to name
    // MechanicStage or BoardStage. The cleaner it makes is full after one IncreaseFill(1).
    VacuumCleaner& Put(IntVector2 position, Direction direction) {
        return MechanicStage::Put<VacuumCleaner>(position,
                                                 factories.tiles.CreateVacuumCleaner(TileColor::Red, 1, direction, 1));
    }
    void Start() { MechanicStage::Start<VacuumCleanerActivationSystem>(); }
};

}  // namespace

TEST(VacuumCleanerActivationSystemTest, FullCleanerClearsItsPathAndLeaves) {
    VacuumStage stage(".GxB.#");
    VacuumCleaner& cleaner = stage.Put({0, 0}, Direction::Right);
    stage.Start();
    stage.Frame(5);
    EXPECT_EQ(stage.Drawing(), "?GxB.#") << "cleaner stays until it is full";
    cleaner.IncreaseFill(1);
    // One frame is enough to lock the path up to its last square, 4, long before the cleaner gets
    // there.
    stage.Frame();
    EXPECT_FALSE(stage.At({5, 0}).componentCache.lockState->IsLocked())
        << "hole at the end is not locked, as it is no part of the path";
    EXPECT_TRUE(stage.At({4, 0}).componentCache.lockState->IsLocked());
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ".....#");
    EXPECT_TRUE(stage.Controller().IsDeactive<VacuumCleanerActivationSystem>());
}

TEST(VacuumCleanerActivationSystemTest, CoveredCleanerWaitsUntilUncovered) {
    VacuumStage stage(".G");
    VacuumCleaner& cleaner = stage.Put({0, 0}, Direction::Right);
    // The ice lies on top of the cleaner. The cleaner is filled while covered and must remember
    // that, since after the hit it starts without being filled again.
    stage.BoardStage::Put({0, 0}, BoardDrawing::MakeTile('i'));
    stage.Start();
    cleaner.IncreaseFill(1);
    stage.Frame(5);
    EXPECT_EQ(stage.Drawing(), "iG");
    stage.Hit({{0, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "..");
}

TEST(VacuumCleanerActivationSystemTest, LargePieceInThePathIsClearedCompletely) {
    // The main tile of the sack lies in row 0, but the sack reaches into row 1. The second run
    // meets it away from its main tile and must still remove the whole piece.
    for (int row : {0, 1}) {
        VacuumStage stage("... ...");
        VacuumCleaner& cleaner = stage.Put({0, row}, Direction::Right);
        stage.MechanicStage::Put<GrassSackMainTile>({1, 0}, stage.factories.tiles.CreateGrassSack());
        stage.Start();
        cleaner.IncreaseFill(1);
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), "... ...") << "cleaner drives along row " << row;
    }
}

TEST(VacuumCleanerActivationSystemTest, BlanketInThePathIsHitEvenIfItWasHitBefore) {
    VacuumStage stage("..");
    stage.Answer<BlanketAnswers>();
    VacuumCleaner& cleaner = stage.Put({0, 0}, Direction::Right);
    stage.MechanicStage::Put<Blanket>({1, 0}, stage.factories.tiles.CreateBlanketTile({{BlanketRopeDirection::Up, 2}}));
    stage.MechanicStage::Start<VacuumCleanerActivationSystem, BlanketSystem>();
    stage.Hit({{1, 0}});
    // The cleaner becomes full right after the first hit on the blanket, with no rest between
    // them. The earlier hit must not keep the cleaner's own hit from counting.
    cleaner.IncreaseFill(1);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "..");
}

TEST(VacuumCleanerActivationSystemTest, CleanersWithCrossingPathsGoOneAfterTheOther) {
    VacuumStage stage("..B .RG ...");
    VacuumCleaner& right = stage.Put({0, 1}, Direction::Right);
    VacuumCleaner& down = stage.Put({1, 0}, Direction::Down);
    stage.Start();
    right.IncreaseFill(1);
    down.IncreaseFill(1);
    // The paths cross at {1, 1}, but {2, 1} belongs only to the cleaner going right. That one was
    // filled first and still has to wait, so the other takes the crossing.
    ActionUtilites::Lock<PhysicsKeyType>(stage.At({2, 1}));
    stage.Frame(2);
    EXPECT_FALSE(stage.At({0, 1}).componentCache.lockState->IsLocked())
        << "cleaner waits while a square of its path is locked";
    EXPECT_TRUE(stage.At({1, 0}).componentCache.lockState->IsLocked());
    ActionUtilites::Unlock(stage.At({2, 1}));
    stage.RunUntilRest();
    // Both cleaners have gone in turn. B at {2, 0} lies on neither path and is left.
    EXPECT_EQ(stage.Drawing(), "..B ... ...");
}

TEST(VacuumCleanerActivationSystemTest, CleanerKeepsTheLocksOfOtherSystemsBehindIt) {
    VacuumStage stage("...");
    VacuumCleaner& cleaner = stage.Put({0, 0}, Direction::Right);
    stage.MechanicStage::Put<Tile>({1, 0}, stage.factories.tiles.CreateHoneycomb());
    stage.Start();
    cleaner.IncreaseFill(1);
    stage.Frame();
    // Waits until the cleaner has given this tile stack free again. From then on another system
    // may lock it, although the cleaner is still driving.
    const TileStack& behind = *stage.At({1, 0}).CurrentTileStack();
    while (!QueryUtilities::IsFree(behind)) stage.Frame();
    // The foreign lock is taken on the tile stack alone. At the end of the drive it must still be
    // there, while the square below is free.
    ActionUtilites::Lock<RainbowActivateKeyType>(*stage.At({1, 0}).CurrentTileStack());
    while (stage.At({0, 0}).HasTileStack()) stage.Frame();
    EXPECT_TRUE(QueryUtilities::IsLockedBy<RainbowActivateKeyType>(behind));
    EXPECT_TRUE(QueryUtilities::IsFree(stage.At({1, 0})));
}

TEST(VacuumCleanerActivationSystemTest, CleanerStartsWhereTheRiverHasCarriedIt) {
    VacuumStage stage(".B .G");
    VacuumCleaner& cleaner = stage.Put({0, 0}, Direction::Right);
    stage.Start();
    // The river holds the square, so the full cleaner cannot start yet and is moved down a row
    // first. It must then clear G in row 1 and leave B in row 0.
    ActionUtilites::FullyLock<RiverKeyType>(stage.At({0, 0}));
    cleaner.IncreaseFill(1);
    stage.Frame();
    ActionUtilites::SwapTileStacksOf(stage.At({0, 0}), stage.At({0, 1}));
    // The lock on the tile stack moved along with the cleaner. The old square is empty now and
    // needs just its own lock released, while the new one is unlocked together with its stack.
    ActionUtilites::Unlock(stage.At({0, 0}));
    ActionUtilites::FullyUnlock(stage.At({0, 1}));
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ".B ..");
}
