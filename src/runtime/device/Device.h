#pragma once

#include <chrono>
#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "kit/Delegate.h"
#include "runtime/Math.h"

struct LocalNotification {
    std::string title;
    std::string message;
    std::chrono::seconds delay{};
    std::string smallIcon = "bell";  // clock, event, heart, message or star
    Color iconColor = Color::White;
};

struct SharedContent {
    std::string text;
    std::string title = {};
    std::string subject = {};
    std::vector<std::filesystem::path> files = {};
    std::string appPackage = {};  // empty: the player chooses the app
    std::string appClass = {};
};

enum class ShareResult { Unknown = 0, Shared = 1, NotShared = 2 };

// What a server sends to this game on this device, even while the game is closed.
struct PushMessage {
    std::string from;
    std::map<std::string, std::string> values;
};
struct PushListener {
    std::string topic;                     // a group of messages that this device gets besides those for its player
    std::string player;                    // the player's id in reports of crashes
    Delegate<const std::string&> onToken;  // with the token by which servers find this device; may change at any time
    Delegate<const PushMessage&> onMessage;
    Delegate<const std::string&> onFailure;  // with the reason
};

// The phone or computer on which the game runs. If a device does not have something, the result of the call says so.
class Device {
  public:
    virtual ~Device() = default;

    // The game as it is installed
    virtual std::string AppId() const = 0;    // "com.company.game"
    virtual std::string Version() const = 0;  // "1.20.3"
    virtual int VersionCode() const = 0;
    virtual std::filesystem::path DataFolder() const = 0;   // stays until the game is removed
    virtual std::filesystem::path CacheFolder() const = 0;  // the system may empty it

    // The device and its owner
    virtual std::string Id() const = 0;        // the same for this game at every start
    virtual std::string Language() const = 0;  // two letters, "fa"
    virtual std::chrono::minutes UtcOffset(std::chrono::sys_seconds at) const = 0;  // local time minus UTC
    virtual float DotsPerInch() const = 0;
    virtual bool IsOnline() const = 0;  // has a network; whether that leads anywhere, only a request can tell

    // Asks for the owner's advertising id; it is empty or all zeros when the owner refuses. The answer may take long,
    // or never come. False if the device has no such id; then no answer comes.
    virtual bool RequestAdvertisingId(Delegate<const std::string&> onAnswer) = 0;

    virtual std::string Clipboard() const = 0;
    virtual bool SetClipboard(const std::string& text) = 0;

    virtual bool HasApp(const std::string& package) const = 0;  // whether another app is there and can be opened

    // Opens a link with the app that the device has for it. False if that fails, or if it is a file or not a link.
    bool OpenLink(const std::string& link);
    static bool IsLink(std::string_view link);  // whether OpenLink would try to open it

    // Shows the notification after its delay, even if the game is closed. Returns the number with which it can be
    // cancelled, or none if the device cannot do that.
    virtual std::optional<int> Schedule(const LocalNotification& notification) = 0;
    virtual void CancelNotification(int number) = 0;

    // Push messages and reports of crashes go together; some devices have neither.
    virtual bool HasPushMessages() const = 0;
    virtual void StartPushMessages(const PushListener& listener) = 0;
    virtual void SubscribeToPushTopic(const std::string& topic) = 0;  // besides the listener's

    // Opens the share sheet. The result comes with the name of the chosen app. False if the device has no share sheet;
    // then no result comes.
    virtual bool Share(const SharedContent& content, Delegate<ShareResult, std::string> onResult = {}) = 0;

  private:
    virtual bool Open(const std::string& link) = 0;
};
