/*
 * Hands out a fixed number of coins for each web page that the player visits. Setup connects each
 * item to a row of the table below, and the index of that row is what Visit, CollectOnReturn and
 * Collect pass on. A click opens the page and stores its key, and the coins follow once the game
 * has the focus again. If the game was ended in between, the next Appear finds the stored key and
 * takes up the collecting from there.
 */
#include "economy/view/shop/FreeCoins.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/ResourcePlace.h"
#include "analytics/ShopEvents.h"
#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Text.h"
#include "kit/ValueType.h"
#include "runtime/device/Device.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/Localization.h"
#include "shell/framework/ScreenPlaces.h"
#include "ui/popups/Popup_ConfirmBox.h"

const Named<FreeCoins, Base> named("Zoror3.Shop.FreeCoins");

namespace {

constexpr int FreeCoinReward = 800;

struct SocialLinks {
    void Describe(Fields& field) { field("Rubika", rubika); }
    std::string rubika;
};
struct Survey {
    void Describe(Fields& field) { field("link", link); }
    std::string link;
};

// The key of the page that the player visited last. It is stored, as the phone may end the game meanwhile.
const PersistentString visitedPage("FreeCoins_VisitedPage");

template <class Event>
void Report(std::string_view gamePage) {
    AnalyticsManager::SendEvent(Event(gamePage, FreeCoinReward));
}

struct WebPage {
    std::string_view key;  // its stored value is not 0 once the coins were given
    std::string (*link)();
    void (*report)(std::string_view gamePage);

    bool IsCollected() const { return PersistentInt(key).Get() != 0; }
};
// The order has to match that of socialMediaPackages, as both are read with the same index. A key
// also marks its page as collected, so changing one would let players collect those coins again.
// The links are functions, so they are read from the server's configuration at each use.
const WebPage webPages[] = {
    {"instagram_follow_free_coin", [] { return ServiceLocator::Find<ServerConfigManager>().Data().links.instagram; },
     Report<AnalyticsData_Purchase_Instagram>},
    {"telegram_follow_free_coin", [] { return ServiceLocator::Find<ServerConfigManager>().Data().links.telegram; },
     Report<AnalyticsData_Purchase_Telegram>},
    {"survey_free_coin", [] { return ServerConfig::Block<Survey>("survey").link; }, [](std::string_view) {}},
    {"rubika_follow_free_coin", [] { return ServerConfig::Block<SocialLinks>("socialLinks").rubika; },
     Report<AnalyticsData_Purchase_Rubika>},
};

}  // namespace

void FreeCoins::Setup(std::string_view newGamePage) {
    gamePage = newGamePage;
    // There has to be an item for each row of the table, or at() throws.
    for (std::size_t webPage = 0; webPage < std::size(webPages); ++webPage)
        socialMediaPackages.at(webPage)->Setup(FreeCoinReward, {*this, [this, webPage] { Visit(webPage); }});
}

float FreeCoins::Appear(float delay) {
    for (std::size_t webPage = 0; webPage < std::size(webPages); ++webPage) {
        const Ref<SocialMediaPackagePresenter> item = socialMediaPackages.at(webPage);
        // Comes before the check for a link, so that a visit already made is still paid after its
        // link was removed. Several waiting routines for one page do no harm, as Collect pays
        // once.
        if (webPages[webPage].IsCollected())
            item->DisableReward();
        else if (webPages[webPage].key == visitedPage.Get())
            StartRoutine(CollectOnReturn(webPage));
        // An item without a link takes no time either. Starting at 0 with the second link empty,
        // the others appear at 0, 0.12 and 0.24, and 0.36 is returned.
        if (webPages[webPage].link().empty()) continue;
        DelayCall(Seconds(delay), [item] {
            item->SetActive(true);
            item->PlayAppearAnimation();
        });
        delay += AppearItemDelay;
    }
    return delay;
}

void FreeCoins::Visit(std::size_t webPage) {
    if (!ServiceLocator::Find<Device>().OpenLink(webPages[webPage].link())) return;
    visitedPage.Set(std::string(webPages[webPage].key));
    // Set by hand, since the notice of the lost focus may come later than the routine's first
    // look. The routine would then take the player for returned before he has left.
    isAppFocused = false;
    StartRoutine(CollectOnReturn(webPage));
}

Routine FreeCoins::CollectOnReturn(std::size_t webPage) {
    co_await Until([this] { return isAppFocused; });
    Collect(webPage);
}

void FreeCoins::Collect(std::size_t webPage) {
    const WebPage& visited = webPages[webPage];
    // Visit can be repeated for a page already collected, and Appear may have started a routine of
    // its own, so this has to be checked right before paying.
    if (visited.IsCollected()) return;
    const std::string key(visited.key);
    EventManager& events = Events();
    visited.report(gamePage);
    const ResourcePlace from({"Shop", ScreenPlaces::InShop() + Replaced(key, "_", "")});
    // The coins and the mark belong together: coins without the mark could be collected again, and
    // the mark without coins would lose them.
    KeyValues().Together([&] {
        Profile().ChangeCoin(FreeCoinReward, key);
        PersistentInt(key).Set(1);
    });
    events.Propagate(SocialNetworkFreeCoinEvent(key, FreeCoinReward));
    events.Propagate(UpdateGUIEvent(), this);
    // Takes the coins off the item just collected. The mark has to be set by now, or Appear would
    // find the page still open and start another collection.
    Appear(0);
    Popup_ConfirmBox::Tell(Localized("Message/Shop/CoinPackageCollected"));
}

void FreeCoins::Describe(Fields& field) {
    Base::Describe(field);
    field("socialMediaPackages", socialMediaPackages);
}
