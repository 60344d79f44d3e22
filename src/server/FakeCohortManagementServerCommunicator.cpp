#include "server/FakeCohortManagementServerCommunicator.h"

#include <nlohmann/json.hpp>
#include <stdexcept>
#include <utility>

#include "foundation/base/TimeScheduler.h"
#include "kit/Json.h"
#include "kit/ValueType.h"

namespace {

const Named<FakeCohortManagementServerCommunicator, CohortManagementServerCommunicator> named(
    "Zoror3.Cohort.FakeCohortManagementServerCommunicator");
const Named<SettingsConfigurer<FakeCohortSettings>, AuthoredConfiguration> namedSettings(
    "FakeCohortManagementServerCommunicatorConfigurer");

}  // namespace

FakeCohortManagementServerCommunicator::FakeCohortManagementServerCommunicator() {
    DebugPro::LogError<UserLogTag>(
        "Using FakeSplitTestServerCommunicator. Please don't use this in the production release");
}

void FakeCohortManagementServerCommunicator::RequestUserCohort(Delegate<const std::string&> onSuccess,
                                                               Delegate<> onFailure) {
    if (settings.cohortRequestResult == FakeRequestResult::Success)
        Answer({*this, [this, onSuccess] { onSuccess(settings.cohortID); }});
    else
        Answer(std::move(onFailure));
}

void FakeCohortManagementServerCommunicator::RequestBalanceConfig(Delegate<const Json&> onSuccess,
                                                                  Delegate<> onFailure) {
    Json balanceConfig;
    const bool isObject = ParseJson(settings.balanceConfigJson, balanceConfig) && balanceConfig.is_object();
    if (settings.balanceRequestResult == FakeRequestResult::Success && isObject)
        Answer({*this, [onSuccess, balanceConfig = std::move(balanceConfig)] { onSuccess(balanceConfig); }});
    else
        Answer(std::move(onFailure));
}

void FakeCohortManagementServerCommunicator::SendUserCohort(const std::string&, Delegate<> onSuccess, Delegate<>) {
    onSuccess();
}

void FakeCohortManagementServerCommunicator::RequestResetCohort(const std::string&) {
    throw std::logic_error("The fake cohorts cannot be reset");
}

void FakeCohortManagementServerCommunicator::Answer(Delegate<> answer) {
    if (settings.communicationDelay > 0)
        ServiceLocator::Find<TimeScheduler>().Schedule(settings.communicationDelay, std::move(answer));
    else
        answer();
}

void FakeCohortSettings::Describe(Fields& field) {
    field("communicationDelay", communicationDelay);
    field("cohortRequestResult", cohortRequestResult);
    field("balanceRequestResult", balanceRequestResult);
    field("cohortID", cohortID);
    field("balanceConfigJson", balanceConfigJson);
}
