/*
 * When a hit leaves a duck ready for generation, queues a volley for it and asks
 * DuckGenerationSystem for a replacement. The steps of the volley then lock the duck's cell, let
 * the view throw the carried items, put a real tile into the target at each landing, and finally
 * hand the duck over for destruction. A table maps the type of each item that can be dropped to
 * the factory call that makes it.
 */
#include "board/mechanics/DuckDestructionSystem.h"

#include <fmt/format.h>

#include "board/model/CoreGameplayLogTag.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Honey.h"
#include "board/model/kinds/JamJar.h"
#include "board/model/kinds/Rainbow.h"
#include "foundation/base/DebugPro.h"

namespace {

// Pairs an item type with the call that makes its tile. Only the rocket box and the cat bead use
// the colour; the other makers ignore it, so that all of them fit the same function pointer.
struct DuckItemMaker {
    const Type& type;
    Tile& (*make)(TileFactory& factory, TileColor color);
};

// Everything that a duck can carry.
const DuckItemMaker* FindMakerOf(const Type& type) {
    // The table is static, so a pointer to one of its entries stays valid after the call. A new
    // kind of item needs an entry here, or Land will log an error instead of placing it.
    static const DuckItemMaker makers[] = {
        {TypeOf<RocketBox>(), [](TileFactory& f, TileColor color) -> Tile& { return f.CreateRocketBoxTile(color); }},
        {TypeOf<CatColoredBead>(),
         [](TileFactory& f, TileColor color) -> Tile& { return f.CreateCatColoredBead(color); }},
        {TypeOf<Rocket>(), [](TileFactory& f, TileColor) -> Tile& { return f.CreateRocketTile(); }},
        {TypeOf<Nut>(), [](TileFactory& f, TileColor) -> Tile& { return f.CreateNutTile(1); }},
        {TypeOf<Bomb>(), [](TileFactory& f, TileColor) -> Tile& { return f.CreateBombTile(); }},
        {TypeOf<Dynamite>(), [](TileFactory& f, TileColor) -> Tile& { return f.CreateDynamiteTile(); }},
        {TypeOf<TNTBarrel>(), [](TileFactory& f, TileColor) -> Tile& { return f.CreateTNTBarrelTile(); }},
        {TypeOf<Rainbow>(), [](TileFactory& f, TileColor) -> Tile& { return f.CreateRainbowTile(); }},
        {TypeOf<HoneyJar>(), [](TileFactory& f, TileColor) -> Tile& { return f.CreateHoneyJarTile(); }},
        {TypeOf<JamJar>(), [](TileFactory& f, TileColor) -> Tile& { return f.CreateJamJarTile(); }},
        {TypeOf<Coconut>(), [](TileFactory& f, TileColor) -> Tile& { return f.CreateCoconutTile(1); }},
    };
    for (const DuckItemMaker& maker : makers)
        if (maker.type == type) return &maker;
    return nullptr;
}

}  // namespace

DuckDestructionSystem::DuckDestructionSystem(GameplayController& gameplayController)
    : VolleySystem(gameplayController, PlayerWaits::ForTheEnd),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      creationController(gameplayController.Shared<CreationController>()),
      presentationHandler(gameplayController.GetPresentationHandler<DuckDestructionPresentationHandler>()) {}

// These systems are looked up here and not in the constructor, so Start has to run before the
// first Update.
void DuckDestructionSystem::Start() {
    destructionSystem = gameplayController.GetSystem<DestructionSystem>();
    duckGenerationSystem = gameplayController.GetSystem<DuckGenerationSystem>();
}

void DuckDestructionSystem::Update(float dt) {
    int count = 0;
    ForEachHitTile<Duck>(appliedHitsData, [&](Duck& duck) {
        // A duck that is already in a volley is skipped, because a further hit would queue it and
        // count its replacement a second time.
        if (!duck.ShouldGetReadyForGeneration() || duck.IsDestroyed() || IsInVolley(duck)) return;
        QueueVolley(duck);
        ++count;
    });
    // Replacements are asked for when the volley is queued, not when the duck is gone. Two ducks
    // worn out in the same frame give one call with 2.
    if (count > 0) duckGenerationSystem->ReplaceDestroyed(count);
    // Comes after the queueing, so that the volleys queued above are already known to this update.
    UpdateVolleys();
}

void DuckDestructionSystem::OnVolleyStarted(Duck& duck) {
    // The first parent is the duck's tile stack and the second is the cell stack around it, so the
    // lock covers the whole cell.
    ActionUtilites::FullyLock<DuckDestructionKeyType>(*duck.Parent()->Parent());
    presentationHandler->StartRemoving(duck);
}

void DuckDestructionSystem::Throw(Duck& duck, const Targets& targets, Delegate<int> onTargetReached,
                                  Delegate<> onCompleted) {
    presentationHandler->PlaceGeneratedTilesIn(duck, *duck.Parent()->Parent(), targets, onTargetReached, onCompleted);
}

// The index points into the duck's child items, whose number PiecesOf reports. The new tile
// replaces what is in the target; an item without a maker leaves the target as it was.
void DuckDestructionSystem::Land(Duck& duck, int index, CellStack& target) {
    const DuckItem& item = duck.GetChildItemAtIndex(index);
    if (const DuckItemMaker* maker = FindMakerOf(*item.Item))
        creationController.ReplaceTileInBoard(maker->make(tileFactory, item.Color), target);
    else
        DebugPro::LogError<CoreGameplayLogTag>(
            fmt::format("Tile {} is not supported by {} yet", item.Item->FullName(), "DuckDestructionSystem"));
}

// The destruction system has already had its turn in this frame, so the duck is destroyed in the next one.
void DuckDestructionSystem::OnVolleyEnded(Duck& duck) {
    // The mark is set now although the destruction waits for a frame. Update passes over destroyed
    // ducks, so a hit in between cannot queue another volley.
    duck.MarkAsDestroyed();
    destructionSystem->DestroyOnNextUpdate(duck);
}
