/*
 * Drives GameplayController with tiny systems that append one letter per update to a shared log,
 * so an expected string is the exact run order of a frame. The rules table sets that order and the
 * phases in which a system runs: from the start, once the level stops, or after a win. The tests
 * switch phases or single systems between calls of Frame and read the next string. Deactivated
 * systems still finish one frame, which is why some tests run a frame and ignore its result.
 */
#include <gtest/gtest.h>
#include <string>

#include "board/engine/GameplayController.h"
#include "board/engine/GameplaySystemRule.h"
#include "board/engine/Records.h"
#include "foundation/base/BasicEventManager.h"
#include "tests/support/ExpectedErrors.h"

namespace {

// Global because the controller builds the systems from the rules and hands them only itself. The
// fixture and Frame() clear it.
std::string systemLog;

// Records its name whenever it runs.
template <char Name>
struct Logging : GameplaySystem {
    using GameplaySystem::GameplaySystem;
    void Start() override { systemLog += std::string("start ") + Name + " "; }
    // Resets and activations are counted instead of logged, so the log shows only starts and
    // updates.
    void Reset() override { ++resets; }
    void OnActivated() override { ++activations; }
    void Update(float dt) override { systemLog += Name; }
    int resets = 0;
    int activations = 0;
};

struct Input : Logging<'i'> {
    using Logging::Logging;
};
struct Rules : Logging<'r'> {
    using Logging::Logging;
};
// Shares the letter of its base class. This lets tests tell lookups of the exact class from those
// that include subclasses.
struct StrictRules : Rules {
    using Rules::Rules;
};
struct Scoring : Logging<'s'> {
    using Logging::Logging;
};
struct Ending : Logging<'e'> {
    using Logging::Logging;
};
struct Opening : Logging<'o'> {
    using Logging::Logging;
    // Switches itself off during its first update, so its letter appears in the first frame only.
    void Update(float dt) override {
        systemLog += 'o';
        gameplayController.DeactivateSystem<Opening>();
    }
};

// Systems start and update in this order. In "irser" the first r is therefore StrictRules and the
// last one Rules. Systems tagged EndOnly are started with the others but stay silent until the
// level stops.
constexpr GameplaySystemRule rules[] = {
    Rule<Opening>(NoRole, GameplaySystemTag::StartOnly),
    Rule<Input>(StopsWithLevel),
    Rule<StrictRules>(RunsAfterWin),
    Rule<Scoring>(RunsOnceLevelStops | RunsAfterWin, GameplaySystemTag::EndOnly),
    Rule<Ending>(RunsOnceLevelStops, GameplaySystemTag::EndOnly),
    Rule<Rules>(),
};

class GameplayControllerTest : public testing::Test, LifeConsumer {
  protected:
    GameplayControllerTest() {
        systemLog.clear();
        ServiceLocator::Init();
        ServiceLocator::Register(events);
        squares.Set({0, 0}, memory.New<CellStack>(0, 0));
        controller.Setup(memory.New<GameBoard>(squares), *this, DifficultyLevel::Normal);
    }
    ~GameplayControllerTest() override { ServiceLocator::Clear(); }
    void ConsumeLife() override {}
    std::string Frame() {
        systemLog.clear();
        controller.Update(0.1f);
        return systemLog;
    }

    BasicEventManager events;
    LevelMemory memory;
    CellStackBoard squares{1, 1};
    GameplayController& controller = memory.New<GameplayController>(memory, rules);
};

}  // namespace

TEST_F(GameplayControllerTest, RunsALevelFromStartToWin) {
    controller.Start();
    EXPECT_EQ(systemLog, "start o start i start r start s start e start r ");
    EXPECT_EQ(Frame(), "oirr");
    EXPECT_EQ(Frame(), "irr");

    controller.StopGame();
    EXPECT_EQ(Frame(), "irser");  // a stopped system still finishes the frame
    EXPECT_EQ(Frame(), "rser");
    controller.DeactiveAllSystems();
    // This frame lets the running systems finish, and only the next one is empty.
    Frame();
    EXPECT_EQ(Frame(), "");
    controller.ActivateWinSequenceSystems();
    // Only the two systems marked RunsAfterWin come back, in the order of the table.
    EXPECT_EQ(Frame(), "rs");
}

TEST_F(GameplayControllerTest, ContinuesALostLevel) {
    controller.Start();
    auto& session = controller.SessionCenteredBlackBoard();
    session.GetComponent<PossibleMovesData>()->isPossibleMoveAvailable = true;
    // Set to a value that must survive, next to a possible move that must not: ResetGame clears
    // one session record and keeps the other.
    session.GetComponent<CompassBoardData>()->currentDirection = Direction::Left;
    controller.DeactiveAllSystems();
    Frame();
    const int resets = controller.GetSystem<Ending>()->resets;

    controller.ResetGame();
    // The level goes on as in its second frame: the opening does not run again, and the end
    // systems are silent.
    EXPECT_EQ(Frame(), "irr");
    EXPECT_EQ(controller.GetSystem<Ending>()->resets, resets + 1);
    EXPECT_FALSE(session.GetComponent<PossibleMovesData>()->isPossibleMoveAvailable);
    EXPECT_EQ(session.GetComponent<CompassBoardData>()->currentDirection, Direction::Left);
}

