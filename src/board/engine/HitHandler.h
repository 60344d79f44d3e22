#pragma once

#include <concepts>
#include <vector>

#include "board/engine/GameplayController.h"

class HitGenerationSystem;

// Turns the contents of one record into hits. It runs in each frame in which that record was written.
class MechanicHitGenerator {
  public:
    explicit MechanicHitGenerator(const BlackBoardData& source) : source(source) {}
    virtual ~MechanicHitGenerator() = default;

    virtual void GenerateHits(HitGenerationSystem& hits) = 0;

    const BlackBoardData& source;
};

// All hit handlers look like this:
//
//     struct PadlockDirectHitHandler : HitHandler<PadlockHitData> {
//         using HitHandler::HitHandler;
//         void GenerateHits(HitGenerationSystem& hits) override {
//             hits.BeginHitGroup();
//             for (Ptr<Padlock> padlock : data.padlocks)
//                 hits.TryGenerateTileStackHit(*padlock->Parent(), PadlockHitCause, HitType::Direct);
//         }
//     };
//
// A mechanic adds its own in the constructor of its system:
//
//     gameplayController.Shared<MechanicHitHandlers>().Add<PadlockDirectHitHandler>();
template <std::derived_from<BlackBoardData> Record>
class HitHandler : public MechanicHitGenerator {
  public:
    explicit HitHandler(GameplayController& gameplayController)
        : HitHandler(*gameplayController.FrameCenteredBlackBoard().GetComponent<Record>()) {}

  protected:
    Record& data;

  private:
    explicit HitHandler(Record& data) : MechanicHitGenerator(data), data(data) {}
};

// The handlers that mechanics add to a system of the engine, in the order in which the mechanics' systems are created.
template <class Handler>
class MechanicHandlers {
  public:
    explicit MechanicHandlers(GameplayController& gameplayController) : gameplayController(gameplayController) {}

    template <std::derived_from<Handler> T>
    void Add() {
        handlers.push_back(&gameplayController.Memory().New<T>(gameplayController));
    }

    auto begin() const { return handlers.begin(); }
    auto end() const { return handlers.end(); }

  private:
    GameplayController& gameplayController;
    std::vector<Handler*> handlers;
};

using MechanicHitHandlers = MechanicHandlers<MechanicHitGenerator>;
