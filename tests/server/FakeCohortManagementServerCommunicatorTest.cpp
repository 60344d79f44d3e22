#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include "foundation/base/DynamicConfigurer.h"
#include "foundation/base/TimeScheduler.h"
#include "server/FakeCohortManagementServerCommunicator.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"

TEST(FakeCohortManagementServerCommunicatorTest, GivesItsConfiguredAnswers) {
    TestServices services;
    DynamicConfigurer<FakeCohortSettings> configurer;
    const auto configure = [](FakeCohortSettings& settings) {
        settings.communicationDelay = 2;
        settings.cohortRequestResult = FakeRequestResult::Success;
        settings.cohortID = "blue";
        settings.balanceRequestResult = FakeRequestResult::Success;
        settings.balanceConfigJson = "[1]";
    };
    configurer.AddConfigAction({configurer, configure});
    configurer.RegisterSelf(services.configurations);
    ExpectError("Please don't use this in the production release");
    FakeCohortManagementServerCommunicator communicator;

    std::string cohort;
    int failures = 0;
    communicator.RequestUserCohort({communicator, [&cohort](const std::string& id) { cohort = id; }}, {});
    communicator.RequestBalanceConfig({}, {communicator, [&failures] { ++failures; }});
    auto& timeScheduler = ServiceLocator::Find<TimeScheduler>();
    timeScheduler.AdvanceTime(1);
    EXPECT_EQ(cohort, "");
    timeScheduler.AdvanceTime(1.5f);
    EXPECT_EQ(cohort, "blue");
    EXPECT_EQ(failures, 1) << "list is refused as a configuration";
    EXPECT_THROW(communicator.RequestResetCohort("red"), std::logic_error);
    EXPECT_TRUE(Types::All().Find("Zoror3.Cohort.FakeCohortManagementServerCommunicator"));
}
