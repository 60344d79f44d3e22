/*
 * Implements Device for a desktop computer. Facts about the game come from the Installed record
 * that the constructor takes over, and the system is asked for the rest. What a computer lacks is
 * refused at once with false or an empty result, or does nothing.
 */
#pragma once

#include "runtime/device/Device.h"

// A computer: no notifications from a closed game, no share sheet and no advertising id.
class DesktopDevice : public Device {
  public:
    struct Installed {
        // Used with appId to name the data folder.
        std::string company;
        // Also goes into the cache folder and the device id, so another value leads to other
        // folders and another id.
        std::string appId;
        std::string version;
        int versionCode = 0;
        bool hasServerHere = false;  // the server is on this computer, so no network is needed
    };
    explicit DesktopDevice(Installed installed) : installed(std::move(installed)) {}

    std::string AppId() const override { return installed.appId; }
    std::string Version() const override { return installed.version; }
    int VersionCode() const override { return installed.versionCode; }
    std::filesystem::path DataFolder() const override;
    std::filesystem::path CacheFolder() const override;

    std::string Id() const override;
    std::string Language() const override;
    std::chrono::minutes UtcOffset(std::chrono::sys_seconds at) const override;
    float DotsPerInch() const override;
    bool IsOnline() const override;
    // False tells the caller that the delegate will not be called.
    bool RequestAdvertisingId(Delegate<const std::string&>) override { return false; }

    std::string Clipboard() const override;
    bool SetClipboard(const std::string& text) override;

    bool HasApp(const std::string&) const override { return false; }
    // Without a number there is nothing to cancel, so CancelNotification can stay empty.
    std::optional<int> Schedule(const LocalNotification&) override { return {}; }
    void CancelNotification(int) override {}
    bool HasPushMessages() const override { return false; }
    void StartPushMessages(const PushListener&) override {}
    void SubscribeToPushTopic(const std::string&) override {}
    bool Share(const SharedContent&, Delegate<ShareResult, std::string>) override { return false; }

  private:
    // Private, so that callers go through OpenLink, which turns away files and texts without a
    // scheme first.
    bool Open(const std::string& link) override;

    Installed installed;
};
