/*
 * Adds the season's bonus pieces to the rainbow system of the current level, and swaps the level's
 * rainbow meter for the season's own. In a level that starts with the ticket, two events drive
 * this: the pieces are added once the gameplay is initialized, and the meter is replaced once the
 * presentation is. PermitBonusExplosiveTiles does both at once for a level that is already
 * running. All of these go through LevelWithBonus, so nothing changes without the ticket.
 */
#include "liveops/events/seasonpass/SeasonPassGameplayHandler.h"

#include <fmt/format.h>

#include "board/engine/RainbowGenerationSystem.h"
#include "board/mechanics/GameplayInitializer.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Explosives.h"
#include "board/view/hud/RainbowPresentationHandler.h"
#include "board/view/screen/GameplayState.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "liveops/events/common/OrdinaryLevel.h"
#include "liveops/events/seasonpass/SeasonPassLiveopsLogTag.h"
#include "shell/framework/GameManager.h"

namespace SeasonPass {

namespace {

const Named<SeasonPassLiveopsLogTag, LogTag> namedTag("Zoror3.LiveOps.SeasonPass.SeasonPassLiveopsLogTag");

using TileToCreate = RainbowGenerationSystem::TileToCreate;

// The factory method is a template argument, so the lambda captures nothing and needs only the
// factory it is given.
template <class Kind, Tile& (TileFactory::*Create)()>
TileToCreate MakeTileToCreate() {
    return {TypeOf<Kind>(), [](TileFactory& factory) -> Tile& { return (factory.*Create)(); }};
}

// A name that leads to none of the four kinds is logged and still gives a rocket, so each entry in
// the data adds one piece.
TileToCreate BonusTile(const std::string& kind) {
    const Type* type = Types::All().Find(kind);
    if (type == &TypeOf<Bomb>()) return MakeTileToCreate<Bomb, &TileFactory::CreateBombTile>();
    if (type == &TypeOf<Dynamite>()) return MakeTileToCreate<Dynamite, &TileFactory::CreateDynamiteTile>();
    if (type == &TypeOf<TNTBarrel>()) return MakeTileToCreate<TNTBarrel, &TileFactory::CreateTNTBarrelTile>();
    if (type != &TypeOf<Rocket>())
        DebugPro::LogError<SeasonPassLiveopsLogTag>(
            fmt::format("Season pass Gameplay System doesn't support creating {}, falling to fallback", kind));
    return MakeTileToCreate<Rocket, &TileFactory::CreateRocketTile>();
}

}  // namespace

// Only levels of the campaign and the neighbourhood challenge have the bonus.
Ptr<GameplayState> SeasonPassGameplayHandler::LevelWithBonus() const {
    if (!stored.isGoldenTicketPurchased.Get() || !OrdinaryLevel::Current()) return nullptr;
    return As<GameplayState>(GameManager::Instance()->CurrentState());
}

Ptr<RainbowGenerationSystem> SeasonPassGameplayHandler::Rainbows() const {
    const Ptr<GameplayState> level = LevelWithBonus();
    return level ? level->Controller().GetSystem<RainbowGenerationSystem>() : nullptr;
}

// This may be called more than once if the ticket was paid for late.
void SeasonPassGameplayHandler::PermitBonusExplosiveTiles() {
    const Ptr<RainbowGenerationSystem> rainbows = Rainbows();
    // Bonus types that are already there mean that the level has its bonus. Without this check a
    // second call would add each kind again, and one bomb per rainbow would become two.
    if (!rainbows || !rainbows->GetBonusTilesTypes().empty()) return;
    AddBonusExplosiveTiles();
    AdaptRainbowGenerationPresentation();
}

void SeasonPassGameplayHandler::AddBonusExplosiveTiles() {
    const Ptr<RainbowGenerationSystem> rainbows = Rainbows();
    if (!rainbows) return;
    for (const std::string& kind : data.gameplaySystem.bonusExplosiveTilesTypesToCreateWithEachRainbowCreation)
        rainbows->AddBonusTileTypeToCreateWithEachRainBow(BonusTile(kind));
}

void SeasonPassGameplayHandler::AdaptRainbowGenerationPresentation() {
    if (!Rainbows()) return;
    const Ptr<GameplayState> level = LevelWithBonus();
    const Ptr<RainbowPresentationHandler> rainbows = level->GetNode().Find<RainbowPresentationHandler>();
    const Ptr<RainbowGeneratorPresenter> usual = level->GetNode().Find<RainbowGeneratorPresenter>();
    if (!rainbows || !usual) return;
    // The template arrives later, so the old meter is held by a reference that can turn empty in
    // the meantime. It is destroyed last, when the presentation handler already points to the new
    // one.
    const auto replace = [level, rainbows, old = Ref(*usual)](Node& placed) {
        RainbowGeneratorPresenter& meter = *placed.Find<RainbowGeneratorPresenter>();
        meter.Setup(level->Controller());
        rainbows->SetRainbowGeneratorPresenter(meter);
        if (old) old->GetNode().Destroy();
    };
    // The new meter gets the same parent as the old one, and the callback is bound to the level,
    // not to this handler.
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(data.Look("RainbowMeter"),
                                                                      *usual->GetNode().Parent(), {*level, replace});
}

}  // namespace SeasonPass
