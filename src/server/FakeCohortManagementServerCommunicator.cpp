#include "server/FakeCohortManagementServerCommunicator.h"

#include <nlohmann/json.hpp>
#include <stdexcept>
#include <utility>

#include "foundation/base/TimeScheduler.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"

FakeCohortManagementServerCommunicator::FakeCohortManagementServerCommunicator() {
    ServiceLocator::Find<ConfigurationManager>().Configure(*this);
    LogError("Using FakeSplitTestServerCommunicator. Please don't use this in the production release");
}

void FakeCohortManagementServerCommunicator::RequestUserCohort(Delegate<const std::string&> onSuccess,
                                                               Delegate<> onFailure) {
    if (cohortRequestResult == FakeRequestResult::Success)
        Answer({*this, [this, onSuccess] { onSuccess(cohortID); }});
    else
        Answer(std::move(onFailure));
}

void FakeCohortManagementServerCommunicator::RequestBalanceConfig(Delegate<const Json&> onSuccess,
                                                                  Delegate<> onFailure) {
    if (balanceRequestResult == FakeRequestResult::Success && balanceConfig)
        Answer({*this, [this, onSuccess] { onSuccess(*balanceConfig); }});
    else
        Answer(std::move(onFailure));
}

void FakeCohortManagementServerCommunicator::SendUserCohort(const std::string&, const Delegate<>& onSuccess) {
    onSuccess();
}

void FakeCohortManagementServerCommunicator::RequestResetCohort() {
    throw std::logic_error("The fake cohorts cannot be reset");
}

void FakeCohortManagementServerCommunicator::Answer(Delegate<> answer) {
    if (communicationDelay > 0)
        ServiceLocator::Find<TimeScheduler>().Schedule(communicationDelay, std::move(answer));
    else
        answer();
}

void FakeCohortManagementServerCommunicatorConfigurer::Describe(Fields& field) {
    field("communicationDelay", communicationDelay);
    field("cohortRequestResult", cohortRequestResult);
    field("balanceRequestResult", balanceRequestResult);
    field("cohortID", cohortID);
    field("balanceConfigJson", balanceConfigJson);
}

void FakeCohortManagementServerCommunicatorConfigurer::Configure(FakeCohortManagementServerCommunicator& entity) {
    Json tree;
    const bool isObject = ParseJson(balanceConfigJson, tree) && tree.is_object();
    entity.balanceConfig = isObject ? std::make_shared<const Json>(std::move(tree)) : nullptr;
    entity.cohortID = cohortID;
    entity.balanceRequestResult = balanceRequestResult;
    entity.cohortRequestResult = cohortRequestResult;
    entity.communicationDelay = communicationDelay;
}
