#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include "server/CohortBlocks.h"

TEST(CohortBlocksTest, ValidCohortBlocksReplaceGeneralOnes) {
    const struct {
        const char* what;
        const char* general;
        const char* cohort;
        const char* expected;
    } cases[] = {
        {"valid block replaces the general one", R"({"clanServerConfig": {"a": 1, "b": 2}})",
         R"({"clanServerCohortConfig": {"isDataValid": true, "config": {"a": 3}}})",
         R"({"clanServerConfig": {"a": 3}})"},
        {"invalid block is ignored", R"({"clanServerConfig": {"a": 1}})",
         R"({"clanServerCohortConfig": {"isDataValid": false, "config": {"a": 3}}})",
         R"({"clanServerConfig": {"a": 1}})"},
        {"missing block is ignored", R"({"clanServerConfig": {"a": 1}})",
         R"({"clanServerCohortConfig": {"isDataValid": true, "config": null}})", R"({"clanServerConfig": {"a": 1}})"},
        {"block that marks itself as valid replaces the general one",
         R"({"ShopPackagesPresentStage": {"firstStagePackages": [1]}})",
         R"({"ShopPackagesPresentStage": {"_isDataValid": true}})",
         R"({"ShopPackagesPresentStage": {"_isDataValid": true}})"},
        {"block that marks itself as invalid is ignored", "{}",
         R"({"advertisementPlacementsConfig": {"_isDataValid": false}})", "{}"},
        {"offer with a show time is taken", "{}", R"({"dynamicSpecialOfferConfig": {"offerShowTime": 5}})",
         R"({"dynamicSpecialOfferConfig": {"offerShowTime": 5}})"},
        {"offer without a show time is ignored", "{}", R"({"dynamicSpecialOfferConfig": {"offerShowTime": 0}})", "{}"},
        {"shop changes need no mark", "{}", R"({"shopCenteralCohortConfig": {"piggyBankPackageModifiers": []}})",
         R"({"shopCenteralCohortConfig": {"piggyBankPackageModifiers": []}})"},
        {"blocks of a wrong type are ignored", "{}",
         R"({"clanServerCohortConfig": [5], "dynamicSpecialOfferConfig": "much"})", "{}"},
    };
    for (const auto& [what, general, cohort, expected] : cases) {
        Json blocks = Json::parse(general);
        ApplyCohortBlocks(Json::parse(cohort), blocks);
        EXPECT_EQ(blocks, Json::parse(expected)) << what;
    }
}
