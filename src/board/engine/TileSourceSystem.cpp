/*
 * Turns the tile sources attached to squares into new tile stacks. Start collects the usable
 * sources once, so conditions and limits must be set before it runs. Update then counts the
 * removed tiles, lists the squares where a source is ready, shuffles them and serves them one by
 * one. The tacker's counts change while squares are served, so Serve checks readiness again for
 * each source. Generate puts the new stack on its square and makes it known through the frame data
 * and an event.
 */
#include "board/engine/TileSourceSystem.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/PhysicsSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/model/CoreGameplayLogTag.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Countdowns.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Growths.h"
#include "board/model/kinds/JamJar.h"
#include "board/model/kinds/TileSources.h"
#include "foundation/base/DebugPro.h"
#include "foundation/base/MathExtra.h"

// seenRevision starts one off the current revision, so that the first Update does not take the
// board for unchanged.
TileSourceSystem::TileSourceSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      eventManager(Events()),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      activity(gameplayController.GetGameBoard().Activity()),
      destroyedObjectsData(GetFrameData<DestroyedObjectsData>()),
      generatedTileStacksData(GetFrameData<GeneratedTileStacksData>()),
      specialTileTacker(gameplayController.GetRandom()),
      seenRevision(activity.revision - 1) {}

// Both lists must grow together, since ChooseAColor draws an index from the chances and reads the
// colour at that index.
void TileSourceSystem::SetColorGenerationChance(TileColor tileColor, float totalChance) {
    colors.push_back(tileColor);
    colorsTotalChances.push_back(totalChance);
}

void TileSourceSystem::SetColorDirtinessChance(TileColor color, float chance) {
    colorsDirtinessChances[color] = chance;
}

void TileSourceSystem::SetSpecialTileLimits(std::span<const SpecialTileGenerationInfo> specialTypeLimits) {
    specialTileTacker.Setup(specialTypeLimits, gameplayController.GetGameBoard());
}

void TileSourceSystem::AddGenerationCondition(const Type& sourceType, const TileSourceGenerationCondition& condition) {
    // try_emplace leaves an existing entry as it is, so the first condition is still in force
    // after the exception.
    if (!tileSourceGenerationConditions.try_emplace(&sourceType, &condition).second)
        throw std::invalid_argument(fmt::format("{} has a generation condition already", sourceType.FullName()));
}

void TileSourceSystem::Start() {
    physicsSystem = gameplayController.GetSystem<PhysicsSystem>();
    ExtractSources();
}

void TileSourceSystem::ExtractSources() {
    std::vector<const Type*> reportedTypes;
    // A type is reported once, for its first problem, however many squares have such a source.
    const auto report = [&](const Type& type, std::string_view problem) {
        if (std::ranges::find(reportedTypes, &type) != reportedTypes.end()) return;
        reportedTypes.push_back(&type);
        DebugPro::LogError<CoreGameplayLogTag>(fmt::format(fmt::runtime(problem), type.FullName()));
    };
    for (CellStack& cellStack : gameplayController.GetGameBoard().leftToRightTopDownCellStackArray) {
        SourceCell sourceCell{&cellStack, {}};
        // Bead sources are gathered apart from the special ones, so that they can go to the end
        // whatever the order of the attachments.
        std::vector<Source> beadSources;
        std::vector<Ptr<TileSource>> tileSources;
        cellStack.GetAttachments<TileSource>(tileSources);
        for (Ptr<TileSource> tileSource : tileSources) {
            const Type& sourceType = TypeOf(*tileSource);
            const Type& tileType = tileSource->TileType();
            const bool isSpecial = tileType != TypeOf<ColoredBead>();
            const auto condition = tileSourceGenerationConditions.find(&sourceType);
            const MakeTile makeTile = FindMakerOf(tileType);
            if (!makeTile)
                report(tileType, "Can not create a tile of type {}");
            else if (condition == tileSourceGenerationConditions.end())
                report(sourceType, "Tile sources of type {} have no generation condition, so they make nothing");
            else if (isSpecial && !specialTileTacker.IsTracked(tileType))
                report(tileType,
                       "The level's tileGenerationLimits have no entry for {}, so its tile sources make none");
            else
                (isSpecial ? sourceCell.sources : beadSources)
                    .push_back({tileSource.Get(), condition->second, makeTile, isSpecial});
        }
        // Of several usable bead sources on a square only the last is kept. It is served after the
        // special ones, and so fills the square when they make nothing.
        if (!beadSources.empty()) sourceCell.sources.push_back(beadSources.back());
        // A single condition that looks beyond the board is enough to make Update check the
        // squares in every frame.
        for (const Source& source : sourceCell.sources) dependsOnBoardAlone &= source.condition->DependsOnBoardAlone();
        if (!sourceCell.sources.empty()) sourceCells.push_back(std::move(sourceCell));
    }
    // readyCells will hold pointers into sourceCells, so sourceCells must not change after this
    // point.
    readyCells.reserve(sourceCells.size());
    SetBusy(!sourceCells.empty());
}

