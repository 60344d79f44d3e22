#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "ads/view/house/Creative.h"
#include "kit/Ptr.h"
#include "kit/Signal.h"
#include "runtime/network/Web.h"

enum class EngagementType { IMP = 0, CLK = 1, INT = 2, VOI = 3 };  // shown, tapped, unused, heard

struct FennicSettings {
    std::string baseUrl;      // of the advert server; without one there are no adverts
    std::string publicIpUrl;  // answers with the device's public address

    void Describe(Fields& field);
};

// Fetches the maker's own adverts once in each run, with their pictures and sounds, and reports what players do with
// them. If the list cannot be fetched, it tries again, four times in all.
class FennicManager : public Living {
  public:
    FennicManager();

    bool IsReady() const { return isReady; }
    Signal<> OnGetAdsComplete;  // raised once

    // The first advert of this type whose file has been downloaded.
    Ptr<const ActiveAd> GetActiveAd(AdType type) const;
    void Report(EngagementType type, const Creative& creative) const;  // sent at once, and not repeated if lost

    static std::filesystem::path FileOf(const Creative& creative);
    static std::string SpriteFor(const std::filesystem::path& picture);  // empty when it cannot be read

  private:
    static std::filesystem::path Folder();  // where pictures and sounds lie; the system may empty it
    void Begin();
    void GetAds();
    void AskForCreatives();
    void OnCreatives(const WebAnswer& answer);
    void LoadNext();
    void Add(const Creative& creative, const std::filesystem::path& file);
    void Finish();

    WebHeaders Headers() const;
    std::string EndPoint(std::string_view route) const;

    const FennicSettings settings;
    const std::string apiToken;
    std::string publicIp;
    std::string googleAdId;
    std::vector<Creative> waiting;  // those whose files are still to come, the next one last
    std::vector<ActiveAd> ads;
    bool hasBegun = false;
    int currentTryCount = 0;
    bool isReady = false;
};
