#pragma once

#include <memory>
#include <string_view>

#include "foundation/base/EventManager.h"
#include "kit/Describe.h"
#include "kit/JsonForward.h"

// Holds the server's latest document, which tunes features and switches them.
class ServerConfigManager : public virtual Service {
  public:
    // False when the text is no such document: then the former one stays.
    bool Take(std::string_view document);

    // Fills a described value from the block of that name. What the server leaves out stays as it is.
    void Read(std::string_view key, void* block, const ValueType& type) const;

  private:
    std::shared_ptr<const Json> blocks;  // none until a server has answered
};

// There is a new document.
struct ServerConfigEvent : GameEvent {};

namespace ServerConfig {

// A feature's own block, described beside its only reader. Its names are the server's.
//
//     const auto config = ServerConfig::Block<GameOverServerConfig>("gameOverServerConfigData");
template <class T>
T Block(std::string_view key) {
    T block{};
    ServiceLocator::Find<ServerConfigManager>().Read(key, &block, ValueTypeOf<T>());
    return block;
}

}  // namespace ServerConfig
