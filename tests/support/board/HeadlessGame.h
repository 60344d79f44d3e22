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

// What whole games need from the service registry.
struct GameServices {
    GameServices() {
        services.events.Clear();  // a lost level does not make the next one easier
        ServiceLocator::Register(rainbowBalance);
    }

    TestServices services;
    BoardFactories factories;
    RainbowFillValueBalanceManager rainbowBalance;
};

// A move that can be recorded and played again.
struct RecordedMove {
    IntVector2 square;
    Direction direction;  // None: a tap

    friend bool operator==(const RecordedMove&, const RecordedMove&) = default;
};

// A level with all rules, played without a screen. The same seed and moves give the same game. Play one game after
// another, never two at once: what the factories make belongs to the newest game.
class HeadlessGame : LifeConsumer, EventListener {
  public:
    explicit HeadlessGame(const BoardConfig& level, std::uint64_t seed = 0);

    // Switches off everything that saves time: no system sleeps, and every square is looked at in every frame. The game
    // must come out the same.
    void PlayThePlainWay();

    void Frame();
    // True when a player would see that it is their turn. A hint alone does not tell: hints also appear briefly between
    // two steps of a turn.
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
    std::optional<int> score;           // once the final show of a win is over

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
        throw std::invalid_argument("level " + level.name + " is refused");
}

inline void HeadlessGame::PlayThePlainWay() {
    isPlain = true;
    controller.SetLetsSystemsSleep(false);
    controller.GetSystem<PhysicsSystem>()->SetLooksEverywhere(true);
}

inline void HeadlessGame::Frame() {
    constexpr float dt = 1 / 60.0f;
    if (isPlain) {  // pretends that every square has changed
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
