#pragma once

#include "foundation/base/Task.h"
#include "kit/Describe.h"

struct RequestHandlerInitializationSettings {
    int maxTryCount = 3;
    float tryingTimeoutDurationSeconds = 1;

    void Describe(Fields& field);
};

// Gives the token handler a chance to sign the player in while the game starts. It always completes: without
// credentials, or with those of an earlier run, requests see to it themselves. Credentials that come too late are kept.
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
