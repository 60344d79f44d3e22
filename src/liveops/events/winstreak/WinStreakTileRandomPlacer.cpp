/*
 * Creates the pieces of the run by looking their type up in one table of types and factory calls.
 * IsSupported and CreateTileFor both read that table through Find, so a type that passes the check
 * can also be created. A new kind of piece needs only one more row.
 */
#include "liveops/events/winstreak/WinStreakTileRandomPlacer.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Rainbow.h"

namespace WinStreak {

namespace {

constexpr int MovesOfExtraMove = 3;

struct SupportedTile {
    const Type& type;
    Tile& (*create)(TileFactory& factory);
};

// Returns null for a type without a row. The table is static, built on the first call and kept
// until the program ends, so the returned pointer stays valid after the function returns.
Ptr<const SupportedTile> Find(const Type& type) {
    static const SupportedTile supported[] = {
        {TypeOf<Bomb>(), [](TileFactory& factory) -> Tile& { return factory.CreateBombTile(); }},
        {TypeOf<Rocket>(), [](TileFactory& factory) -> Tile& { return factory.CreateRocketTile(); }},
        {TypeOf<Dynamite>(), [](TileFactory& factory) -> Tile& { return factory.CreateDynamiteTile(); }},
        {TypeOf<Rainbow>(), [](TileFactory& factory) -> Tile& { return factory.CreateRainbowTile(); }},
        {TypeOf<ExtraMove>(),
         [](TileFactory& factory) -> Tile& { return factory.CreateExtraMoveTile(MovesOfExtraMove); }},
    };
    const auto found =
        std::ranges::find_if(supported, [&type](const SupportedTile& tile) { return tile.type == type; });
    return found == std::end(supported) ? nullptr : Ptr(*found);
}

}  // namespace

bool WinStreakTileRandomPlacer::IsSupported(const Type& type) { return bool(Find(type)); }

Tile& WinStreakTileRandomPlacer::CreateTileFor(const Type& type) {
    const Ptr<const SupportedTile> supported = Find(type);
    if (!supported)
        throw std::invalid_argument(
            fmt::format("Tile {} is not supported by {} yet", type.ShortName(), "WinStreakTileRandomPlacer"));
    // The factory is looked up only here, so an unsupported type throws before a TileFactory is
    // needed.
    return supported->create(ServiceLocator::Find<TileFactory>());
}

}  // namespace WinStreak
