#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/DebugPro.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/journeyoffer/JourneyOfferEventController.h"
#include "liveops/events/journeyoffer/Popup_JourneyOffer.h"
#include "shell/framework/GameManager.h"

namespace JourneyOffer {

namespace {

using Offer = JourneyOfferEventController;

struct JourneyOfferLiveOpsLogTag : LogTag {};
const Named<JourneyOfferLiveOpsLogTag, LogTag> namedTag("Zoror3.LiveOps.JourneyOffer.JourneyOfferLiveOpsLogTag");

bool RequireOpenPopup(std::string_view error) {
    const bool isOpen = bool(GameManager::Instance()->GetPopup<Popup_JourneyOffer>());
    if (!isOpen) DebugPro::LogError<JourneyOfferLiveOpsLogTag>(error);
    return isOpen;
}

void Buy() {
    WithRunning<Offer>([](Offer& offer) {
        if (RequireOpenPopup("Can not buy JourneyOffer. The Popup needs to be opened first!"))
            offer.Debug_BuyJourneyOffer();
    });
}

void SetWins(int count) {
    WithRunning<Offer>([count](const Offer& offer) {
        if (count >= 0) offer.Stored().wins.Set(count);
    });
}

void SetShownWins(int count) {
    WithRunning<Offer>([count](const Offer& offer) {
        if (RequireOpenPopup("Can not update count in JourneyOffer. The Popup needs to be opened first!") && count >= 0)
            offer.Stored().shownWins.Set(count);
    });
}

class JourneyOfferDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("JourneyOffer", 34);
        option("Buy JourneyOffer Item", Buy);
        option("Set JourneyOffer Game win count", SetWins, "count");
        option("Reset JourneyOffer Game count", [] { SetWins(0); });
        option("Set JourneyOffer Popup shown count", SetShownWins, "count");
    }
};

const Named<JourneyOfferDevOptions, DevelopmentOptionsDefinition> named("JourneyOfferDevOptions");

}  // namespace

}  // namespace JourneyOffer
