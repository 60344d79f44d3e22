#pragma once

#include <map>
#include <set>
#include <utility>

#include "runtime/device/Device.h"

// A phone that can do everything. Tests set what it answers, and read what it was asked for.
class FakeDevice : public Device {
  public:
    std::string appId = "com.company.game";
    std::string version = "1.2.3";
    int versionCode = 123;
    std::filesystem::path dataFolder, cacheFolder;
    std::string id = "device";
    std::optional<std::string> advertisingId = "advertising";  // none: the device does not have one
    bool answersForAdvertisingId = true;
    Delegate<const std::string&> tellAdvertisingId;  // set once the game has asked; call it to answer late
    std::string language = "en";
    std::chrono::minutes utcOffset{0};
    float dotsPerInch = 320;
    bool isOnline = true;

    std::string clipboard;
    std::vector<std::string> openedLinks;
    std::map<int, LocalNotification> notifications;
    bool hasPushMessages = false;
    std::optional<PushListener> push;  // set once the game listens; call it as the push server
    std::vector<std::string> pushTopics;
    std::set<std::string> apps;  // the other apps on the phone
    bool hasShareSheet = true;
    std::vector<SharedContent> shared;
    Delegate<ShareResult, std::string> shareResult;  // call it to share, or not, as the player

    std::string AppId() const override { return appId; }
    std::string Version() const override { return version; }
    int VersionCode() const override { return versionCode; }
    std::filesystem::path DataFolder() const override { return dataFolder; }
    std::filesystem::path CacheFolder() const override { return cacheFolder; }
    std::string Id() const override { return id; }
    std::string Language() const override { return language; }
    std::chrono::minutes UtcOffset(std::chrono::sys_seconds) const override { return utcOffset; }
    float DotsPerInch() const override { return dotsPerInch; }
    bool IsOnline() const override { return isOnline; }
    bool RequestAdvertisingId(Delegate<const std::string&> onAnswer) override {
        tellAdvertisingId = onAnswer;
        if (advertisingId && answersForAdvertisingId) onAnswer(*advertisingId);
        return advertisingId.has_value();
    }

    std::string Clipboard() const override { return clipboard; }
    bool SetClipboard(const std::string& text) override {
        clipboard = text;
        return true;
    }
    bool HasApp(const std::string& package) const override { return apps.contains(package); }
    std::optional<int> Schedule(const LocalNotification& notification) override {
        notifications[++lastNotification] = notification;
        return lastNotification;
    }
    void CancelNotification(int number) override { notifications.erase(number); }
    bool HasPushMessages() const override { return hasPushMessages; }
    void StartPushMessages(const PushListener& listener) override { push = listener; }
    void SubscribeToPushTopic(const std::string& topic) override { pushTopics.push_back(topic); }
    bool Share(const SharedContent& content, Delegate<ShareResult, std::string> onResult) override {
        if (!hasShareSheet) return false;
        shared.push_back(content);
        shareResult = std::move(onResult);
        return true;
    }

  private:
    bool Open(const std::string& link) override {
        openedLinks.push_back(link);
        return true;
    }

    int lastNotification = 0;
};
