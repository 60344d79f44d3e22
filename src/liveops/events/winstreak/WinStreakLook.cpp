/*
 * Finds the look that the event's data name and reads the steps designed for it. A look is a fixed
 * entry of a table, whose folder leads to its assets. ReadSteps removes unusable pieces, so that
 * Tiles can later turn the remaining names into types without checking them again.
 */
#include "liveops/events/winstreak/WinStreakLook.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "foundation/base/AssetReader.h"
#include "foundation/base/DebugPro.h"
#include "kit/ValueType.h"
#include "liveops/events/winstreak/WinStreakLiveOpsLogTag.h"
#include "liveops/events/winstreak/WinStreakTileRandomPlacer.h"

namespace WinStreak {

namespace {

const Named<WinStreakLiveOpsLogTag, LogTag> namedTag("Zoror3.LiveOps.WinStreak.WinStreakLiveOpsLogTag");

// The folders end in a slash, because PathOf merely joins folder and name.
constexpr WinStreakLook Looks[] = {
    {"TreasureHoundFactory", "liveops/treasurehound/", "Treasure_Hound_Is_Win_Streak_Intro_Shown", "Treasure-Hound"},
    {"MagicHatFactory", "liveops/magichat/", "Magic_Hat_Is_Win_Streak_Intro_Shown", "Magic-Hat"},
};

struct AuthoredSteps {
    std::vector<WinStreakStep> steps;

    void Describe(Fields& field) { field("steps", steps); }
};

}  // namespace

const WinStreakLook& WinStreakLook::Find(std::string_view factoryType) {
    // The part from the comma on goes first, because an assembly's name may have dots too.
    // "Some.Namespace.MagicHatFactory, Some.Assembly" thus becomes "MagicHatFactory". Without a
    // comma or a dot the whole name is kept, since npos + 1 is 0.
    const std::string_view fullName = factoryType.substr(0, factoryType.find(','));
    const std::string_view name = fullName.substr(fullName.rfind('.') + 1);
    const auto found = std::ranges::find(Looks, name, &WinStreakLook::factory);
    if (found == std::end(Looks))
        throw std::invalid_argument(fmt::format("field 'winStreakFactoryType' names no known look: {}", factoryType));
    return *found;
}

std::vector<WinStreakStep> WinStreakLook::ReadSteps() const {
    const auto authored = Load<AuthoredSteps>(PathOf("Steps"));
    if (!authored || authored->steps.empty())
        throw std::invalid_argument(fmt::format("{} has no steps", PathOf("Steps")));
    for (WinStreakStep& step : authored->steps)
        std::erase_if(step.tileTypes, [this](const std::string& tileType) {
            const Type* type = Types::All().Find(tileType);
            const bool isSupported = type && WinStreakTileRandomPlacer::IsSupported(*type);
            if (!isSupported)
                DebugPro::LogError<WinStreakLiveOpsLogTag>(
                    fmt::format("{}: no level can begin with a {}", PathOf("Steps"), tileType));
            return !isSupported;
        });
    // A step that lost all its pieces stays in the list, so the indices of the others don't shift.
    return authored->steps;
}

std::vector<const Type*> WinStreakStep::Tiles() const {
    std::vector<const Type*> tiles;
    // A name listed twice gives two pieces.
    for (const std::string& tileType : tileTypes) tiles.push_back(Types::All().Find(tileType));
    return tiles;
}

void WinStreakStep::Describe(Fields& field) {
    field("neededWinsCount", neededWinsCount);
    field("stepIcon", stepIcon);
    field("tileTypes", tileTypes);
}

}  // namespace WinStreak
