#pragma once

#include <initializer_list>

#include "board/engine/HitApplyingSystem.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/MatchDetectionSystem.h"
#include "board/engine/StabilizationDetectionSystem.h"
#include "board/model/CompositeTile.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/HitPorts.h"

// A drawn board with one mechanic, on which tiles are hit and matched as in a level. VaseSystemTest shows how to use
// it.
struct MechanicStage : BoardStage {
    explicit MechanicStage(std::string_view drawing, std::uint64_t seed = 0) : BoardStage(drawing, seed) {
        Answer<TileHitAnswers, CellHitAnswers, AttachmentHitAnswers, DestructionAnswers>();
    }

    // Puts the tile on top of its square. A tile that covers several squares gets its slave tiles on the others.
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

    // Starts with the mechanic's systems, which run between the hits and the destruction.
    template <class... Systems>
    void Start() {
        BoardStage::Start<StabilizationDetectionSystem, MatchDetectionSystem, HitGenerationSystem, HitApplyingSystem,
                          Systems..., DestructionSystem>();
    }

    // The stand-in for a port, which knows what the view was told.
    template <class Answers>
    Answers& Port() {
        return *Controller().GetPresentationHandler<Answers>();
    }

    // Runs one frame in which the topmost tiles of these squares are hit directly. A square that is named twice is hit
    // twice.
    void Hit(std::initializer_list<IntVector2> positions) {
        for (IntVector2 position : positions)
            if (At(position).HasTileStack())
                Data<GeneratedHitsData>().tileStacksHitData.push_back(
                    {At(position).CurrentTileStack(), GeneralHitCause, HitType::Direct});
        Frame();
    }
    // Runs one frame in which a move of the player is counted.
    void CountMove() {
        Data<UserMovementData>().moves = 1;
        Frame();
    }
};
