#pragma once

#include "foundation/base/Task.h"
#include "kit/Describe.h"

struct RequestHandlerInitializationSettings {
    int maxTryCount = 3;
    float tryingTimeoutDurationSeconds = 1;

    void Describe(Fields& field);
};

// Lets the token handler sign the player in while the game starts. The task always completes: if the sign-in fails,
// requests use the credentials of an earlier run or sign in themselves. Credentials that come too late are kept.
class BrisquelServerCommunicationInitializationTask : public BasicTask {
  protected:
    void InternalExecute(Delegate<> onComplete, Delegate<> onAbort) override;

  private:
    void TryRefreshJWTCredentials();
    void OnRefreshFailed();
    void Finish();

    RequestHandlerInitializationSettings settings;
    int triedCount = 0;
    Delegate<> onFinished;
};
