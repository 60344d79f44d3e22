#include <gtest/gtest.h>

#include "foundation/base/CohortConfigReplacer.h"
#include "foundation/base/ExternalTutorialManagerConfigurer.h"
#include "kit/Json.h"
#include "kit/ValueType.h"
#include "tests/support/TestServices.h"

namespace {

struct ClanConfig {
    void Describe(Fields& field) { field("maxMembers", maxMembers); }
    int maxMembers = 10;
};

struct ClanTutorials {
    void SetDelays(float start, float step) { delays = {start, step}; }
    std::vector<int> tutorialSequence;
    std::pair<float, float> delays;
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

TEST(ExternalTutorialManagerConfigurerTest, TellsWhatToShowAndHowFast) {
    TestServices services;
    ExternalTutorialManagerConfigurer<ClanTutorials> configurer;
    ASSERT_TRUE(FromJson(R"({"tutorialSequence": [4, 2], "startDelay": 1, "stepDelay": 0.5})", configurer));
    configurer.RegisterSelf(services.configurations);
    ClanTutorials tutorials;
    services.configurations.Configure(tutorials);
    EXPECT_EQ(tutorials.tutorialSequence, (std::vector{4, 2}));
    EXPECT_EQ(tutorials.delays, std::pair(1.0f, 0.5f));
}
