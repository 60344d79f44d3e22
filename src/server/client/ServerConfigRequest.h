#pragma once

#include <optional>
#include <string>
#include <utility>

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

struct HTTPRequest;

// Asks the game server for the document that tunes the game, and for the time. The result is "OK", the status that the
// server gives this version of the game, or "Failed". Without a network nothing can fail, so the result is "OK" then,
// too.
class ServerConfigRequest : public virtual Service {
  public:
    void SetServerURL(std::string url) { otherServerURL = std::move(url); }  // asks this server instead

    void CheckForUpdate(Delegate<const std::string&> onResult);
    // The same while the game starts. If a document has already come together with the player's cohort, only the time
    // is requested, and only if that document came too late to tell it.
    void CheckForFirstUpdate(Delegate<> onComplete);
    void TryUpdateConfig(Delegate<> onSuccess, Delegate<> onFail);  // also fails without a network
    void UpdateServerTime(Delegate<const std::string&> onResult);

  private:
    std::string ServerURL() const;  // the game server may move while the game runs
    bool IsConnected() const;
    std::string TakeDocument(const std::string& answer);
    std::string TakeTime(const std::string& answer);
    void Send(const HTTPRequest& request, std::string (ServerConfigRequest::*take)(const std::string& answer),
              Delegate<const std::string&> onResult);

    std::optional<std::string> otherServerURL;
};
