/*
 * Turns destroyed explosives into energy for a meter, and each full unit of the meter into a
 * rainbow. Update sorts the frame's explosions into chains and keeps a factor for each explosive,
 * which is used up when that explosive is destroyed. The meter grows when the presentation handler
 * reports that the energy has arrived. Whole units lock the input and wait for a stable board,
 * then fly to random beads. Each landing puts the tile on the board, and the last one releases the
 * input.
 */
#include "board/engine/RainbowGenerationSystem.h"

#include <algorithm>

#include "board/engine/ActionUtilites.h"
#include "board/engine/CreationController.h"
#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/GoalTracker.h"
#include "board/engine/Keys.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/RandomCellStackChooser.h"
#include "board/engine/Records.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Markers.h"

namespace {

// Special pieces that set each other off in one frame. The root cause may also be a rainbow or a beach ball.
struct ExplosionGroup {
    Ptr<Tile> rootCause;
    std::vector<Ptr<Tile>> tiles;

    bool Has(Ptr<Tile> tile) const { return std::ranges::find(tiles, tile) != tiles.end(); }
};

// Puts each explosive into the group that holds its direct cause, or opens a group with that cause
// as its first member. If A goes off by itself and then sets off B, the result is one group of
// two. Groups are not joined later, so this relies on a cause being recorded before what it sets
// off.
std::vector<ExplosionGroup> DetermineGroups(const RecordList<ExplosionProcessingData>& explosions) {
    std::vector<ExplosionGroup> groups;
    for (const ExplosionProcessingData& explosion : explosions) {
        const Ptr<Tile> explosive = explosion.explosiveTile;
        const Ptr<Tile> cause = explosion.directCause ? explosion.directCause : explosive;
        auto group = std::ranges::find_if(groups, [cause](const ExplosionGroup& other) { return other.Has(cause); });
        // insert returns a valid iterator even if the vector has to move its elements.
        if (group == groups.end()) group = groups.insert(group, {cause, {cause}});
        if (!group->Has(explosive)) group->tiles.push_back(explosive);
    }
    return groups;
}

// One tile gives 1.0, two give 1.5, and three or more give 1.65. The count must be at least 1,
// which holds for groups because they start with their cause.
float ChainFactorFor(std::size_t tilesInChain) {
    constexpr float chainValueFactors[] = {1.0f, 1.5f, 1.65f};
    return chainValueFactors[std::min<std::size_t>(tilesInChain, 3) - 1];
}

}  // namespace

RainbowGenerationSystem::RainbowGenerationSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      explosionActivationData(GetFrameData<ExplosionActivationData>()),
      destroyedObjectsData(GetFrameData<DestroyedObjectsData>()),
      stabilityData(GetFrameData<StabilityData>()),
      inputControlData(GetSessionData<InputControlData>()),
      presentationHandler(gameplayController.GetPresentationHandler<RainbowGenerationPresentationHandler>()) {
    SleepUnlessWritten(explosionActivationData, destroyedObjectsData);
}

void RainbowGenerationSystem::Start() { levelStoppingSystem = gameplayController.GetSystem<LevelStoppingSystem>(); }

void RainbowGenerationSystem::SetExplosiveValue(const std::type_info& type, float value) {
    // Removing the older entry first keeps one value for each type, so the latest call wins.
    std::erase_if(explosiveValues, [&type](const ExplosiveValue& known) { return *known.type == type; });
    explosiveValues.push_back({&type, value});
}

std::vector<const Type*> RainbowGenerationSystem::GetBonusTilesTypes() const {
    std::vector<const Type*> types;
    for (const TileToCreate& bonusTile : bonusTiles) types.push_back(&bonusTile.tileType);
    return types;
}

void RainbowGenerationSystem::Update(float dt) {
    // Chains come before destroyed tiles, because an explosive can go off and leave the board in
    // the same frame, and its factor must be known by then.
    if (!explosionActivationData.processedExplosives.empty()) CountChains();
    for (Ptr<Tile> tile : destroyedObjectsData.tiles)
        if (const Ptr<ExplosiveTile> explosive = As<ExplosiveTile>(tile)) SendEnergyOf(*explosive);

    // The fraction stays in the meter: 2.3 earns two rainbows and leaves 0.3. The input is locked
    // from here on, even if the board is still moving.
    if (currentFillValue >= 1) {
        const int earned = static_cast<int>(currentFillValue);
        toCreateRainbows += earned;
        currentFillValue -= earned;
        inputControlData.AddLockedBy<RainbowGeerationKeyType>();
    }
    if (toCreateRainbows > 0 && stabilityData.wasStableLastChecked) {
        // Whoever reads the shared flag after this sees the board as unsettled until the flag is
        // set again.
        stabilityData.wasStableLastChecked = false;
        CreateRainbows();
    }
    SetBusy(toCreateRainbows > 0);
}

// The root cause counts as a member even if it is no explosive. A rainbow that sets off two
// explosives makes a combo of 3, and both explosives get the factor 1.65.
void RainbowGenerationSystem::CountChains() {
    for (const ExplosionGroup& group : DetermineGroups(explosionActivationData.processedExplosives)) {
        const int count = static_cast<int>(group.tiles.size());
        for (Ptr<Tile> tile : group.tiles)
            if (const Ptr<ExplosiveTile> explosive = As<ExplosiveTile>(tile)) {
                TakeChainFactorOf(*explosive);  // the new factor replaces an older one
                chainFactors.push_back({explosive.Get(), ChainFactorFor(group.tiles.size())});
            }
        presentationHandler->HandleCombo(*group.rootCause, count);
        onTileExplosion.Raise(count);
    }
}

