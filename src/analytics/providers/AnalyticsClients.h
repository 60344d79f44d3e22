#pragma once

#include <array>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "analytics/ResourcesEvent.h"
#include "analytics/Revenue.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Describe.h"

// What the game needs from the libraries of analytics services, which only some devices have. If one is missing,
// nothing is sent to it.

class GameAnalyticsClient : public virtual Service {
  public:
    enum class Progress { Start, Complete, Fail };
    enum class AdAction { Request, Show, FailedShow, RewardReceived };
    enum class AdType { RewardedVideo, Interstitial, Undefined };
    using Dimensions = std::array<std::vector<std::string>, 3>;  // the values that each of them may have
    struct Purchase {
        std::string currency;
        int cents = 0;
        std::string itemType;
        std::string itemId;
        std::string cartType;
        std::string receipt;
        std::string signature;
    };

    virtual void Initialize(const std::string& gameKey, const std::string& secretKey, const Dimensions& dimensions) = 0;
    virtual void SetDimension(int number, const std::string& value) = 0;  // 1 to 3
    virtual void SendDesign(const std::string& id, std::optional<float> value) = 0;
    virtual void SendProgression(Progress progress, const std::vector<std::string>& steps) = 0;
    virtual void SendBusiness(const Purchase& purchase) = 0;
    virtual void SendResource(const AnalyticsData_ResourcesEvent& change) = 0;
    virtual void SendAd(AdAction action, AdType type, const std::string& network, const std::string& placement) = 0;
};

// A service that finds out which advert brought a player to the game. It identifies events by short tokens.
class AttributionClient : public virtual Service {
  public:
    struct Settings {
        void Describe(Fields& field);

        std::string appToken;
        bool isProduction = true;
        int logLevel = 3;  // 7 is silence
        bool sendInBackground = false;
        bool eventBuffering = false;
        bool launchDeferredDeeplink = true;
    };
    struct Event {
        std::string token;
        std::string transactionId = {};
        std::optional<Revenue> revenue = {};
        std::vector<std::pair<std::string, std::string>> parameters = {};
    };

    virtual void Start(const Settings& settings) = 0;
    virtual void Track(const Event& event) = 0;
};
class AdjustClient : public AttributionClient {};
class AdTraceClient : public AttributionClient {};

class MetrixClient : public virtual Service {
  public:
    virtual void Initialize(const std::string& applicationId) = 0;
    virtual void SetStore(std::string_view name) = 0;
    virtual void SendEvent(const std::string& token) = 0;
    virtual void SendRevenue(const std::string& token, double amount, int currencyCode) = 0;
};

class FirebaseClient : public virtual Service {
  public:
    struct Purchase {
        std::string sku;  // sent as "Purchase_sku"; the others have the service's own names
        std::string currency;
        double value = 0;
    };

    virtual bool IsInitialized() const = 0;
    virtual void LogEvent(const std::string& name) = 0;
    virtual void LogEvent(const std::string& name, const Purchase& purchase) = 0;
    virtual void LogStandardPurchase(const Purchase& purchase) = 0;  // under the service's name for it
};

class CrashReportClient : public virtual Service {
  public:
    virtual void SetAnalyticsEnabled(bool isEnabled) = 0;
    virtual void SetCrashesEnabled(bool isEnabled) = 0;
    virtual void ReportUnhandledExceptions() = 0;
};
