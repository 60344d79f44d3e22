#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "foundation/base/EventManager.h"
#include "kit/Describe.h"
#include "kit/JsonForward.h"

// What a server says about this game and this player, apart from the features' blocks.
struct ServerConfigData {
    struct Links {
        std::string market;
        std::string instagram;
        std::string telegram;

        void Describe(Fields& field);
    };

    std::string status = "OK";  // "UPDATE": there is a newer game; "FORCE_UPDATE": this one is played no more
    std::string country;
    std::string cohort;
    std::int64_t serverTimeUtc = 0;
    bool test = false;
    bool debug = false;
    Links links;

    void Describe(Fields& field);
};

// Holds the document that tunes features and switches them: a server's latest one, also from an earlier run. Until a
// server has answered this version of the game it is the built-in one, a folder of assets with a file for each block.
class ServerConfigManager : public virtual Service {
  public:
    explicit ServerConfigManager(int versionCode = 0);

    const ServerConfigData& Data() const { return data; }
    // Fills a described value from the block of that name, or from the built-in one where the document has none. What
    // the block leaves out stays as it is.
    void Read(std::string_view key, void* block, const ValueType& type) const;
    // The same from what the document says for the player's cohort alone. False when there is no such block.
    bool ReadForCohort(std::string_view key, void* block, const ValueType& type) const;

    // A server's answer. False when it is no such document: then the former one stays.
    bool Take(std::string_view document);
    bool TakeParsed(const Json& document);
    void UpdateServerTime(std::int64_t time);
    void RestoreBuiltIn();

    bool IsPlayerGotAtLeastOneServerData() const { return blocks != nullptr; }
    bool IsFresh() const { return isFresh; }  // a server has sent it in this run

  private:
    void Load();
    void Save() const;

    int versionCode;
    bool isFresh = false;
    ServerConfigData data;
    std::shared_ptr<const Json> blocks;  // none: the built-in ones
    std::shared_ptr<const Json> cohortBlocks;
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

// What players of this one's cohort get in its place, or none. Its reader knows when it is valid.
template <class T>
std::optional<T> CohortBlock(std::string_view key) {
    std::optional<T> block(std::in_place);
    if (!ServiceLocator::Find<ServerConfigManager>().ReadForCohort(key, &*block, ValueTypeOf<T>())) block.reset();
    return block;
}

}  // namespace ServerConfig
