/*
 * Tests the board stage that the other board tests rely on: when its simulated view answers a
 * system, and whether a drawing survives being read and written. A small system asks the view in
 * its first update and notes the frame in which each answer comes.
 */
#include "tests/support/board/BoardStage.h"

namespace {

struct AskingPort : PresentationHandler {
    virtual void Show(Delegate<> onCompleted) = 0;
    virtual void Count(Delegate<int> onCounted) = 0;
};
struct AskingAnswers : Answering<AskingPort> {
    void Show(Delegate<> onCompleted) override { Answer(onCompleted); }
    void Count(Delegate<int> onCounted) override { AnswerAfter(0.1f, onCounted, 7); }
};

// Asks the view once, and records before which frame its answers came.
struct Asking : GameplaySystem {
    // The port is dereferenced here, so the answers have to be registered before the stage starts
    // this system.
    explicit Asking(GameplayController& gameplayController)
        : GameplaySystem(gameplayController), port(*gameplayController.GetPresentationHandler<AskingPort>()) {}
    void Update(float dt) override {
        if (frame++ > 0) return;
        port.Show(Delegate<>(*this, [this] { shownBefore = frame; }));
        // Packs frame and answer into one number: 77 is the answer 7 arriving when the frame count
        // is 7.
        port.Count(Delegate<int>(*this, [this](int count) { countedBefore = frame * 10 + count; }));
    }
    AskingPort& port;
    int frame = 0;
    int shownBefore = 0;
    int countedBefore = 0;
};

}  // namespace

TEST(BoardStageTest, AnswersArriveAfterOneMoreFullUpdate) {
    BoardStage stage("RG");
    stage.Answer<AskingAnswers>();
    stage.Start<Asking>();
    stage.RunUntilRest();
    // The question is asked when the count is 1, so 2 means that one more update ran before the
    // answer.
    EXPECT_EQ(stage.Get<Asking>().shownBefore, 2);
    EXPECT_EQ(stage.Get<Asking>().countedBefore, 77);
}

TEST(BoardStageTest, WritesTheDrawingThatItRead) {
    const std::string drawing = "RGBYPK rbdt*. xcio#n";
    BoardStage stage(drawing);
    EXPECT_EQ(stage.Drawing(), drawing);
    stage.Put({5, 1}, BoardDrawing::MakeTile('R'));
    stage.Put({0, 0}, BoardDrawing::MakeTile('c'));
    EXPECT_EQ(stage.Drawing(), "cGBYPK rbdt*R xcio#n");
}
