#pragma once

#include <string>
#include <vector>

#include "kit/Describe.h"
#include "server/client/VornhalWebRequestServerConnection.h"

// For developers. Answers requests from an authored list, and passes all others on to the real servers.
class MockServerConnection : public ServerConnection {
  public:
    struct RequestEntry {
        std::string url;  // or a part of it
        bool isActive = false;
        bool shouldFaild = false;
        std::string successMessage;
        std::string failureMessage;

        void Describe(Fields& field);
    };

    MockServerConnection();

    void Request(const HTTPRequest& request, Delegate<const std::string&> onSuccess,
                 Delegate<const std::string&> onFailure) override;
    bool IsTimeOut(std::string_view) const override { return true; }

  private:
    std::vector<RequestEntry> requestEntries;
    VornhalWebRequestServerConnection realServerConnection;
};
