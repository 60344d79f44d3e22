/*
 * Checks that lemonade is taken off the board once it lies on a sink. Destruction runs between the
 * lemonade and physics systems and adds up the tiles marked in each frame, so marking one twice
 * would raise the count.
 */
#include "board/engine/LemonadeSystem.h"
#include "board/engine/PhysicsSystem.h"
#include "tests/support/board/BoardStage.h"

namespace {

struct Destruction : GameplaySystem {
    explicit Destruction(GameplayController& gameplayController)
        : GameplaySystem(gameplayController), data(GetFrameData<DestructionData>()) {}
    void Update(float dt) override { count += static_cast<int>(data.tilesToDestroy.size()); }
    DestructionData& data;
    int count = 0;
};

}  // namespace

TEST(LemonadeSystemTest, LemonadeIsRemovedOnceItRestsOnASink) {
    BoardStage stage("lR .l");
    // The lemonade at 1,1 rests on a sink from the start; the one at 0,0 first has to fall a
    // square. The count thus goes from 1 to 2.
    for (int x = 0; x < 2; ++x) stage.At({x, 1}).Attach(stage.factories.attachments.CreateLemonadeSink());
    stage.Start<LemonadeSystem, Destruction, PhysicsSystem>();
    stage.Frame();
    EXPECT_EQ(stage.Get<Destruction>().count, 1) << "falling lemonade is not removed yet";
    stage.Frame(20);
    EXPECT_EQ(stage.Get<Destruction>().count, 2);
    EXPECT_TRUE(stage.At({0, 1}).CurrentTileStack()->IsDepleted());
}
