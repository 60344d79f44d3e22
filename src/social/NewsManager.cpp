/*
 * Sorts the server's news for this version into unseen and seen, and moves the unseen over when
 * SetNewNewsesOld is called. A piece of news counts as seen if the store has a key made from its
 * id, so the split outlasts a restart. Initialize runs in the constructor and again on a
 * ServerConfigEvent, and rebuilds both lists from the configuration.
 */
#include "social/NewsManager.h"

#include <fmt/format.h>

#include "foundation/base/KeyValueStore.h"
#include "kit/Numbers.h"
#include "kit/ValueType.h"

namespace {
std::string SeenKey(const News& news) { return fmt::format("News_Id_{}", news.id); }
}  // namespace

void News::Describe(Fields& field) {
    field("id", id);
    field("iconIndex", iconIndex);
    field("title", title);
    field("description", description);
    field("link", link);
    field("specificVersion", specificVersion);
    field("lessVersion", lessVersion);
}

// Only the first two numbers count: "1.20.3" is read as 1.2.
NewsManager::NewsManager(std::string_view version) {
    const std::size_t minor = version.find('.');
    // Without a second dot the whole text is read. If ToNumber finds no number in it, the version
    // is 0.
    const std::size_t rest = minor == version.npos ? version.npos : version.find('.', minor + 1);
    appVersion = ToNumber<float>(version.substr(0, rest)).value_or(0);
    Initialize();
}

void NewsManager::Initialize() {
    newValidNewses.clear();
    oldValidNewses.clear();
    const KeyValueStore& store = KeyValues();
    for (const News& news : ServerConfig::Block<std::vector<News>>("newses")) {
        const bool isForAll = news.specificVersion <= 0 && news.lessVersion <= 0;
        // One matching condition is enough. In version 1.2, news for exactly 1.1 is dropped, while
        // news for exactly 1.2 or for versions up to 1.2 stays.
        if (!isForAll && news.specificVersion != appVersion && news.lessVersion < appVersion) continue;
        (store.HasKey(SeenKey(news)) ? oldValidNewses : newValidNewses).push_back(news);
    }
    if (HaveNewNews()) Events().Propagate(NewNewsesReceivedEvent(), this);
}

void NewsManager::SetNewNewsesOld() {
    if (!HaveNewNews()) return;
    KeyValues().Together([this] {
        // Initialize looks for the key alone, not for the number stored under it.
        for (const News& news : newValidNewses) KeyValues().SetInt(SeenKey(news), news.id);
    });
    oldValidNewses.insert(oldValidNewses.begin(), newValidNewses.begin(), newValidNewses.end());
    newValidNewses.clear();
    Events().Propagate(NewsesGottenOldEvent(), this);
}
