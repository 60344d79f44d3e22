#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include "server/CohortBlocks.h"

TEST(CohortBlocksTest, ValidOnesReplaceTheGeneralOnesWhole) {
    const struct {
        const char* what;
        const char* general;
        const char* cohort;
        const char* expected;
    } cases[] = {
        {"valid", R"({"clanServerConfig": {"a": 1, "b": 2}})",
         R"({"clanServerCohortConfig": {"isDataValid": true, "config": {"a": 3}}})",
         R"({"clanServerConfig": {"a": 3}})"},
        {"not valid", R"({"clanServerConfig": {"a": 1}})",
         R"({"clanServerCohortConfig": {"isDataValid": false, "config": {"a": 3}}})",
         R"({"clanServerConfig": {"a": 1}})"},
        {"without a block", R"({"clanServerConfig": {"a": 1}})",
         R"({"clanServerCohortConfig": {"isDataValid": true, "config": null}})", R"({"clanServerConfig": {"a": 1}})"},
        {"marked itself", R"({"ShopPackagesPresentStage": {"firstStagePackages": [1]}})",
         R"({"ShopPackagesPresentStage": {"_isDataValid": true}})",
         R"({"ShopPackagesPresentStage": {"_isDataValid": true}})"},
        {"not marked", "{}", R"({"advertisementPlacementsConfig": {"_isDataValid": false}})", "{}"},
        {"an offer that shows", "{}", R"({"dynamicSpecialOfferConfig": {"offerShowTime": 5}})",
         R"({"dynamicSpecialOfferConfig": {"offerShowTime": 5}})"},
        {"an offer that never shows", "{}", R"({"dynamicSpecialOfferConfig": {"offerShowTime": 0}})", "{}"},
        {"changes for the shop", "{}", R"({"shopCenteralCohortConfig": {"piggyBankPackageModifiers": []}})",
         R"({"shopCenteralCohortConfig": {"piggyBankPackageModifiers": []}})"},
        {"nonsense", "{}", R"({"clanServerCohortConfig": [5], "dynamicSpecialOfferConfig": "much"})", "{}"},
    };
    for (const auto& [what, general, cohort, expected] : cases) {
        Json blocks = Json::parse(general);
        ApplyCohortBlocks(Json::parse(cohort), blocks);
        EXPECT_EQ(blocks, Json::parse(expected)) << what;
    }
}
