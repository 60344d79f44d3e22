#pragma once

#include <initializer_list>

#include "board/engine/HitApplyingSystem.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/MatchDetectionSystem.h"
#include "board/engine/StabilizationDetectionSystem.h"
#include "board/model/CompositeTile.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/HitPorts.h"

// A drawn board with one mechanic on it, hit and matched as in a level. VaseSystemTest shows its use.
struct MechanicStage : BoardStage {
    explicit MechanicStage(std::string_view drawing, std::uint64_t seed = 0) : BoardStage(drawing, seed) {
        Answer<TileHitAnswers, CellHitAnswers, AttachmentHitAnswers, DestructionAnswers>();
    }

    // On top of its square, and with its slaves on the others when it covers several.
    template <class T>
    T& Put(IntVector2 position, Tile& tile) {
        BoardStage::Put(position, tile);
        if (const Ptr<CompositeTile> large = As<CompositeTile>(tile))
            for (int y = 0; y < large->GetSize().Height(); ++y)
                for (int x = 0; x < large->GetSize().Witdth(); ++x)
                    if (x != 0 || y != 0)
                        BoardStage::Put(position + IntVector2{x, y}, factories.tiles.CreateSlaveTile(*large));
        return *As<T>(tile);
    }

    // The systems of the mechanic, which run between the hits and the destruction.
    template <class... Systems>
    void Start() {
        BoardStage::Start<StabilizationDetectionSystem, MatchDetectionSystem, HitGenerationSystem, HitApplyingSystem,
                          Systems..., DestructionSystem>();
    }

    // The stand-in for a port, to ask what the view was told.
    template <class Answers>
    Answers& Port() {
        return *Controller().GetPresentationHandler<Answers>();
    }

    // One frame in which what is on top of these squares is hit directly, once for each time that a square is named.
    void Hit(std::initializer_list<IntVector2> positions) {
        for (IntVector2 position : positions)
            if (At(position).HasTileStack())
                Data<GeneratedHitsData>().tileStacksHitData.push_back(
                    {At(position).CurrentTileStack(), GeneralHitCause, HitType::Direct});
        Frame();
    }
    // One frame in which a move of the player is counted.
    void CountMove() {
        Data<UserMovementData>().moves = 1;
        Frame();
    }
};
