#pragma once

#include <string>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Describe.h"
#include "server/client/HttpRequestHandler.h"

// The base addresses of the game's servers. If one is empty, there is no such server.
struct URLs {
    std::string QuillmarkServer;         // the game server
    std::string QuillmarkFailServer;     // stands in for it and fails, for developers
    std::string TessaloomLiveopsServer;  // the older live events
    std::string JWTServer;               // the token API
    std::string CloudSaveServer;         // the game's own saves; if a new list has none, the built-in one stays

    void Describe(Fields& field);
};

enum class ServerEnvironment { Production = 0, Stage = 1 };

// Knows the addresses of the servers. It asks for a new list at every start. Most features copy their address while the
// game starts, so the new list takes effect at the next start.
class URLRepositoryService : public virtual Service {
  public:
    URLRepositoryService();

    const URLs& CurrentUrls() const { return currentUrls; }
    void SetCurrentUrls(URLs urls) { currentUrls = std::move(urls); }
    void SetServerEnvironment(ServerEnvironment environment);

  private:
    void SetCurrentServerUrls();
    void AskRepository(std::size_t index);
    void SaveNewUrls(const std::string& document);

    std::vector<std::string> urlRepositories;  // asked in this order until one answers
    URLs defaultURLs;
    URLs currentUrls;
    HttpRequestHandler repository{""};
};
