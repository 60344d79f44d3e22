#include <gtest/gtest.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"

namespace {

std::string called;

class SharedDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override {
        option("Finish", [] { called = "finish"; }).Closes().Keys("LeftShift+N");
    }
};

class BadgeDevOptions : public SharedDevOptions {
  public:
    void Describe(DevOptions& option) override {
        option.Group("Badges", 39);
        const auto give = [](int count, float weight, const std::string& name) {
            called = name + " " + std::to_string(count) + " " + std::to_string(int(weight * 10));
        };
        option("Give", give, "count", "weight", "name").In(DevOptionColor::Green);
        SharedDevOptions::Describe(option);
    }
};
const Named<BadgeDevOptions, DevelopmentOptionsDefinition> named("Tests.BadgeDevOptions");

}  // namespace

TEST(DevOptionsTest, ListsCommandsAndRunsThemByName) {
    const std::vector<DevOptionGroup> groups = DevOptions::All();
    ASSERT_EQ(groups.size(), 1u);
    const DevOptionGroup& group = groups.front();
    EXPECT_EQ(group.priority, 39);
    ASSERT_EQ(group.commands.size(), 2u);
    ASSERT_EQ(group.commands[0].parameters.size(), 3u);
    EXPECT_EQ(group.commands[0].parameters[1].name, "weight");
    EXPECT_EQ(group.commands[0].parameters[1].kind, DevCommand::ParameterKind::Float);
    EXPECT_TRUE(group.commands[1].shouldAutoClose);
    EXPECT_EQ(group.commands[1].keyCodes, (std::vector<std::string>{"LeftShift", "N"}));

    DevOptions::Run("Badges", "Give", {"12", "2.5", "gold"});
    EXPECT_EQ(called, "gold 12 25");
    DevOptions::Run("Badges", "Give", {"many"});  // missing and invalid values count as 0 or as empty text
    EXPECT_EQ(called, " 0 0");
    DevOptions::Run("Badges", "Finish");
    EXPECT_EQ(called, "finish");
    EXPECT_THROW(DevOptions::Run("Badges", "Take"), std::invalid_argument);
}
