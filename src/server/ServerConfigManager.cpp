#include "server/ServerConfigManager.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "foundation/base/AssetReader.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "server/AnswerReading.h"
#include "server/CohortBlocks.h"
#include "server/ITimeManager.h"

namespace {

// The document as it is stored, key by key.
const PersistentBool storedDebug("UpdateData_debug");
const PersistentBool storedTest("UpdateData_test");
const PersistentString storedStatus("UpdateData_status");
const PersistentString storedCountry("UpdateData_country");
const PersistentString storedCohort("UpdateData_cohort");
const PersistentLong storedServerTime("serverTimeKey");
const PersistentString storedInstagram("UpdateData_links_instagram");
const PersistentString storedTelegram("UpdateData_links_telegram");
const PersistentString storedMarket("UpdateData_links_market");
const PersistentString storedBlocks("config_serverData");
const PersistentString storedCohortBlocks("cohortConfig_serverData");
const PersistentInt storedVersion("UpdateDataAppVersion");

std::shared_ptr<const Json> ObjectIn(const std::string& text) {
    Json tree;
    if (!ParseJson(text, tree) || !tree.is_object()) return nullptr;
    return std::make_shared<const Json>(std::move(tree));
}

std::shared_ptr<Json> ObjectAt(const Json& document, std::string_view key) {
    const auto found = document.find(key);
    return found != document.end() && found->is_object() ? std::make_shared<Json>(*found) : nullptr;
}

void LogFaults(std::string_view key, const JsonResult& result) {
    if (!result.problems.empty()) LogError(fmt::format("The server's {} has faults: {}", key, result.Text()));
}

}  // namespace

void ServerConfigData::Links::Describe(Fields& field) {
    field("market", market);
    field("instagram", instagram);
    field("telegram", telegram);
}

void ServerConfigData::Describe(Fields& field) {
    field("status", status);
    field("country", country);
    field("cohort", cohort);
    field("serverTimeUtc", serverTimeUtc);
    field("test", test);
    field("debug", debug);
    field("links", links);
}

ServerConfigManager::ServerConfigManager(int versionCode) : versionCode(versionCode) {
    ReadAsset("server/document", &data, ValueTypeOf<ServerConfigData>());
    // A newer version may need blocks that the older one's document does not have.
    if (KeyValues().HasKey("UpdateData_cohort") && storedVersion.Get() >= versionCode) Load();
}

void ServerConfigManager::Read(std::string_view key, void* block, const ValueType& type) const {
    if (blocks) {
        const auto found = blocks->find(key);
        // Some servers send null for a block that they leave out.
        if (found != blocks->end() && !found->is_null()) return LogFaults(key, ReadAnswer(*found, block, type));
    }
    ReadAsset(fmt::format("server/config/{}", key), block, type);
}

bool ServerConfigManager::ReadForCohort(std::string_view key, void* block, const ValueType& type) const {
    if (!cohortBlocks) return false;
    const auto found = cohortBlocks->find(key);
    if (found == cohortBlocks->end()) return false;
    LogFaults(key, ReadAnswer(*found, block, type));
    return true;
}

bool ServerConfigManager::Take(std::string_view document) {
    Json tree;
    return ParseJson(document, tree) && TakeParsed(tree);
}

bool ServerConfigManager::TakeParsed(const Json& document) {
    const auto newBlocks = document.is_object() ? ObjectAt(document, "config") : nullptr;
    if (!newBlocks) return false;
    ServerConfigData newData;
    LogFaults("document", ReadAnswer(document, newData));
    data = std::move(newData);
    isFresh = true;
    cohortBlocks = ObjectAt(document, "cohortConfig");
    if (cohortBlocks) ApplyCohortBlocks(*cohortBlocks, *newBlocks);
    blocks = newBlocks;
    if (ServiceLocator::Has<ITimeManager>()) ServerTime().RefreshTimeSyncWithServer(data.serverTimeUtc);
    Save();
    Events().Propagate(ServerConfigEvent(), this);
    return true;
}

void ServerConfigManager::UpdateServerTime(std::int64_t time) {
    if (time <= 0) return;
    data.serverTimeUtc = time;
    storedServerTime.Set(time);
}

void ServerConfigManager::RestoreBuiltIn() {
    storedVersion.Set(0);
    data = {};
    ReadAsset("server/document", &data, ValueTypeOf<ServerConfigData>());
    blocks = cohortBlocks = nullptr;
    Events().Propagate(ServerConfigEvent(), this);
}

void ServerConfigManager::Load() {
    data.debug = storedDebug.Get();
    data.test = storedTest.Get();
    data.status = storedStatus.Get(data.status);
    data.country = storedCountry.Get();
    data.cohort = storedCohort.Get();
    data.serverTimeUtc = storedServerTime.Get();
    data.links = {storedMarket.Get(), storedInstagram.Get(data.links.instagram),
                  storedTelegram.Get(data.links.telegram)};
    blocks = ObjectIn(storedBlocks.Get("{}"));
    cohortBlocks = ObjectIn(storedCohortBlocks.Get("{}"));
}

void ServerConfigManager::Save() const {
    KeyValues().Together([this] {
        storedDebug.Set(data.debug);
        storedTest.Set(data.test);
        storedStatus.Set(data.status);
        storedCountry.Set(data.country);
        storedCohort.Set(data.cohort);
        if (data.serverTimeUtc > 0) storedServerTime.Set(data.serverTimeUtc);
        storedInstagram.Set(data.links.instagram);
        storedTelegram.Set(data.links.telegram);
        storedMarket.Set(data.links.market);
        storedBlocks.Set(JsonText(*blocks));
        storedCohortBlocks.Set(cohortBlocks ? JsonText(*cohortBlocks) : "{}");
        storedVersion.Set(versionCode);
    });
}
