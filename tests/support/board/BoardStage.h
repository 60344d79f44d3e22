#pragma once

#include <gtest/gtest.h>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "board/engine/GameplayController.h"
#include "board/engine/GameplaySystemRule.h"
#include "board/engine/InputSystem.h"
#include "board/engine/Records.h"
#include "tests/support/TestServices.h"
#include "tests/support/board/AnswerQueue.h"
#include "tests/support/board/BoardDrawing.h"
#include "tests/support/board/BoardFactories.h"

// A drawn board without a screen, played by the systems that a test names. The view's answers come between frames.
//
//     BoardStage stage("RPBBR BBPRG PPRPB");
//     stage.Answer<SwappingAnswers>();
//     stage.Start<InputSystem, SwapExecutionSystem>();
//     stage.Swap({2, 1}, Direction::Down);
//     stage.RunUntilRest();
//     EXPECT_EQ(stage.Drawing(), "RPBBR BBRRG PPPPB");
class BoardStage : LifeConsumer {
  public:
    explicit BoardStage(std::string_view drawing, std::uint64_t seed = 0)
        : memory(seed), board(BoardDrawing::Read(drawing)) {}

    // Before the start: add what a drawing cannot show, and the stand-ins for the view.
    CellStack& At(IntVector2 position) { return *board.GetCellStackBoard()[position]; }
    void Put(IntVector2 position, Tile& tile) { BoardDrawing::PutTile(At(position), tile); }  // on top
    void AddSources();  // sources of beads in the top row
    template <class... Ports>
    void Answer() {
        (AddPort(memory.New<Ports>()), ...);
    }

    // Set makes the systems, which run in this order. Start begins the level, and also makes the systems if they are
    // given here.
    template <class... Systems>
    void Set() {
        Set({Rule<Systems>()...});
    }
    void Set(std::vector<GameplaySystemRule> systems);
    template <class... Systems>
    void Start() {
        if constexpr (sizeof...(Systems) > 0) Set<Systems...>();
        controller->Start();
    }

    GameplayController& Controller() { return *controller; }
    template <class System>
    System& Get() {
        return *controller->GetSystem<System>();
    }
    template <class Record>
    Record& Data();

    // The player's moves. They need an InputSystem.
    void Swap(IntVector2 position, Direction direction) {
        Get<InputSystem>().Apply(std::make_unique<SwapCommandInput>(At(position).CurrentTileStack(), direction));
    }
    void Tap(IntVector2 position) {
        Get<InputSystem>().Apply(std::make_unique<ActivteCommandInput>(At(position).CurrentTileStack()));
    }

    void Frame(int count = 1);
    // Runs until nothing changes, no answer is due and nothing is locked. Fails the test if that never happens.
    void RunUntilRest();

    std::string Drawing() const { return BoardDrawing::Write(board); }

    TestServices services;
    BoardFactories factories;
    LevelMemory memory;
    AnswerQueue answers;
    GameBoard& board;
    int consumedLives = 0;

  private:
    template <class Port>
    void AddPort(Port& port) {
        port.AnswerThrough(answers);
        ports.push_back(&port);
    }
    void ConsumeLife() override { ++consumedLives; }

    std::vector<PresentationHandler*> ports;
    std::vector<GameplaySystemRule> rules;
    Ptr<GameplayController> controller;
};

template <class Record>
Record& BoardStage::Data() {
    if (const Ptr<Record> found = controller->FrameCenteredBlackBoard().GetComponent<Record>()) return *found;
    return *controller->SessionCenteredBlackBoard().GetComponent<Record>();
}

inline void BoardStage::AddSources() {
    for (int x = 0; x < board.GetCellStackBoard().Width(); ++x)
        At({x, 0}).Attach(factories.attachments.CreateColoredBeadTileSource());
}

inline void BoardStage::Set(std::vector<GameplaySystemRule> systems) {
    rules = std::move(systems);
    controller = memory.New<GameplayController>(memory, rules);
    for (PresentationHandler* port : ports) controller->AddPresentationHandler(*port);
    controller->Setup(board, *this, DifficultyLevel::Normal);
}

inline void BoardStage::Frame(int count) {
    constexpr float dt = 1 / 60.0f;
    for (int i = 0; i < count; ++i) {
        answers.StartUpdate(dt);
        controller->Update(dt);
        answers.EndUpdate();
    }
}

inline void BoardStage::RunUntilRest() {
    constexpr int quietFrames = 5;
    const BoardActivity& activity = board.Activity();
    const InputControlData& input = Data<InputControlData>();
    for (int frame = 0, quiet = 0; frame < 10'000; ++frame) {
        const std::uint32_t revision = activity.revision;
        Frame();
        const bool isQuiet = revision == activity.revision && answers.IsEmpty() && !input.IsLocked() &&
                             activity.lockedCellStacks == 0 && activity.lockedTileStacks == 0;
        quiet = isQuiet ? quiet + 1 : 0;
        if (quiet == quietFrames) return;
    }
    ADD_FAILURE() << "board does not come to rest: " << Drawing();
}
