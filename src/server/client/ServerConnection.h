#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "kit/Ordered.h"

enum class HTTPRequestType { GET = 0, POST = 1 };

struct HTTPRequest {
    HTTPRequestType requestType = HTTPRequestType::GET;
    std::string url;                                       // the whole address
    std::string body = {};                                 // of a POST
    OrderedMap<std::string, std::string> headers = {};     // the content type, too
    OrderedMap<std::string, std::string> parameters = {};  // of a GET; they become its query
    std::optional<float> timeOut = {};                     // seconds; left out: the connection's own
    int redirectLimit = 5;
};

// The older connection to the servers, for requests that contain the player's id instead of credentials. Callers write
// the bodies and read the answers themselves.
class ServerConnection : public virtual Service {
  public:
    // Calls one of the two delegates, once. A failure comes with the server's text.
    virtual void Request(const HTTPRequest& request, Delegate<const std::string&> onSuccess,
                         Delegate<const std::string&> onFailure) = 0;
    // Whether this failure means that no answer came. The server may have done its part all the same.
    virtual bool IsTimeOut(std::string_view failure) const = 0;
};
