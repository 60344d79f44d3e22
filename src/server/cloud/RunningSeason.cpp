/*
 * Gives gift codes and saves access to the season pass without its headers. Each function looks
 * the controller up anew, as a season may start or end between calls.
 */
#include "server/cloud/RunningSeason.h"

#include "foundation/base/Completion.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/seasonpass/Popup_SeasonPassGoldenTicketShop.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "ui/popups/Popup_FetchableWrapper.h"

using SeasonPass::Popup_SeasonPassGoldenTicketShop;
using SeasonPass::SeasonPassEventController;

namespace {

Ptr<SeasonPassEventController> Season() { return Running<SeasonPassEventController>(); }

}  // namespace

std::vector<StoredValue> RunningSeason::ForCloudSave() {
    return Season() ? Season()->stored.ForCloudSave() : std::vector<StoredValue>();
}

bool RunningSeason::LacksGoldenTicket() { return Season() && !Season()->IsGoldenTicketPurchased(); }

// Needs a running season, like CelebrateGoldenTicket, so callers must ask LacksGoldenTicket first.
void RunningSeason::StoreGoldenTicket() { Season()->stored.isGoldenTicketPurchased.Set(true); }

void RunningSeason::CelebrateGoldenTicket(Delegate<> onCelebrated) {
    SeasonPassEventController& season = *Season();
    const Completion celebrated(std::move(onCelebrated));
    // Comes before the popup, which opens asynchronously, so the benefits do not wait for it.
    season.ticket.GoToGoldenTicketIsPurchasedMode();
    const auto celebrate = [&season, celebrated](Popup_SeasonPassGoldenTicketShop& popup) {
        // The popup must know its season before it can celebrate. The caller hears of the end when
        // the player closes it.
        popup.Setup(season);
        popup.ShowCelebration();
        popup.OnCloseEvent.Add({season, [celebrated] { celebrated(); }});
    };
    OpenPopupAsync<Popup_SeasonPassGoldenTicketShop>(season.data.Look("Popup_SeasonPassGoldenTicketShop"),
                                                     {season, celebrate});
}