// Returns null for a type that is not in the table; ExtractSources reports it and leaves the
// source out. A new kind of generated tile needs an entry here.
TileSourceSystem::MakeTile TileSourceSystem::FindMakerOf(const Type& tileType) {
    using System = TileSourceSystem;
    struct Maker {
        const Type& tileType;
        MakeTile makeTile;
    };
    static const Maker makers[] = {
        {TypeOf<ColoredBead>(), [](System& s) -> Tile& { return s.MakeBead(); }},
        {TypeOf<Nut>(), [](System& s) -> Tile& { return s.tileFactory.CreateNutTile(1); }},
        {TypeOf<Lemonade>(), [](System& s) -> Tile& { return s.tileFactory.CreateLemonadeTile(); }},
        {TypeOf<Butterfly>(), [](System& s) -> Tile& { return s.tileFactory.CreateButterflyTile(s.ChooseAColor()); }},
        {TypeOf<RocketBox>(), [](System& s) -> Tile& { return s.tileFactory.CreateRocketBoxTile(s.ChooseAColor()); }},
        {TypeOf<GasCylinder>(),
         [](System& s) -> Tile& {
             return s.tileFactory.CreateGasCylinder(s.ChooseAColor(), s.gasCylinderStartCountDown);
         }},
        {TypeOf<JamJar>(), [](System& s) -> Tile& { return s.tileFactory.CreateJamJarTile(); }},
        {TypeOf<CatColoredBead>(),
         [](System& s) -> Tile& { return s.tileFactory.CreateCatColoredBead(s.ChooseAColor()); }},
        {TypeOf<Rocket>(), [](System& s) -> Tile& { return s.tileFactory.CreateRocketTile(); }},
        {TypeOf<Bomb>(), [](System& s) -> Tile& { return s.tileFactory.CreateBombTile(); }},
        {TypeOf<Dynamite>(), [](System& s) -> Tile& { return s.tileFactory.CreateDynamiteTile(); }},
        {TypeOf<TNTBarrel>(), [](System& s) -> Tile& { return s.tileFactory.CreateTNTBarrelTile(); }},
        {TypeOf<EightBall>(),
         [](System& s) -> Tile& { return s.tileFactory.CreateEightBall(s.ChooseAColor(), s.eightBallStartCounter); }},
        {TypeOf<Coconut>(), [](System& s) -> Tile& { return s.tileFactory.CreateCoconutTile(1); }},
    };
    // Types are compared by address, so a class derived from a listed one needs its own entry.
    const auto maker = std::ranges::find(makers, &tileType, [](const Maker& entry) { return &entry.tileType; });
    return maker == std::end(makers) ? nullptr : maker->makeTile;
}

Tile& TileSourceSystem::MakeBead() {
    const TileColor color = ChooseAColor();
    const auto dirtiness = colorsDirtinessChances.find(color);
    // A colour without a set chance gives a clean bead and uses no random draw. Setting a chance,
    // even 0, therefore alters the random numbers that follow.
    if (dirtiness == colorsDirtinessChances.end()) return tileFactory.CreateCleanColoredBeadTile(color);
    const bool isDirty = gameplayController.GetRandom().Unit() <= dirtiness->second;
    return tileFactory.CreateColoredBeadTile(color, isDirty ? DirtinessState::Dirty : DirtinessState::Clean);
}

TileColor TileSourceSystem::ChooseAColor() {
    // If no colours have been set, at() throws instead of reading past the end.
    return colors.at(MathExtra::WeightedRandomIndex(colorsTotalChances, gameplayController.GetRandom()));
}

