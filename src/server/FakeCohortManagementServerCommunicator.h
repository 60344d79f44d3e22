#pragma once

#include <array>
#include <memory>
#include <string>

#include "foundation/base/AuthoredConfiguration.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "kit/EnumNames.h"
#include "kit/JsonForward.h"

enum class FakeRequestResult { Fail = 0, Success = 1 };
constexpr auto NamesOf(FakeRequestResult) {
    return std::to_array<EnumName<FakeRequestResult>>(
        {{FakeRequestResult::Fail, "Fail"}, {FakeRequestResult::Success, "Success"}});
}

// Stands in for the server's division of the players into cohorts while the game is being developed.
class FakeCohortManagementServerCommunicator : public virtual Service {
  public:
    FakeCohortManagementServerCommunicator();

    void RequestUserCohort(Delegate<const std::string&> onSuccess, Delegate<> onFailure);
    void RequestBalanceConfig(Delegate<const Json&> onSuccess, Delegate<> onFailure);
    void SendUserCohort(const std::string& cohort, const Delegate<>& onSuccess);
    void RequestResetCohort();  // not supported: it throws

    std::shared_ptr<const Json> balanceConfig;  // an object, or none
    std::string cohortID;
    FakeRequestResult balanceRequestResult = FakeRequestResult::Fail;
    FakeRequestResult cohortRequestResult = FakeRequestResult::Fail;
    float communicationDelay = 0;

  private:
    void Answer(Delegate<> answer);
};

class FakeCohortManagementServerCommunicatorConfigurer
    : public AuthoredConfigurer<FakeCohortManagementServerCommunicator> {
  public:
    void Describe(Fields& field) override;
    void Configure(FakeCohortManagementServerCommunicator& entity) override;

    float communicationDelay = 0;
    FakeRequestResult cohortRequestResult = FakeRequestResult::Fail;
    FakeRequestResult balanceRequestResult = FakeRequestResult::Fail;
    std::string cohortID;
    std::string balanceConfigJson;
};
