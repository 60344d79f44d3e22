/*
 * Decides which server addresses the game uses. The environment selects a list of repositories and
 * a set of default addresses; the repositories are asked one after another until one gives a
 * usable list. That list is stored as text and becomes current through SetCurrentServerUrls, which
 * also runs at the start, so the game can work with saved or default addresses while the request
 * is under way.
 */
#include "server/client/URLRepositoryService.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <optional>

#include "foundation/base/Authored.h"
#include "foundation/base/DebugPro.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/Json.h"
#include "kit/ValueType.h"

namespace {

constexpr const char* SavedUrlsKey = "GAME_SERVER_URLS";

struct URLRepositoryLogTag : LogTag {};
const Named<URLRepositoryLogTag, LogTag> namedTag("Zoror3.Bundles.URLRepository.URLRepositoryLogTag");

struct URLRepositorySettings {
    // Applies if the authored settings name no environment.
    ServerEnvironment serverEnvironment = ServerEnvironment::Production;
    std::vector<std::string> productionURLRepositories;
    URLs productionURLS;
    std::vector<std::string> stageURLRepositories;
    URLs stageURLS;

    void Describe(Fields& field) {
        field("serverEnvironment", serverEnvironment);
        field("productionURLRepositories", productionURLRepositories);
        field("productionURLS", productionURLS);
        field("stageURLRepositories", stageURLRepositories);
        field("stageURLS", stageURLS);
    }
};
const Named<SettingsConfigurer<URLRepositorySettings>, AuthoredConfiguration> named("URLRepositoryConfigurer");

// Returns nothing if the text is something else, such as a hotel's login page.
std::optional<URLs> ReadUrls(const std::string& document) {
    Json tree;
    URLs urls;
    if (!ParseJson(document, tree) || !tree.is_object() || !FromTree(tree, urls)) return {};
    // A JSON object with quite different keys can be read without an error and leaves every
    // address empty, so at least one must be filled. CloudSaveServer does not count: a list with
    // nothing else is turned down.
    const bool hasAny =
        !(urls.QuillmarkServer + urls.QuillmarkFailServer + urls.TessaloomLiveopsServer + urls.JWTServer).empty();
    return hasAny ? std::optional(urls) : std::nullopt;
}

}  // namespace

void URLs::Describe(Fields& field) {
    field("QuillmarkServer", QuillmarkServer);
    field("QuillmarkFailServer", QuillmarkFailServer);
    field("TessaloomLiveopsServer", TessaloomLiveopsServer);
    field("JWTServer", JWTServer);
    field("CloudSaveServer", CloudSaveServer);
}

URLRepositoryService::URLRepositoryService() {
    SetServerEnvironment(Authored<URLRepositorySettings>().serverEnvironment);
}

void URLRepositoryService::SetServerEnvironment(ServerEnvironment environment) {
    const auto settings = Authored<URLRepositorySettings>();
    const bool isStage = environment == ServerEnvironment::Stage;
    if (isStage) DebugPro::LogWarning<URLRepositoryLogTag>("Setting URL Repository for Stage.");
    urlRepositories = isStage ? settings.stageURLRepositories : settings.productionURLRepositories;
    defaultURLs = isStage ? settings.stageURLS : settings.productionURLS;
    if (urlRepositories.empty())
        DebugPro::LogWarning<URLRepositoryLogTag>("URL repositories list is empty. Cannot check for new URLs.");
    // The answer may come much later, so the next line sets addresses for the meantime. Should it
    // come at once, nothing is lost, as SaveNewUrls has stored the list and the next line reads it
    // again.
    AskRepository(0);
    SetCurrentServerUrls();
}

void URLRepositoryService::SetCurrentServerUrls() {
    const std::string saved = KeyValues().GetString(SavedUrlsKey);
    const std::optional<URLs> urls = ReadUrls(saved);
    // Having nothing saved is normal, as on a first start, and is not logged as an error.
    if (!saved.empty() && !urls)
        DebugPro::LogError<URLRepositoryLogTag>(
            "Failed to deserialize saved URLs. Using default. Error: It is no list of addresses");
    // A saved list replaces the defaults as a whole, not address by address. If it has only a
    // JWTServer, QuillmarkServer is empty, and ServerConfigRequest counts as not connected unless
    // it was given another server.
    currentUrls = urls.value_or(defaultURLs);
    // The one address with a default of its own, so a saved list that lacks it remains usable.
    if (currentUrls.CloudSaveServer.empty()) currentUrls.CloudSaveServer = defaultURLs.CloudSaveServer;
}

void URLRepositoryService::AskRepository(std::size_t index) {
    // Ends the search after the last repository, or at once if there are none. The current
    // addresses then stay as they are.
    if (index >= urlRepositories.size()) return;
    // The request has an empty path, so the repository's address alone decides where it goes. The
    // handler is shared, and the next repository is asked only after the one before has answered.
    repository.baseURI = urlRepositories[index];
    repository.Send(HttpRequest<>(""), {*this, [this, index](const HttpResponse<>& response) {
                                            // A successful status is not enough, since a login
                                            // page can come with 200 as well. Such an answer moves
                                            // on to the next repository, just like a failure.
                                            if (response.IsShowingSuccess() && ReadUrls(response.rawBody))
                                                SaveNewUrls(response.rawBody);
                                            else
                                                AskRepository(index + 1);
                                        }});
}

void URLRepositoryService::SaveNewUrls(const std::string& document) {
    KeyValueStore& store = KeyValues();
    // Stores the text as it came, not the fields read from it. Callers must have checked it with
    // ReadUrls, or it would replace a good list with one that cannot be read.
    store.SetString(SavedUrlsKey, document);
    store.Flush();
    SetCurrentServerUrls();
}
