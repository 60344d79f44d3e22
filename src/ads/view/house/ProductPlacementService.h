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
        int maximumDisplays = 0;  // for each revision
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

// Shows the maker's own adverts in fixed places. An earlier run has stored what this one may do; if that is nothing, no
// server is asked. It never waits for an advert whose picture has not been downloaded yet.
class ProductPlacementService : public virtual Service {
  public:
    ProductPlacementService();

    // The policy of this run. If the house's provider is not the first, everything in it is off.
    const ProductPlacementServerConfig& Policy() const { return policy; }
    // Asks the server for adverts, at most once. Only a splash that may still be shown needs this call.
    void Activate();
    bool IsActivated() const { return fennic.has_value(); }
    bool IsReady() const { return fennic && fennic->IsReady(); }
    Signal<> OnInventoryReady;

    Ptr<const ActiveAd> GetActiveAd(AdType type) const;  // none until everything is ready
    // Whether there is an advert for the button, and one of the same campaign for the popup that it opens.
    bool HasUsablePopUpButtonPair() const;
    void Report(EngagementType type, const Creative& creative) const;

    // Handles one request and reports it to analytics. `show` shows the advert and returns whether it could. It may be
    // empty if the advert is on the screen already.
    using Show = Question<bool, const ActiveAd&>;
    ProductPlacementResult Request(ProductPlacementFormat format, std::string_view placementId, bool isEnabled,
                                   const Show& show) const;
    // The same for an advert that an earlier run has stored.
    ProductPlacementResult Request(ProductPlacementFormat format, std::string_view placementId,
                                   const ActiveAd& kept) const;
    void TellEntryClicked() const;
    void OpenLink(const Creative& creative) const;

  private:
    const ProductPlacementServerConfig policy;
    std::optional<FennicManager> fennic;
};
