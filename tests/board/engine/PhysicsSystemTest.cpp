#include "board/engine/PhysicsSystem.h"
#include "tests/support/board/BoardStage.h"

TEST(PhysicsSystemTest, TilesFallAndSlideUntilTheyRest) {
    struct Case {
        std::string_view what;
        std::string_view before;
        std::string_view after;
    };
    const Case cases[] = {
        {"a column falls as one", "R G B .", ". R G B"},
        {"over holes that let tiles pass", "R ~ ~ .", ". # # R"},
        {"not into a hole", "R # .", "R # ."},
        {"not when the holes go on to the bottom", "R ~ ~", "R # #"},
        {"sideways where nothing comes from above, first to the left", "#R# .x. ...", "#.# .x. R.."},
        {"to the right when the left is taken", "#R# Gx. BPB", "#.# GxR BPB"},
        {"boxes stay", "x .", "x ."},
    };
    for (const Case& tried : cases) {
        BoardStage stage(tried.before);
        stage.Start<PhysicsSystem>();
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), tried.after) << tried.what;
    }
}
