#pragma once

#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <variant>

#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/InputSystem.h"
#include "board/engine/PhysicsSystem.h"
#include "board/engine/PossibleMoves.h"
#include "board/engine/RainbowFillValueBalanceManager.h"
#include "board/engine/Records.h"
#include "board/mechanics/GameplayInitializer.h"
#include "board/mechanics/LevelRules.h"
#include "board/model/config/BoardConfig.h"
#include "tests/support/TestServices.h"
#include "tests/support/board/BoardDrawing.h"
#include "tests/support/board/BoardFactories.h"
#include "tests/support/board/Ports.h"

// What whole games need of the service registry.
struct GameServices {
    GameServices() {
        services.events.Clear();  // a lost level does not make the next one easier
        ServiceLocator::Register(rainbowBalance);
    }

    TestServices services;
    BoardFactories factories;
    RainbowFillValueBalanceManager rainbowBalance;
};

// A move that can be written down.
struct RecordedMove {
    IntVector2 square;
    Direction direction;  // None for a tap

    friend bool operator==(const RecordedMove&, const RecordedMove&) = default;
};

// A level with the whole rule set, played without a screen. The same seed and moves give the same game. One is played
// after the other: what the factories make belongs to the newest.
class HeadlessGame : LifeConsumer, EventListener {
  public:
    explicit HeadlessGame(const BoardConfig& level, std::uint64_t seed = 0);

    // Without whatever saves time: no system sleeps, and everything is looked at in every frame. It comes out the same.
    void PlayThePlainWay();

    void Frame();
    // A player would see that it is their turn. Hints also flash up between two steps of a turn.
    bool IsWaitingForMove() const {
        return answers.IsEmpty() && memory.activity.lockedTileStacks == 0 && HintedMove() &&
               GetPort<TouchAnswers>().isTouchEnabled && !input.IsLocked();
    }
    std::optional<RecordedMove> HintedMove() const;
    PossibleMoves& Moves() { return controller.Shared<PossibleMoves>(); }
    void Play(RecordedMove move);

    std::string Drawing() const { return BoardDrawing::Write(controller.GetGameBoard()); }
    int FrameCount() const { return frameCount; }
    GameplayController& Controller() { return controller; }

    std::optional<LevelResult> result;  // once the level has ended
    std::optional<int> score;           // once a win was played out

  private:
    template <class Port>
    const Port& GetPort() const {
        return std::get<Port>(ports);
    }
    template <class Port>
    void AddPort(Port& port) {
        port.AnswerThrough(answers);
        controller.AddPresentationHandler(port);
    }
    void ConsumeLife() override {}
    void OnEvent(const GameEvent& event, Ptr<Living> sender) override;

    LevelMemory memory;
    AnswerQueue answers;
    GameplayController& controller;
    InputControlData& input;
    int frameCount = 0;
    bool isPlain = false;
    Ports ports;
};

inline HeadlessGame::HeadlessGame(const BoardConfig& level, std::uint64_t seed)
    : memory(seed),
      controller(memory.New<GameplayController>(memory, LevelRules())),
      input(*controller.SessionCenteredBlackBoard().GetComponent<InputControlData>()) {
    std::apply([this](auto&... all) { (AddPort(all), ...); }, ports);
    ServiceLocator::Find<EventManager>().Register(*this);
    if (!GameplayInitializer().Initialize(controller, level, *this))
        throw std::invalid_argument("The level " + level.name + " is refused");
}

inline void HeadlessGame::PlayThePlainWay() {
    isPlain = true;
    controller.SetLetsSystemsSleep(false);
    controller.GetSystem<PhysicsSystem>()->SetLooksEverywhere(true);
}

inline void HeadlessGame::Frame() {
    constexpr float dt = 1 / 60.0f;
    if (isPlain) {  // as if every square had changed
        ++memory.activity.revision;
        memory.activity.changes += memory.activity.changedSquares.size() + 1;
    }
    answers.StartUpdate(dt);
    controller.Update(dt);
    answers.EndUpdate();
    ++frameCount;
}

inline std::optional<RecordedMove> HeadlessGame::HintedMove() const {
    const std::optional<Hint>& shown = GetPort<HintingAnswers>().hint;
    if (!shown) return {};
    const auto swap = [](const CellStack& origin, const CellStack& destination) {
        return RecordedMove{origin.Position(), RelativeDirectionOf(origin.Position(), destination.Position())};
    };
    if (const auto* hint = std::get_if<ActivationHint>(&*shown))
        return RecordedMove{hint->target->Position(), Direction::None};
    if (const auto* hint = std::get_if<MoveHint>(&*shown)) return swap(*hint->origin, *hint->destination);
    if (const auto* hint = std::get_if<MatchHint>(&*shown)) return swap(*hint->origin, *hint->destination);
    return {};
}

inline void HeadlessGame::Play(RecordedMove move) {
    const Ptr<TileStack> tileStack = controller.GetGameBoard().GetCellStackBoard()[move.square]->CurrentTileStack();
    InputSystem& inputSystem = *controller.GetSystem<InputSystem>();
    if (move.direction == Direction::None)
        inputSystem.Apply(std::make_unique<ActivteCommandInput>(tileStack));
    else
        inputSystem.Apply(std::make_unique<SwapCommandInput>(tileStack, move.direction));
}

inline void HeadlessGame::OnEvent(const GameEvent& event, Ptr<Living>) {
    if (const auto ended = As<LevelEndedEvent>(event)) result = ended->result;
    if (const auto scored = As<LevelScoredEvent>(event)) score = scored->score;
}
