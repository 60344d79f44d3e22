/*
 * Checks the meter that explosives fill and that pays out rainbows, and the manager that raises
 * fill values after lost levels. A tap sets off a chain whose value goes into the meter; once the
 * board rests, input is locked and MeterAnswers is asked to move each new tile to a locked target,
 * which its delayed answer then completes. MeterStage only sets the systems up, so that a test can
 * add tiles, goals and bonus types before it calls Start.
 */
#include "board/engine/DestructionSystem.h"
#include "board/engine/Events.h"
#include "board/engine/ExplosionActivationGatheringSystem.h"
#include "board/engine/ExplosionActivationSystem.h"
#include "board/engine/HitApplyingSystem.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/Keys.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/RainbowFillValueBalanceManager.h"
#include "board/engine/StabilizationDetectionSystem.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/Markers.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/HitPorts.h"
#include "tests/support/board/SpecialPorts.h"

namespace {

struct MeterAnswers : RainbowGenerationAnswers {
    // Stands in for the flight of a new tile. Placing happens only when the callback runs after
    // 0.5, which leaves tests a gap in which to disturb the target.
    void MoveTo(const Type& tileTypeToMove, CellStack& target, Delegate<> onPlacedAction) override {
        isTargetLocked &= QueryUtilities::IsLockedBy<RainbowGeerationKeyType>(*target.CurrentTileStack());
        types.push_back(&tileTypeToMove);
        AnswerAfter(0.5f, onPlacedAction);
    }

    // Turns false at the first target that is not locked and stays so. It is also true when
    // nothing was ever moved, so it means something only together with a check that tiles arrived.
    bool isTargetLocked = true;
    // Types in the order in which their tiles were sent off.
    std::vector<const Type*> types;
};

// Each kind of explosive fills the meter by a tenth more than the one before.
struct MeterStage : BoardStage {
    explicit MeterStage(std::string_view drawing, float valueOfRocket = 0.1f) : BoardStage(drawing) {
        Answer<TileHitAnswers, CellHitAnswers, AttachmentHitAnswers, DestructionAnswers, GoalGatheringAnswers,
               TouchAnswers, MeterAnswers>();
        Set<StabilizationDetectionSystem, ExplosionActivationGatheringSystem, InputSystem, ExplosionActivationSystem,
            HitGenerationSystem, HitApplyingSystem, DestructionSystem, RainbowGenerationSystem, LevelStoppingSystem>();
        // With the default of 0.1 a rocket is worth 0.1, a bomb 0.2 and a dynamite 0.3.
        Meter().SetExplosiveValue<Rocket>(valueOfRocket);
        Meter().SetExplosiveValue<Bomb>(valueOfRocket + 0.1f);
        Meter().SetExplosiveValue<Dynamite>(valueOfRocket + 0.2f);
    }
    RainbowGenerationSystem& Meter() { return Get<RainbowGenerationSystem>(); }
    MeterAnswers& View() { return *Controller().GetPresentationHandler<MeterAnswers>(); }
    bool IsInputLocked() { return Data<InputControlData>().IsLockedBy<RainbowGeerationKeyType>(); }
};

}  // namespace

// The values of a chain are added up and then multiplied by a factor for its length. A bomb and a
// rocket give 0.2 + 0.1 = 0.3, times 1.5. Chains of three and of five both use 1.65, so the factor
// stops growing. The tap always lands on column 1, and the whole chain is reported as one combo.
TEST(RainbowGenerationTest, LongerExplosiveChainFillsMeterMore) {
    const struct {
        const char* name;
        const char* board;
        float fill;
        int combo;
    } cases[] = {
        {"chain of one rocket", "GrGR", 0.1f, 1},
        {"chain of a bomb and a rocket", "GbrR", 0.3f * 1.5f, 2},
        {"chain of a dynamite and two rockets", "rdGr", 0.5f * 1.65f, 3},
        {"chain of five rockets", "rrrrr", 0.5f * 1.65f, 5},
    };
    for (const auto& [name, board, fill, combo] : cases) {
        SCOPED_TRACE(name);
        MeterStage stage(board);
        stage.Start();
        stage.Tap({1, 0});
        stage.RunUntilRest();
        EXPECT_FLOAT_EQ(stage.Meter().CurrentFillAmount(), fill);
        EXPECT_EQ(stage.View().combos, std::vector{combo});
    }
}

