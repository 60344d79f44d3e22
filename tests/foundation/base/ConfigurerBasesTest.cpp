#include <gtest/gtest.h>

#include "foundation/base/CohortConfigReplacer.h"
#include "kit/Json.h"
#include "kit/ValueType.h"

namespace {

struct ClanConfig {
    void Describe(Fields& field) { field("maxMembers", maxMembers); }
    int maxMembers = 10;
};

}  // namespace

TEST(CohortConfigReplacerTest, ReplacesTheGeneralBlockOnlyWhenValid) {
    const std::pair<const char*, int> cases[] = {
        {R"({"isDataValid": true, "config": {"maxMembers": 20}})", 20},
        {R"({"isDataValid": false, "config": {"maxMembers": 20}})", 10},
        {R"({"isDataValid": true})", 10},
    };
    for (const auto& [text, maxMembers] : cases) {
        CohortConfigReplacer<ClanConfig> replacer;
        ASSERT_TRUE(FromJson(text, replacer));
        ClanConfig general;
        replacer.Configure(general);
        EXPECT_EQ(general.maxMembers, maxMembers) << text;
    }
}
