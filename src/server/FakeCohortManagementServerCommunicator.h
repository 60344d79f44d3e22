#pragma once

#include <string>

#include "foundation/base/Authored.h"
#include "kit/JsonForward.h"
#include "server/CohortManagementServerCommunicator.h"

enum class FakeRequestResult { Fail = 0, Success = 1 };

struct FakeCohortSettings {
    void Describe(Fields& field);

    float communicationDelay = 0;  // seconds
    FakeRequestResult cohortRequestResult = FakeRequestResult::Fail;
    FakeRequestResult balanceRequestResult = FakeRequestResult::Fail;
    std::string cohortID;
    std::string balanceConfigJson;  // an object
};

// Stands in for the server's division of the players into cohorts during development. To use it, name it in
// assets/configurations/UserCohortCommunicationFactory.json.
class FakeCohortManagementServerCommunicator : public CohortManagementServerCommunicator {
  public:
    FakeCohortManagementServerCommunicator();

    void RequestUserCohort(Delegate<const std::string&> onSuccess, Delegate<> onFailure) override;
    void RequestBalanceConfig(Delegate<const Json&> onSuccess, Delegate<> onFailure);
    void SendUserCohort(const std::string& cohort, Delegate<> onSuccess, Delegate<> onFailure) override;
    void RequestResetCohort(const std::string& cohort) override;  // not supported: it throws

  private:
    void Answer(Delegate<> answer);

    const FakeCohortSettings settings = Authored<FakeCohortSettings>();
};
