#pragma once

#include <optional>

#include "ads/view/house/FennicManager.h"
#include "ads/view/house/ProductPlacementRequest.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Question.h"

// The server's block productPlacement: which adverts of the maker's own run, and how often.
struct ProductPlacementServerConfig {
    struct Provider {
        std::string provider;
        int priority = 0;
        void Describe(Fields& field);
    };
    struct Splash {
        bool enabled = false;
        int maximumDisplays = 0;  // in each revision
        std::string revision;     // a new one counts from 0
        void Describe(Fields& field);
    };
    struct Switch {
        bool enabled = false;
        void Describe(Fields& field);
    };
    struct PopUp {
        bool enabled = false;
        bool showOncePerColdLaunch = false;
        void Describe(Fields& field);
    };

    bool enabled = false;
    std::vector<Provider> providers;
    Splash splash;
    Switch banner;
    PopUp popup;
    Switch interstitialAudio;

    bool AllowsFennic() const;
    void Describe(Fields& field);
};

// Shows the maker's own adverts in fixed places. What it may do in this run is what an earlier one was told; where that
// is nothing, no server is asked. An advert whose picture is not there yet is not waited for.
class ProductPlacementService : public virtual Service {
  public:
    ProductPlacementService();

    // Of this run; off, whatever stands in it, where the house's provider is not the first.
    const ProductPlacementServerConfig& Policy() const { return policy; }
    bool IsActivated() const { return fennic.has_value(); }  // the server is asked, as some format is on
    bool IsReady() const { return fennic && fennic->IsReady(); }
    Signal<> OnInventoryReady;

    Ptr<const ActiveAd> GetActiveAd(AdType type) const;  // none before all is ready
    // A button leads to a popup of the same campaign, or there is none.
    bool HasUsablePopUpButtonPair() const;
    void Report(EngagementType type, const Creative& creative) const;

    // Runs one request through its course, with word of it for analytics. `show` shows the advert of the format, and
    // says whether it could; there is none where it is seen already.
    using Show = Question<bool, const ActiveAd&>;
    ProductPlacementResult Request(ProductPlacementFormat format, std::string_view placementId, bool isEnabled,
                                   const Show& show) const;
    // The same with an advert that an earlier run has kept.
    ProductPlacementResult Request(ProductPlacementFormat format, std::string_view placementId,
                                   const ActiveAd& kept) const;
    void TellEntryClicked() const;
    void OpenLink(const Creative& creative) const;

  private:
    const ProductPlacementServerConfig policy;
    std::optional<FennicManager> fennic;
};