void TileSourceSystem::Update(float dt) {
    // This has to come before the early return, or tiles destroyed in a skipped frame would still
    // count towards the limits.
    specialTileTacker.UpdateRemovals(destroyedObjectsData);
    // readyCells still holds the result of the last full pass. While it is not empty, the pass is
    // repeated even on an unchanged board, because serving a special source may only have advanced
    // its turns without making a tile.
    if (dependsOnBoardAlone && readyCells.empty() && activity.revision == seenRevision) return;
    // Noted before serving, so that a change of revision caused by the new stacks leads to another
    // pass in the next frame.
    seenRevision = activity.revision;

    readyCells.clear();
    for (const SourceCell& sourceCell : sourceCells) {
        const CellStack& cellStack = *sourceCell.cellStack;
        const auto isReady = [&](const Source& source) { return IsReady(source, cellStack); };
        if (std::ranges::any_of(sourceCell.sources, isReady) && CanGenerate(cellStack))
            readyCells.push_back(&sourceCell);
    }
    // Several sources may wait for the last tile that a limit allows, so chance decides.
    MathExtra::Shuffle(readyCells, gameplayController.GetRandom());
    for (const SourceCell* sourceCell : readyCells) Serve(*sourceCell);
}

// Beads have no limit, so only special sources ask the tacker.
bool TileSourceSystem::IsReady(const Source& source, const CellStack& cellStack) const {
    return source.condition->IsSatisfied(cellStack, gameplayController) &&
           (!source.isSpecial || specialTileTacker.DoesTileTypeNeedsGeneration(source.tileSource->TileType()));
}

// A free square qualifies if its top cell can contain a tile. A hedge on top is the exception:
// there it is enough that the physics system lets the stack fall through.
bool TileSourceSystem::CanGenerate(const CellStack& cellStack) const {
    if (!QueryUtilities::IsFree(cellStack)) return false;
    return cellStack.Top().CanContainTile() || (QueryUtilities::HasCellOnTop<HedgeCell>(cellStack) &&
                                                physicsSystem->CalculateCanTileStackFallThrough(cellStack));
}

void TileSourceSystem::Serve(const SourceCell& sourceCell) {
    CellStack& cellStack = *sourceCell.cellStack;
    // Squares served earlier in this pass may have changed the situation since the list was made.
    if (!CanGenerate(cellStack)) return;
    // The loop does not stop after a tile is made. Under the emptiness condition the new stack
    // keeps the later sources from being ready; a condition that accepts occupied squares would
    // let a later source replace that stack.
    for (const Source& source : sourceCell.sources) {
        if (!IsReady(source, cellStack)) continue;
        const Type& tileType = source.tileSource->TileType();
        if (!source.isSpecial || specialTileTacker.CanTileTypeBeGenrated(tileType)) {
            Generate(source, cellStack);
        } else {
            // The tile is wanted, but its turn has not come. Only its turns advance here, and the
            // loop goes on, so a bead source can still fill the square in this frame.
            specialTileTacker.TryStartGenerationTurnFor(tileType);
            specialTileTacker.AdvanceTurnsFor(tileType);
        }
    }
}

void TileSourceSystem::Generate(const Source& source, CellStack& cellStack) {
    TileStack& tileStack = tileFactory.CreateTileStack();
    Tile& tile = source.makeTile(*this);
    tileStack.Push(tile);
    // Reached only under a condition that accepts occupied squares. The old tiles are counted out
    // before Destroy, while their stack can still be read.
    if (const Ptr<TileStack> replaced = cellStack.CurrentTileStack()) {
        for (const Tile& replacedTile : replaced->Stack()) specialTileTacker.CountRemoved(replacedTile);
        replaced->Destroy();
    }
    cellStack.SetCurrnetTileStack(tileStack);
    // The stack already belongs to the square but may be drawn elsewhere at first: with an offset
    // of 1, a stack for the square at (3, 5) starts at (3, 6).
    tileStack.SetPosition(cellStack.Position() + IntVector2{0, source.tileSource->GenerationYOffset()});
    specialTileTacker.TryIncrementTileAmount(tile);
    // Published last, so that whoever reacts finds the stack on its square and the tile counted.
    generatedTileStacksData.tileStacks.push_back(tileStack);
    eventManager.Propagate(TileStackGeneratedEvent(tileStack), this);
}
