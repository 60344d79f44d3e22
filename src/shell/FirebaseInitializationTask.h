#pragma once

#include <string>

#include "foundation/base/Task.h"

struct PushMessage;

// Has the device take push messages, and tells the game's server where to send them. The start waits for some seconds,
// whatever comes of it; the rest goes on meanwhile.
class FirebaseInitializationTask : public BasicTask {
  protected:
    void InternalExecute(Delegate<> onComplete, Delegate<> onAbort) override;

  private:
    void SendToken(const std::string& token);
};
