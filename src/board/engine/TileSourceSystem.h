#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/SpecialTileTacker.h"
#include "board/engine/TileSourceGenerationCondition.h"
#include "board/model/TileColor.h"
#include "kit/Ordered.h"
#include "kit/Type.h"

struct BoardActivity;
class CellStack;
struct DestroyedObjectsData;
class EventManager;
struct GeneratedTileStacksData;
class PhysicsSystem;
class TileFactory;
class TileSource;

// Refills the board: tile sources make beads, and special tiles within the limits of the level.
class TileSourceSystem : public GameplaySystem {
  public:
    explicit TileSourceSystem(GameplayController& gameplayController);

    // To be called before the level starts. Sources without a condition, and special ones without limits, never make
    // anything.
    void SetColorGenerationChance(TileColor tileColor, float totalChance);  // once for each colour
    void SetColorDirtinessChance(TileColor color, float chance);
    void SetSpecialTileLimits(std::span<const SpecialTileGenerationInfo> specialTypeLimits);
    // For sources of exactly this class. Throws if they already have a condition.
    template <class T>
    void AddGenerationCondition(const TileSourceGenerationCondition& condition) {
        AddGenerationCondition(TypeOf<T>(), condition);
    }
    void SetGasCylinderStartCountDonw(int startCountDown) { gasCylinderStartCountDown = startCountDown; }
    void SetEightBallStartCounter(int startCounter) { eightBallStartCounter = startCounter; }

    void Start() override;
    void Update(float dt) override;

    // Picks a random colour, with the chances that the level sets.
    TileColor ChooseAColor();
    // When a tile turns into another one, the new tile takes its place in the limits.
    void CountInPlaceOf(const Tile& gone, const Tile& successor) { specialTileTacker.CountInPlaceOf(gone, successor); }

  private:
    using MakeTile = Tile& (*)(TileSourceSystem&);
    struct Source {
        const TileSource* tileSource;
        const TileSourceGenerationCondition* condition;
        MakeTile makeTile;
        bool isSpecial;
    };
    struct SourceCell {
        CellStack* cellStack;
        std::vector<Source> sources;  // in the order in which they are served, beads last
    };

    void AddGenerationCondition(const Type& sourceType, const TileSourceGenerationCondition& condition);
    void ExtractSources();
    static MakeTile FindMakerOf(const Type& tileType);
    Tile& MakeBead();

    bool CanGenerate(const CellStack& cellStack) const;
    bool IsReady(const Source& source, const CellStack& cellStack) const;
    void Serve(const SourceCell& sourceCell);
    void Generate(const Source& source, CellStack& cellStack);

    EventManager& eventManager;
    TileFactory& tileFactory;
    const BoardActivity& activity;
    DestroyedObjectsData& destroyedObjectsData;
    GeneratedTileStacksData& generatedTileStacksData;
    Ptr<PhysicsSystem> physicsSystem;

    SpecialTileTacker specialTileTacker;
    std::vector<TileColor> colors;
    std::vector<float> colorsTotalChances;  // colorsTotalChances[i] belongs to colors[i]
    OrderedMap<TileColor, float> colorsDirtinessChances;
    OrderedMap<const Type*, const TileSourceGenerationCondition*> tileSourceGenerationConditions;
    int gasCylinderStartCountDown = 0;
    int eightBallStartCounter = 0;

    std::vector<SourceCell> sourceCells;
    std::vector<const SourceCell*> readyCells;  // in this frame
    bool dependsOnBoardAlone = true;
    std::uint32_t seenRevision;  // if it is unchanged and no source was ready, none is ready now
};
