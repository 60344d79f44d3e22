#include "foundation/base/RetrierManager.h"

#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "kit/Log.h"

void RetrierManager::SetBuilder(std::string_view name, Builder builder) {
    builders.insert_or_assign(std::string(name), std::move(builder));
}

RetrierRunner& RetrierManager::CreateRunner(std::string_view name) {
    auto builder = builders.find(name);
    const Ptr<RetrierRunner> runner = builder == builders.end() ? nullptr : builder->second(*this);
    if (!runner) throw std::runtime_error(fmt::format("No request is called {}.", name));
    runner->builderName = name;
    return *runner;
}

void RetrierManager::Remove(const RetrierRunner& runner) {
    std::erase_if(runners, [&](const auto& own) { return own.get() == &runner; });
    if (runner.isSaved) Save();
}

void RetrierManager::Save() const {
    Json records = Json::array();
    for (const std::string& text : unreadRecords) ParseJson(text, records.emplace_back());
    for (const auto& runner : runners) {
        if (!runner->isSaved || !builders.contains(runner->builderName)) continue;
        Json& record = records.emplace_back();
        record["id"] = runner->id;
        record["key"] = runner->builderName;
        runner->args.ToTree(record["args"]);
    }
    dataString.Set(JsonText(Json{{"runners", std::move(records)}}));
}

void RetrierManager::Load() {
    const std::string text = dataString.Get();
    if (text.empty()) return;
    Json stored;
    const JsonResult result = ParseJson(text, stored);
    if (!result || !stored.is_object() || !stored["runners"].is_array()) {
        LogError(fmt::format("The stored requests of {0} cannot be read; they are kept under {0}_Unread. {1}", key,
                             result.Text()));
        PersistentString(key + "_Unread").Set(text);
        return;
    }

    // All requests are restored before the first one runs: an early answer saves the list as it is then.
    unreadRecords.clear();
    std::vector<Ref<RetrierRunner>> restored;
    for (const Json& record : stored["runners"])
        if (Ptr<RetrierRunner> runner = Restore(record)) restored.emplace_back(*runner);
    for (const Ref<RetrierRunner>& runner : restored)
        if (runner) runner->Run();
}

// Returns nullptr when the request is running already or cannot be made.
Ptr<RetrierRunner> RetrierManager::Restore(const Json& record) {
    const auto textOf = [&record](const char* name) {
        auto found = record.find(name);
        return found != record.end() && found->is_string() ? found->get<std::string>() : std::string();
    };
    const std::string id = record.is_object() ? textOf("id") : std::string();
    const std::string builderName = record.is_object() ? textOf("key") : std::string();
    if (id.empty() || !builders.contains(builderName)) {
        LogError(fmt::format("A stored request of {} cannot be made again, and is kept: {}", key, JsonText(record)));
        unreadRecords.push_back(JsonText(record));
        return nullptr;
    }
    if (std::ranges::find(runners, id, &RetrierRunner::id) != runners.end()) return nullptr;
    RetrierRunner& runner = CreateRunner(builderName);
    runner.id = id;
    runner.isSaved = true;
    if (auto args = record.find("args"); args != record.end() && args->is_object()) runner.args.FromTree(*args);
    return runner;
}
