#pragma once

#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <sstream>
#include <variant>

#include "foundation/base/AssetReader.h"
#include "foundation/base/BasicEventManager.h"
#include "foundation/base/ConfigurationManager.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/LocalizationService.h"
#include "foundation/base/SecretStore.h"
#include "foundation/base/TimeScheduler.h"
#include "foundation/base/UndoableStore.h"
#include "tests/support/RecordedEvents.h"

class MemoryStore : public KeyValueStore, public SecretStore, public UndoableStore {
  public:
    int GetInt(std::string_view key, int defaultValue = 0) const override { return Get(key, defaultValue); }
    float GetFloat(std::string_view key, float defaultValue = 0) const override { return Get(key, defaultValue); }
    std::string GetString(std::string_view key, std::string_view defaultValue = {}) const override {
        return Get(key, std::string(defaultValue));
    }
    void SetInt(std::string_view key, int value) override { values.insert_or_assign(std::string(key), value); }
    void SetFloat(std::string_view key, float value) override { values.insert_or_assign(std::string(key), value); }
    void SetString(std::string_view key, std::string_view value) override {
        values.insert_or_assign(std::string(key), std::string(value));
    }
    bool Together(const std::function<void()>& change) override {
        const auto before = values;
        try {
            change();
        } catch (...) {
            values = before;
            throw;
        }
        return true;
    }
    std::function<void()> TogetherWithUndo(const std::function<void()>& change) override {
        const auto before = values;
        Together(change);
        auto changed = values;
        std::erase_if(changed, [&before](const auto& one) {
            const auto found = before.find(one.first);
            return found != before.end() && found->second == one.second;
        });
        return [this, before, changed] {
            for (const auto& [key, value] : changed) values.erase(key);
            values.insert(before.begin(), before.end());
        };
    }
    bool HasKey(std::string_view key) const override { return values.contains(key); }
    std::vector<std::string> KeysWith(std::string_view part) const override {
        std::vector<std::string> found;
        for (const auto& [key, value] : values)
            if (key.find(part) != std::string::npos) found.push_back(key);
        return found;
    }
    void Rename(std::string_view key, std::string_view newKey) override {
        const auto value = values.at(std::string(key));
        DeleteKey(key);
        values.insert_or_assign(std::string(newKey), value);
    }
    void DeleteKey(std::string_view key) override {
        if (auto found = values.find(key); found != values.end()) values.erase(found);
    }
    void DeleteAll() override {
        values.clear();
        secrets.clear();
    }
    void Flush() override {}

    std::string GetSecret(std::string_view key) const override {
        auto found = secrets.find(key);
        return found == secrets.end() ? "" : found->second;
    }
    void SetSecrets(const std::map<std::string, std::string>& changed) override {
        for (const auto& [key, secret] : changed) secrets.insert_or_assign(key, secret);
    }

  private:
    template <class T>
    T Get(std::string_view key, T defaultValue) const {
        auto found = values.find(key);
        const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : defaultValue;
    }

    std::map<std::string, std::variant<int, float, std::string>, std::less<>> values;
    std::map<std::string, std::string, std::less<>> secrets;
};

// A clock that stands still until a test sets or moves it.
class TestClock : public DeviceClock {
  public:
    DateTime now{std::chrono::year(2025) / 3 / 20, std::chrono::hours(12)};

    DateTime UtcNow() const override { return now; }
    void Pass(TimeSpan time) { now = now + time; }
};

class TestLanguages : public LocalizationService {
  public:
    std::string current = "en";
    std::string device = "en";
    std::vector<std::string> all = {"en", "fa"};

    std::string CurrentLanguageCode() const override { return current; }
    void SetCurrentLanguageCode(std::string_view code) override { current = code; }
    std::vector<std::string> AllLanguageCodes() const override { return all; }
    std::string DeviceLanguageCode() const override { return device; }
};

// Assets that a test gives as texts. All others come from the game.
class TestAssets : public AssetReader {
  public:
    std::map<std::string, std::string, std::less<>> texts;

    std::optional<std::string> ReadText(std::string_view path) const override {
        if (auto found = texts.find(path); found != texts.end()) return found->second;
        std::ifstream file("assets/" + std::string(path) + ".json");
        if (!file) return {};
        std::ostringstream text;
        text << file.rdbuf();
        return std::move(text).str();
    }
    std::vector<std::string> List(std::string_view folder) const override {
        std::set<std::string> paths;
        for (const auto& [path, text] : texts)
            if (path.starts_with(folder) && path.rfind('/') == folder.size()) paths.insert(path);
        std::error_code missing;
        for (const auto& file : std::filesystem::directory_iterator("assets/" + std::string(folder), missing))
            if (file.path().extension() == ".json")
                paths.insert(std::string(folder) + '/' + file.path().stem().string());
        return {paths.begin(), paths.end()};
    }
};

// A fresh service registry with fakes for what the game needs from the device. Tests register what else they need.
//
//     struct LifeManagerTest : testing::Test { TestServices services; };
//     services.clock.Pass(std::chrono::minutes(30));
//     services.scheduler.AdvanceTime(0.5f);
class TestServices {
  public:
    TestServices() {
        ServiceLocator::Clear();
        ServiceLocator::Init();
        for (Service* service :
             std::initializer_list<Service*>{&store, &clock, &languages, &assets, &events, &configurations, &scheduler})
            ServiceLocator::Register(*service);
        events.Register(recorded);
    }
    ~TestServices() { ServiceLocator::Clear(); }
    TestServices(const TestServices&) = delete;

    MemoryStore store;
    TestClock clock;
    TestLanguages languages;
    TestAssets assets;
    BasicEventManager events;
    ConfigurationManager configurations;
    TimeScheduler scheduler;
    RecordedEvents recorded;
};
