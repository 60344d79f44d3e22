#include <gmock/gmock.h>
#include <stdexcept>

#include "foundation/base/AuthoredConfiguration.h"
#include "foundation/base/CompositeConfigurer.h"
#include "foundation/base/DynamicConfigurer.h"
#include "foundation/base/GenericServiceFactory.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"

namespace {

struct Garden {
    std::string flowers;
};
struct RoseGarden : Garden {};

struct Plant : AuthoredConfigurer<Garden> {
    Plant() = default;
    explicit Plant(std::string name) : name(std::move(name)) {}
    std::string name;
    void Describe(Fields& field) override { field("name", name); }
    void Configure(Garden& garden) override { garden.flowers += name; }
};
struct Rose : Plant {
    using Plant::Plant;
};
struct Tulip : Plant {
    using Plant::Plant;
};

struct ConfigurationTest : testing::Test, virtual Living {
    std::string Configured() {
        RoseGarden garden;
        manager.Configure<Garden>(garden);
        return garden.flowers;
    }
    TestServices services;
    ConfigurationManager& manager = services.configurations;
};

TEST_F(ConfigurationTest, UsesTheLatestConfigurerOfTheDeclaredType) {
    Rose first("first"), second("second");
    Garden garden;
    EXPECT_THROW(manager.Configure(garden), std::runtime_error);
    first.RegisterSelf(manager);
    second.RegisterSelf(manager);
    EXPECT_EQ(Configured(), "second");
    EXPECT_FALSE(manager.Contains<RoseGarden>());
    EXPECT_EQ(manager.RemoveConfigurer<Garden>(), Ptr<Configurer<Garden>>(second));
    EXPECT_FALSE(manager.FindConfigurer<Garden>());
}

TEST_F(ConfigurationTest, AddedConfigurersRunInOrderAndReplaceTheirOwnClass) {
    Rose rose("rose "), newRose("new rose ");
    Tulip tulip("tulip ");
    Plant moss("moss ");
    const auto never = [](const auto&) { return false; };
    RegisterAdditive<Garden>(manager, rose, never);
    RegisterAdditive<Garden>(manager, tulip, never);
    RegisterAdditive<Garden>(manager, moss, never);
    EXPECT_EQ(Configured(), "rose tulip moss ");
    RegisterAdditiveOrReplace<Garden>(manager, newRose);
    EXPECT_EQ(Configured(), "tulip moss new rose ");

    rose.RegisterSelf(manager);
    RegisterAdditiveOrReplace<Garden>(manager, newRose);
    EXPECT_EQ(manager.FindConfigurer<Garden>(), Ptr<Configurer<Garden>>(newRose));
}

TEST_F(ConfigurationTest, OtherActionsRunAfterOneFails) {
    DynamicConfigurer<Garden> actions;
    actions.AddConfigAction({*this, [](Garden& garden) { garden.flowers += "a"; }});
    actions.AddConfigAction({*this, [](Garden&) { throw std::runtime_error("frost"); }});
    actions.AddConfigAction({*this, [](Garden& garden) { garden.flowers += "c"; }});
    actions.RegisterSelf(manager);
    ExpectError("Error executing config command");
    EXPECT_EQ(Configured(), "ac");
}

TEST_F(ConfigurationTest, MasterRegistersTheAssetsOfAFolder) {
    Types::All().Add<Rose, AuthoredConfiguration>("Tests.Rose");
    services.assets.texts = {
        {"Configurations/A", R"({"$type": "Tests.Rose", "name": "a"})"},
        {"Configurations/B", R"({"$type": "Tests.Rose", "name": "b"})"},
        {"Configurations/C", R"({"$type": "Tests.Unknown", "name": "c"})"},
        {"Configurations/Deeper/D", R"({"$type": "Tests.Rose", "name": "d"})"},
    };
    ExpectError("Tests.Unknown");
    VornhalConfigurationMaster master("Configurations");
    master.RegisterSelf(manager);
    EXPECT_EQ(Configured(), "b");
}

TEST_F(ConfigurationTest, FactoryUsesTheFallbackWhenItsTypeIsMissing) {
    struct RoseFactory : GenericServiceFactoryConfigurer<Plant> {};
    Types::All().Add<Plant, AuthoredConfiguration>("Tests.Plant");
    Types::All().Add<Tulip, Plant>("Tests.Tulip");
    services.assets.texts["Factory"] = R"({"targetType": "Tests.Gone", "fallbackType": "Tests.Tulip"})";
    RoseFactory names;
    EXPECT_THROW(GenericServiceFactory<Plant>(), std::runtime_error);
    ASSERT_TRUE(ReadAsset("Factory", &names, ValueTypeOf<RoseFactory>()));
    names.RegisterSelf(manager);
    GenericServiceFactory<Plant> factory;
    ExpectError("is replaced by its fallback");
    EXPECT_TRUE(As<Tulip>(factory.Create().get()));

    factory.SetTypes(nullptr, nullptr);
    ExpectError("is replaced by its fallback");
    EXPECT_THROW(factory.Create(), std::runtime_error);
}

}  // namespace
