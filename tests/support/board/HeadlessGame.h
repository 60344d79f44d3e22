#pragma once

#include <optional>
#include <string>
#include <variant>

#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/InputSystem.h"
#include "board/engine/PossibleMoves.h"
#include "board/engine/Records.h"
#include "board/mechanics/GameplayInitializer.h"
#include "board/mechanics/LevelRules.h"
#include "tests/support/board/BoardDrawing.h"
#include "tests/support/board/FallPorts.h"
#include "tests/support/board/HitPorts.h"
#include "tests/support/board/MovePorts.h"

// A level with the whole rule set, played without a screen. The same seed and moves give the same game.
class HeadlessGame : LifeConsumer, EventListener {
  public:
    explicit HeadlessGame(const BoardConfig& level, std::uint64_t seed = 0) : memory(seed) {
        AddPorts(swapping, hinting, shuffling, combos, destruction, gathering, touch);
        isRefused = !GameplayInitializer(controller, *this).Initialize(level);
        ServiceLocator::Find<EventManager>().Register(*this);
    }

    void Frame();
    // A player would see that it is their turn.
    bool IsWaitingForMove() const {
        return hinting.hint && !std::holds_alternative<EmptyHint>(*hinting.hint) && touch.isTouchEnabled &&
               !input.IsLocked();
    }
    void Play(const PossibleMove& move);

    std::optional<LevelResult> result;  // once the level has ended
    std::optional<int> score;           // once a win was played out

    LevelMemory memory;
    AnswerQueue answers;
    GameplayController& controller = memory.New<GameplayController>(memory, LevelRules());
};