// The exact runtime class is looked up, so a subclass needs a value of its own, and a type without
// one sends 0. A value of 0.2 in a chain of two sends 0.3. The energy is worked out now and
// captured by value, so the callback does not need the explosive any more.
void RainbowGenerationSystem::SendEnergyOf(ExplosiveTile& explosive) {
    const auto value = std::ranges::find_if(
        explosiveValues, [&explosive](const ExplosiveValue& known) { return *known.type == typeid(explosive); });
    const float energy = value == explosiveValues.end() ? 0 : value->value * TakeChainFactorOf(explosive);
    presentationHandler->HandleEnergyFlow(explosive, Delegate<>(*this, [this, energy] { FillMeter(energy); }));
}

// An explosive that was destroyed without going off counts as if it had gone off alone.
float RainbowGenerationSystem::TakeChainFactorOf(const ExplosiveTile& explosive) {
    const auto found = std::ranges::find(chainFactors, &explosive, &ChainFactor::tile);
    if (found == chainFactors.end()) return ChainFactorFor(1);
    const float factor = found->factor;
    // Factors are found by address, so a used one must go, or a later explosive at the same
    // address could take it over.
    chainFactors.erase(found);
    return factor;
}

// Runs when the view calls back, not in Update. Busy has to be set here because toCreateRainbows
// does not count the new rainbow before the next Update.
void RainbowGenerationSystem::FillMeter(float energy) {
    currentFillValue += energy;
    if (currentFillValue >= 1) SetBusy(true);
}

// Rainbows take the first squares and bonus tiles the rest, in turn. Two rainbows with two bonus
// types need 2 * (1 + 2) = 6 squares: two rainbows, then bonus 0, 1, 0, 1. If fewer squares
// qualify, bonus tiles are the first to be left out, and nothing is carried over.
void RainbowGenerationSystem::CreateRainbows() {
    const std::size_t rainbows = toCreateRainbows;
    const std::size_t count = rainbows * (1 + bonusTiles.size());
    const std::vector<Ptr<CellStack>> targets = gameplayController.Shared<RandomCellStackChooser>().Choose(
        static_cast<int>(count), [this](const CellStack& cellStack) { return CanReceiveRainbow(cellStack); });

    ActionUtilites::LockTileStacksBy<RainbowGeerationKeyType>(targets);
    // The targets are noted before any tile is sent, because OnPlaced removes them again.
    rainbowTargets.insert(rainbowTargets.end(), targets.begin(), targets.end());
    for (std::size_t i = 0; i < targets.size(); ++i) {
        if (i < rainbows) {
            Tile& rainbow = ServiceLocator::Find<TileFactory>().CreateRainbowTile();
            SendToBoard(TypeOf(rainbow), rainbow, *targets[i]);
        } else {
            const TileToCreate& bonusTile = bonusTiles[(i - rainbows) % bonusTiles.size()];
            SendToBoard(bonusTile.tileType, bonusTile.tileCreation(ServiceLocator::Find<TileFactory>()), *targets[i]);
        }
    }
    toCreateRainbows = 0;  // only now, so that the view shows the meter as full when the rainbows leave it
    // Needed if no square was found or the view has already called back for all tiles: until the
    // line above, the pending count kept the input locked.
    TryUnlockInput();
}

// Accepts a free stack with a bead on top that no goal asks for and no other new tile is flying
// to. The test for tiles comes first because the stack is dereferenced right after it.
bool RainbowGenerationSystem::CanReceiveRainbow(const CellStack& cellStack) const {
    if (!QueryUtilities::HasAnyTile(cellStack) || !QueryUtilities::IsFree(*cellStack.CurrentTileStack())) return false;
    const Ptr<ColoredBead> bead = As<ColoredBead>(QueryUtilities::TopTile(cellStack));
    return bead && !cellStack.HasAttachment<RainbowPreventer>() &&
           std::ranges::find(rainbowTargets, Ptr(&cellStack)) == rainbowTargets.end() &&
           std::ranges::none_of(levelStoppingSystem->AllGoals(),
                                [bead](const GoalTracker* goal) { return goal->goalType.Includes(*bead); });
}

void RainbowGenerationSystem::SendToBoard(const Type& tileType, Tile& tile, CellStack& target) {
    // Tile and target are captured by reference, so both must live until the view calls back.
    presentationHandler->MoveTo(tileType, target,
                                Delegate<>(*this, [this, &tile, &target] { OnPlaced(tile, target); }));
    // Raised for bonus tiles too, and without waiting for the landing.
    Events().Propagate(RainbowGeneratedEvent(), this);
}

// If the bead was destroyed in the meantime, a tile that the player needs may have fallen into its place. That tile
// stays, and the new one replaces another bead.
void RainbowGenerationSystem::OnPlaced(Tile& tile, CellStack& target) {
    std::erase(rainbowTargets, Ptr<const CellStack>(target));
    Ptr<CellStack> place = target;
    // An empty target is still used as it is. If another bead is needed and none qualifies, the
    // new tile is not placed, but the input can still be released.
    if (QueryUtilities::HasAnyTile(target) && !QueryUtilities::HasTileOnTop<ColoredBead>(target))
        place = gameplayController.Shared<RandomCellStackChooser>().ChooseOne(
            [this](const CellStack& cellStack) { return CanReceiveRainbow(cellStack); });
    if (place) gameplayController.Shared<CreationController>().ReplaceTileInBoard(tile, *place);
    TryUnlockInput();
}

// Both conditions matter: a new rainbow may be earned while earlier tiles are still in flight, and
// the lock must then stay.
void RainbowGenerationSystem::TryUnlockInput() {
    if (rainbowTargets.empty() && toCreateRainbows == 0) inputControlData.RemoveLockedBy<RainbowGeerationKeyType>();
}