// One rocket worth 2.2 pays for two rainbows and leaves 0.2 in the meter. The red bead is wanted
// by a goal and the green one in the middle carries a preventer, so both are still there at the
// end.
TEST(RainbowGenerationTest, FullMeterTurnsFreeBeadsIntoRainbowsOnceBoardRests) {
    MeterStage stage("RGr xGB l..", 2.2f);
    stage.At({1, 1}).Attach(stage.memory.New<RainbowPreventer>());
    stage.Get<LevelStoppingSystem>().AddGoal(stage.memory.New<ColoredGoalType>(TypeOf<ColoredBead>(), TileColor::Red),
                                             5);
    stage.Put({1, 2}, BoardDrawing::MakeTile('Y'));
    stage.Put({2, 2}, BoardDrawing::MakeTile('Y'));
    stage.Start();
    stage.Tap({2, 0});
    // Stops at the first frame with locked input, when only the rocket is gone and no bead has
    // been replaced yet. The limit of 100 frames keeps the test from hanging if the lock never
    // comes.
    for (int frame = 0; frame < 100 && !stage.IsInputLocked(); ++frame) stage.Frame();
    EXPECT_TRUE(stage.IsInputLocked());
    EXPECT_EQ(stage.Drawing(), "RG. xGB lYY");
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "R.. xG. l**");
    EXPECT_TRUE(stage.View().isTargetLocked);
    EXPECT_FALSE(stage.IsInputLocked());
    EXPECT_NEAR(stage.Meter().CurrentFillAmount(), 0.2f, 1e-5f);
    EXPECT_EQ(stage.services.recorded.Count<RainbowGeneratedEvent>(), 2u);
}

// Two rainbows use up two of the three beads, so there is room for just one bomb although a bonus
// is due with each rainbow.
TEST(RainbowGenerationTest, BonusTilesReplaceBeadsLeftByRainbows) {
    MeterStage stage("r.YYY", 2);
    stage.Meter().AddBonusTileTypeToCreateWithEachRainBow(
        {TypeOf<Bomb>(), [](TileFactory& factory) -> Tile& { return factory.CreateBombTile(); }});
    stage.Start();
    stage.Tap({0, 0});
    stage.RunUntilRest();
    EXPECT_EQ(stage.View().types, (std::vector{&TypeOf<Rainbow>(), &TypeOf<Rainbow>(), &TypeOf<Bomb>()}));
    std::string sorted = stage.Drawing();
    // The test does not fix which bead gets which tile, so it compares sorted letters.
    std::ranges::sort(sorted);
    EXPECT_EQ(sorted, "**..b");
}

// A full meter finds only a lemonade and a box. The rainbow has to be given up, or it would stay
// pending and input would stay locked.
TEST(RainbowGenerationTest, RainbowIsDroppedWithoutFreeBeads) {
    MeterStage stage("r.lx", 1);
    stage.Start();
    stage.Tap({0, 0});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "..lx");
    EXPECT_FALSE(stage.Meter().HasToBeCreatedRainbow());
    EXPECT_FALSE(stage.IsInputLocked());
}

TEST(RainbowGenerationTest, RainbowDoesNotReplaceTileThatFellOntoItsTarget) {
    MeterStage stage("r.GB", 1);
    stage.Start();
    stage.Tap({0, 0});
    while (stage.View().types.empty()) stage.Frame();
    // The first tile is now on its way and one of the two beads is its target. The lock tells
    // which, so the test holds for either choice.
    const int target =
        QueryUtilities::IsLockedBy<RainbowGeerationKeyType>(*stage.At({2, 0}).CurrentTileStack()) ? 2 : 3;
    stage.At({target, 0}).CurrentTileStack()->Destroy();
    // The nut takes the place of the destroyed bead before the rainbow lands. The rainbow must
    // then go to the other bead and leave the nut alone.
    stage.Put({target, 0}, BoardDrawing::MakeTile('n'));
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), target == 2 ? "..n*" : "..*n");
}

// Each loss in a row adds 0.05 to a fill of 1, up to three losses. The stored 1 gives 1.05, the
// next losses give 1.1 and 1.15, and a further one changes nothing. A win resets the value to 1,
// so the last loss ends with 1 in the store again.
TEST(RainbowFillValueBalanceManagerTest, MeterFillsFasterAfterLostLevelsUntilAWin) {
    TestServices services;
    services.store.SetInt("RainbowFillValueBalance", 1);
    const RainbowFillValueBalanceManager balance;
    const struct {
        LevelResult result;
        float value;
    } levels[] = {{LevelResult::Lose, 1.1f},
                  {LevelResult::Lose, 1.15f},
                  {LevelResult::Lose, 1.15f},
                  {LevelResult::Win, 1},
                  {LevelResult::Lose, 1.05f}};
    EXPECT_FLOAT_EQ(balance.CurrentFillValueFor(1), 1.05f);
    for (const auto& [result, value] : levels) {
        services.events.Propagate(LevelEndedEvent(result));
        EXPECT_FLOAT_EQ(balance.CurrentFillValueFor(1), value);
    }
    EXPECT_EQ(services.store.GetInt("RainbowFillValueBalance"), 1);
}
