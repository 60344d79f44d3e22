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

    std::string status = "OK";  // "UPDATE": there is a newer version; "FORCE_UPDATE": this one can no longer be played
    std::string country;
    std::string cohort;
    std::int64_t serverTimeUtc = 0;
    bool test = false;
    bool debug = false;
    Links links;

    void Describe(Fields& field);
};

// Holds the document that tunes features and switches them on and off: the latest one from a server, perhaps from an
// earlier run. Until a server has answered this version of the game, the built-in document counts, a folder of assets
// with a file for each block.
class ServerConfigManager : public virtual Service {
  public:
    explicit ServerConfigManager(int versionCode = 0);

    const ServerConfigData& Data() const { return data; }
    // Fills a described value from the block with that name, or from the built-in one if the document has none. Fields
    // that the block leaves out stay as they are.
    void Read(std::string_view key, void* block, const ValueType& type) const;
    // The same, but only from the blocks for the player's cohort. Returns false if there is no such block.
    bool ReadForCohort(std::string_view key, void* block, const ValueType& type) const;

    // Takes a server's answer. Returns false, and keeps the former document, if the answer is not such a document.
    bool Take(std::string_view document);
    bool TakeParsed(const Json& document);
    void UpdateServerTime(std::int64_t time);
    void RestoreBuiltIn();

    bool IsPlayerGotAtLeastOneServerData() const { return blocks != nullptr; }
    bool IsFresh() const { return isFresh; }  // whether a server has sent it in this run

  private:
    void Load();
    void Save() const;

    int versionCode;
    bool isFresh = false;
    ServerConfigData data;
    std::shared_ptr<const Json> blocks;  // null: the built-in ones count
    std::shared_ptr<const Json> cohortBlocks;
};

// There is a new document.
struct ServerConfigEvent : GameEvent {};

namespace ServerConfig {

// Reads a feature's own block. Its type is declared next to the only code that reads it, and uses the server's names.
//
//     const auto config = ServerConfig::Block<GameOverServerConfig>("gameOverServerConfigData");
template <class T>
T Block(std::string_view key) {
    T block{};
    ServiceLocator::Find<ServerConfigManager>().Read(key, &block, ValueTypeOf<T>());
    return block;
}

// The block for the player's cohort, if there is one. Its reader decides whether it is valid.
template <class T>
std::optional<T> CohortBlock(std::string_view key) {
    std::optional<T> block(std::in_place);
    if (!ServiceLocator::Find<ServerConfigManager>().ReadForCohort(key, &*block, ValueTypeOf<T>())) block.reset();
    return block;
}

}  // namespace ServerConfig
