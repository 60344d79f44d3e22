/*
 * Puts a golden ticket banner on the popups that the season's "Banners" record lists. If the
 * ticket is not yet bought when the season is built, the places are loaded and each opened state
 * is compared with them. A match loads a banner into the popup, and a click on it opens the
 * purchase. Remove stops the listening and destroys the banners that are still there.
 */
#include "liveops/events/seasonpass/SeasonPassGoldenTicketBanners.h"

#include <algorithm>

#include "economy/view/shop/Popup_Shop.h"
#include "foundation/base/AssetReader.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "kit/ValueType.h"
#include "liveops/events/common/OrdinaryLevel.h"
#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "ui/level/Popup_LevelInfo.h"

namespace SeasonPass {

const Named<SeasonPassGoldenTicketBanner, Base> named("SeasonPassGoldenTicketBanner");

void SeasonPassGoldenTicketBanner::Describe(Fields& field) {
    Base::Describe(field);
    field.Call("OnClick", &SeasonPassGoldenTicketBanner::OnClick);
}

void SeasonPassGoldenTicketBanners::SeasonPassBannerData::Describe(Fields& field) {
    field("targetGameStateType", targetGameStateType);
    field("goldenTicketBannerMolde", goldenTicketBannerMolde);
}

SeasonPassGoldenTicketBanners::SeasonPassGoldenTicketBanners(SeasonPassEventController& season) : season(season) {
    // This reads the season's stored data during construction, so the controller must declare that
    // member before the banners.
    if (season.IsGoldenTicketPurchased()) return;
    if (const std::unique_ptr<Settings> settings = Load<Settings>(season.data.Look("Banners")))
        places = settings->seasonPassBanners;
    opened = GameManager::Instance()->OnOpenState.Connect(*this, &SeasonPassGoldenTicketBanners::OnOpened);
}

void SeasonPassGoldenTicketBanners::Remove() {
    opened.Disconnect();
    // The list is emptied before the first banner is destroyed. References whose banner is already
    // gone are skipped.
    for (const Ref<Node>& banner : std::exchange(banners, {}))
        if (banner) banner->Destroy();
}

void SeasonPassGoldenTicketBanners::OnOpened(GameState& popup) {
    // Places are matched by the short name of the popup's own type, so the record must use exactly
    // that name.
    const auto place = std::ranges::find(places, TypeOf(popup).ShortName(), &SeasonPassBannerData::targetGameStateType);
    if (place == places.end() || season.data.IsOver()) return;
    if (As<Popup_LevelInfo>(popup) && !OrdinaryLevel::Current()) return;
    if (const Ptr<Popup_Shop> shop = As<Popup_Shop>(popup))
        shop->SetExternallySetFirstStagePackages(season.data.firstStageShopPackagesToShow);
    Place(place->goldenTicketBannerMolde, popup);
}

void SeasonPassGoldenTicketBanners::Place(const std::string& molde, GameState& popup) {
    const Ptr<Popup_Shop> shop = As<Popup_Shop>(popup);
    const Ptr<Popup_LevelInfo> info = As<Popup_LevelInfo>(popup);
    Node& parent = shop   ? shop->SpecialItemsParentTransform()
                   : info ? info->LeftHookContainer().GetNode()
                          : popup.GetNode();
    // The popup's name is copied as text, so the click does not depend on the reference to the
    // popup.
    const auto onClick = [this, owner = std::string(TypeOf(popup).ShortName())] {
        season.ticket.OpenPurchasePopup();
        Events().Propagate(OnSeasonPassGoldenTicketBannerClickEvent(owner), this);
    };
    const auto setUp = [this, onClick](Node& banner) {
        // Banners can vanish along with their popups and leave empty references. Dropping these
        // here keeps the list from growing with every popup that opens.
        std::erase_if(banners, [](const Ref<Node>& former) { return !former; });
        banners.push_back(banner);
        banner.Find<SeasonPassGoldenTicketBanner>()->Clicked = {*this, onClick};
    };
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(molde, parent, {*this, setUp});
}

}  // namespace SeasonPass