// They would create pieces in the memory of the next level, which may be open by then.
TEST_F(GameplayControllerTest, IgnoresCallbacksAfterClose) {
    controller.Start();
    int changes = 0;
    // The delegate is tied to a system of this controller. Before Close it runs its function,
    // afterwards the call does nothing, so the count stays at 1.
    const Delegate<> landed(*controller.GetSystem<Rules>(), [&changes] { ++changes; });
    landed();
    controller.Close();
    landed();
    EXPECT_EQ(changes, 1);
}

TEST_F(GameplayControllerTest, ActivatesAndDeactivatesSystemsBetweenFrames) {
    Frame();
    const auto input = controller.GetSystem<Input>();
    // Input is already active, so it still runs once per frame, but OnActivated is called.
    controller.ActivateSystem<Input>();
    EXPECT_EQ(Frame(), "irr");
    EXPECT_EQ(input->activations, 1);

    struct Restarting : GameplaySystem {
        using GameplaySystem::GameplaySystem;
        // Asks for both changes within one update. The activation is not lost: Input already reads
        // as deactive, yet it runs for one more frame and counts a second activation.
        void Update(float dt) override {
            gameplayController.ActivateSystem<Input>();
            gameplayController.DeactivateSystem<Input>();
            gameplayController.DeactivateSystem<Restarting>();
        }
    };
    controller.AddGeneralSystem<Input>(memory.New<Restarting>(controller));
    EXPECT_EQ(Frame(), "irr");
    EXPECT_TRUE(controller.IsDeactive<Input>());
    EXPECT_EQ(Frame(), "irr");
    EXPECT_EQ(input->activations, 2);
}

TEST_F(GameplayControllerTest, RemovesASystemAndItsSubclassesForGood) {
    controller.RemoveSystem<Rules>();
    controller.Start();
    EXPECT_EQ(systemLog, "start o start i start s start e ");
    EXPECT_EQ(Frame(), "oi");
    EXPECT_TRUE(controller.IsDeactive<Rules>());
    controller.ActivateWinSequenceSystems();
    // Compare "rs" in a normal win: StrictRules is gone too and does not return. The i is Input
    // finishing its last frame.
    EXPECT_EQ(Frame(), "is");
}

TEST_F(GameplayControllerTest, AddGeneralSystemInsertsBehindTheExactClass) {
    struct Event : Logging<'x'> {
        using Logging::Logging;
    };
    Frame();
    // Each system derives from GameplaySystem, but none is exactly that class, so the new system
    // does not run.
    controller.AddGeneralSystem<GameplaySystem>(memory.New<Event>(controller));
    EXPECT_EQ(Frame(), "irr");
    controller.AddGeneralSystem<Input>(memory.New<Event>(controller));
    EXPECT_EQ(Frame(), "ixrr");
    controller.AddGeneralSystem<Rules>(memory.New<Event>(controller));
    // Goes behind Rules, the last r, and not behind the subclass StrictRules, which runs earlier.
    EXPECT_EQ(Frame(), "ixrrx");

    // This controller has been neither set up nor run, so there is no Input to insert behind yet.
    GameplayController& early = memory.New<GameplayController>(memory, rules);
    EXPECT_THROW(early.AddGeneralSystem<Input>(memory.New<Event>(early)), std::logic_error);
}

TEST_F(GameplayControllerTest, FailingSystemDoesNotStopTheOthers) {
    struct Failing : GameplaySystem {
        using GameplaySystem::GameplaySystem;
        void Update(float dt) override {
            // Writes before it throws, so the final check shows that frame data are cleared even
            // after a failure.
            GetFrameData<UserMovementData>().moves += 1;
            throw std::runtime_error("broken");
        }
    };
    Frame();
    controller.AddGeneralSystem<Input>(memory.New<Failing>(controller));
    // One error per frame: the failing system stays in the list and throws again in the second
    // frame. The errors are announced before the frames run.
    for (int frame = 0; frame < 2; ++frame) ExpectError("broken");
    EXPECT_EQ(Frame(), "irr");
    EXPECT_EQ(Frame(), "irr");
    EXPECT_EQ(controller.FrameCenteredBlackBoard().GetComponent<UserMovementData>()->moves, 0);
}

TEST_F(GameplayControllerTest, SystemsSleepUntilTheirRecordsAreWritten) {
    struct Sleeping : Logging<'z'> {
        explicit Sleeping(GameplayController& gameplayController) : Logging(gameplayController) {
            // Names the records that wake the system. A write to either one is enough.
            SleepUnlessWritten(GetFrameData<UserMovementData>(), GetFrameData<DestructionData>());
        }
        using GameplaySystem::SetBusy;
    };
    Frame();
    Sleeping& sleeping = memory.New<Sleeping>(controller);
    controller.AddGeneralSystem<Input>(sleeping);
    EXPECT_EQ(Frame(), "irr");

    auto& frame = controller.FrameCenteredBlackBoard();
    frame.GetComponent<UserMovementData>()->moves = 1;  // like a view's callback between two frames
    EXPECT_EQ(Frame(), "izrr");
    // This record is not one of the two named ones, and the earlier move was cleared with its
    // frame, so the system sleeps on.
    frame.GetComponent<RocketHitData>()->cellStacks.push_back(*squares(0, 0));
    EXPECT_EQ(Frame(), "irr");

    // Busy keeps the system awake without any record, until it is switched off again.
    sleeping.SetBusy(true);
    EXPECT_EQ(Frame(), "izrr");
    sleeping.SetBusy(false);
    EXPECT_EQ(Frame(), "irr");
    // With sleeping disabled, the system runs although nothing was written.
    controller.SetLetsSystemsSleep(false);
    EXPECT_EQ(Frame(), "izrr");
}
