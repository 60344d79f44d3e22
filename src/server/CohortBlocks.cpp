#include "server/CohortBlocks.h"

#include <nlohmann/json.hpp>
#include <string_view>

namespace {

struct Replacement {
    std::string_view cohortKey;
    std::string_view key;
};

// These are wrapped in a block: {"isDataValid": true, "config": {...}}.
constexpr Replacement wrapped[] = {
    {"neighborhoodChallengeServerCohortConfig", "neighborhoodChallengeServerConfig"},
    {"cloudSaveCohortConfig", "cloudSaveServiceConfig"},
    {"introVideoPlayerServerCohortConfig", "introVideoPlayerServerConfig"},
    {"scenarioDialoguesAudioServerCohortConfig", "scenarioDialoguesAudioServerConfig"},
    {"wardrobeServerCohortConfig", "wardrobeServerConfigData"},
    {"gameOverServerCohortConfig", "gameOverServerConfigData"},
    {"clanServerCohortConfig", "clanServerConfig"},
    {"levelReachedLoggingServerCohortConfig", "levelReachedLoggingServerConfig"},
};
// These contain "_isDataValid" themselves, and have the same name as the general block.
constexpr std::string_view marked[] = {"advertisementPlacementsConfig", "ShopPackagesPresentStage"};
constexpr std::string_view specialOffer = "dynamicSpecialOfferConfig";  // valid if it is shown for some time
// These are put next to the general blocks that they change.
constexpr std::string_view changes[] = {"shopCenteralCohortConfig", "liveOpsEventMetaDataCohortConfig"};

const Json& At(const Json& object, std::string_view key) {
    static const Json none;
    const auto found = object.find(key);
    return found == object.end() ? none : *found;
}

bool IsSet(const Json& block, std::string_view key) { return At(block, key) == Json(true); }

bool IsPositive(const Json& number) { return number.is_number() && number.get<double>() > 0; }

}  // namespace

void ApplyCohortBlocks(const Json& cohortBlocks, Json& blocks) {
    const auto put = [&blocks](std::string_view key, const Json& block) {
        if (block.is_object()) blocks[std::string(key)] = block;
    };
    for (const auto& [cohortKey, key] : wrapped)
        if (const Json& replacer = At(cohortBlocks, cohortKey); IsSet(replacer, "isDataValid"))
            put(key, At(replacer, "config"));
    for (const std::string_view key : marked)
        if (const Json& block = At(cohortBlocks, key); IsSet(block, "_isDataValid")) put(key, block);
    if (const Json& offer = At(cohortBlocks, specialOffer); IsPositive(At(offer, "offerShowTime")))
        put(specialOffer, offer);
    for (const std::string_view key : changes) put(key, At(cohortBlocks, key));
}
