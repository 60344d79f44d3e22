/*
 * Checks which swipes and taps the input system passes on to the rest of the game. Swipe and Tap
 * hand a command to InputSystem, Frame runs one update, and Requests then notes what arrived in
 * the frame data. Its records grow over the frames of a test, so a request passed on late or twice
 * would show up in them.
 */
#include <gtest/gtest.h>
#include <vector>

#include "board/engine/GameplaySystemRule.h"
#include "board/engine/InputSystem.h"
#include "board/engine/Keys.h"
#include "board/engine/Records.h"
#include "board/model/Tile.h"

namespace {

// Runs after the input system and records its requests.
struct Requests : GameplaySystem {
    explicit Requests(GameplayController& gameplayController) : GameplaySystem(gameplayController) {}
    void Update(float dt) override {
        for (const SwapRequestData& swap : GetFrameData<RequestedSwapsData>().data) swaps.push_back(swap.direction);
        taps += GetFrameData<UserRequestedTileStackActivationData>().targets.size();
    }
    std::vector<Direction> swaps;
    std::size_t taps = 0;
};

// Requests has to come after InputSystem, or it would look at the frame data before the input is
// written there.
constexpr GameplaySystemRule inputRules[] = {Rule<InputSystem>(), Rule<Requests>()};

class InputSystemTest : public testing::Test, LifeConsumer {
  protected:
    InputSystemTest() {
        squares.Set({0, 0}, memory.New<CellStack>(0, 0));
        controller.Setup(memory.New<GameBoard>(squares), *this, DifficultyLevel::Normal);
        tiles.AddComponent(memory.New<LockState>());
    }
    // The fixture is passed to Setup as the consumer of lives, but no test here depends on one
    // being spent.
    void ConsumeLife() override {}

    void Swipe(Direction direction) {
        controller.GetSystem<InputSystem>()->Apply(std::make_unique<SwapCommandInput>(tiles, direction));
    }
    void Tap(Ptr<TileStack> target) {
        controller.GetSystem<InputSystem>()->Apply(std::make_unique<ActivteCommandInput>(target));
    }
    Requests& Frame() {
        controller.Update(0);
        return *controller.GetSystem<Requests>();
    }

    // memory is declared first because tiles and controller are created from it, and members are
    // initialized in the order of their declaration.
    LevelMemory memory;
    CellStackBoard squares{1, 1};
    TileStack& tiles = memory.New<TileStack>();
    GameplayController& controller = memory.New<GameplayController>(memory, inputRules);
};

}  // namespace

TEST_F(InputSystemTest, ForwardsAllSwapsOfOneFrame) {
    Swipe(Direction::Up);
    Swipe(Direction::Left);
    EXPECT_EQ(Frame().swaps, (std::vector{Direction::Up, Direction::Left}));
    // The total stays at 2 after another frame, so the swaps were not sent again.
    EXPECT_EQ(Frame().swaps.size(), 2u);
}

TEST_F(InputSystemTest, DropsSwapsWhileInputIsLocked) {
    auto& input = *controller.SessionCenteredBlackBoard().GetComponent<InputControlData>();
    input.AddLockedBy<RiverKeyType>();
    Swipe(Direction::Up);
    Frame();
    input.RemoveLockedBy<RiverKeyType>();
    // The swipe made under the lock is dropped and not kept for later: nothing arrives once the
    // lock is gone.
    EXPECT_TRUE(Frame().swaps.empty());

    controller.SessionCenteredBlackBoard().GetComponent<StabilityControlData>()->shouldForceStablize = true;
    Swipe(Direction::Up);
    EXPECT_TRUE(Frame().swaps.empty());
}

TEST_F(InputSystemTest, IgnoresTapsOnEmptyOrLockedStacks) {
    Tap(nullptr);
    Tap(tiles);  // the stack has no tiles
    EXPECT_EQ(Frame().taps, 0u);
    tiles.Push(memory.New<Tile>());
    tiles.componentCache.lockState->LockBy<PhysicsKeyType>();
    Tap(tiles);
    EXPECT_EQ(Frame().taps, 0u);
    tiles.componentCache.lockState->Release();
    // The three earlier taps, on null, on an empty stack and on a locked one, leave no trace, so
    // the total is exactly 1.
    Tap(tiles);
    EXPECT_EQ(Frame().taps, 1u);
}
