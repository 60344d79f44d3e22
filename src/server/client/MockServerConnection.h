#pragma once

#include <string>
#include <vector>

#include "kit/Describe.h"
#include "server/client/VornhalWebRequestServerConnection.h"

// Answers from an authored list, for those who make the game. What the list does not hold goes to the real servers.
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
