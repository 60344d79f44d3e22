#pragma once

#include <string>

#include "foundation/base/Task.h"

struct PushMessage;

// Turns on the device's push messages, and tells the game's server where to send them. The start of the game waits a
// few seconds for this, whether it succeeds or not; the rest happens in the background.
class FirebaseInitializationTask : public BasicTask {
  protected:
    void InternalExecute(Delegate<> onComplete, Delegate<> onAbort) override;

  private:
    void SendToken(const std::string& token);
};
