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
    std::string publicIpUrl;  // answers with the address that one comes from

    void Describe(Fields& field);
};

// Gets the maker's own adverts once a run, with their pictures and sounds, and reports what becomes of them. While the
// list cannot be had it tries again, four times in all.
class FennicManager : public Living {
  public:
    FennicManager();

    bool IsReady() const { return isReady; }
    Signal<> OnGetAdsComplete;  // once

    // The first of its kind whose file has come.
    Ptr<const ActiveAd> GetActiveAd(AdType type) const;
    void Report(EngagementType type, const Creative& creative) const;  // at once; one that gets lost stays lost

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
