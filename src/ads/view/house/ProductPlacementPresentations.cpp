/*
 * Shows house adverts in a popup and in slots on menus, plays one as a sound, and opens a
 * campaign's link. A slot starts hidden; TryShow asks its subclass for an advert at creation and
 * again when OnInventoryReady is raised, and activates the node only if there is something to show
 * or to report. Popup and slots then count, in LateUpdate, the frames in which IsVisible holds,
 * and tell of it once. Placements() needs ProductPlacementServices to be registered, which a slot
 * checks when it is created.
 */
#include "ads/view/house/ProductPlacementPresentations.h"

#include <algorithm>

#include "ads/view/MainAdvertisementPlacementsManager.h"
#include "ads/view/house/ProductPlacementServices.h"
#include "analytics/AnalyticsManager.h"
#include "kit/ValueType.h"
#include "runtime/device/Device.h"
#include "runtime/film/FilmPlayer.h"
#include "runtime/interface/Canvas.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/MusicManager.h"
#include "ui/menu/MainMenu.h"

const Named<Popup_ProductPlacement, GameState> namedPopup("Popup_ProductPlacement");
const Named<ProductPlacementMainMenuButtonPresenter, Base> namedButton("ProductPlacementMainMenuButtonPresenter");
const Named<ProductPlacementBannerPresenter, Base> namedBanner("ProductPlacementBannerPresenter");
const Named<TaskPopupProductPlacementButtonPresenter, Base> namedCampaign("TaskPopupProductPlacementButtonPresenter");

namespace {

struct Box {
    Vector2 low, high;
    // Boxes that only touch do not overlap: 0 to 10 and 10 to 20 fail at 10 < 10.
    bool Overlaps(const Box& other) const {
        return low.x < other.high.x && other.low.x < high.x && low.y < other.high.y && other.low.y < high.y;
    }
    // Tests the center as a box without size. In a clip area from 40 to 400, a view from 0 to 100
    // counts, since its center is 50; with an area from 60 it does not.
    bool HasCenterIn(const Box& other) const {
        const Vector2 center = (low + high) * 0.5f;
        return Box{center, center}.Overlaps(other);
    }
};

Box OnScreen(const Node& node, const Canvas& canvas) {
    const Rect rect = node.LocalRect();
    const Vector2 half = Vector2{rect.width, rect.height} * 0.5f;
    const Vector2 a = canvas.SeenBy().WorldToScreen(node.World() * Vector3(rect.Center() - half));
    const Vector2 b = canvas.SeenBy().WorldToScreen(node.World() * Vector3(rect.Center() + half));
    // Sorted, because a turned or mirrored node can swap the corners, and Overlaps needs low below
    // high.
    return {{std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)}};
}

ProductPlacementServices& Placements() { return ServiceLocator::Find<ProductPlacementServices>(); }

}  // namespace

bool ProductPlacementViewVisibility::IsVisible(const Node& view) {
    const Ptr<Canvas> canvas = view.FindAbove<Canvas>();
    if (!view.IsActiveInTree() || !canvas) return false;
    const Box box = OnScreen(view, *canvas);
    if (!box.Overlaps({{0, 0}, Runtime::Get().ScreenSize()})) return false;
    // Starts at the view itself, so its own CanvasGroup counts like those above it: a single alpha
    // of 0 hides the view, while 0.1 still passes. Its own ClipArea is left out.
    for (Ptr<const Node> node = &view; node; node = node->Parent()) {
        if (const auto group = node->Get<CanvasGroup>(); group && group->Alpha() <= 0) return false;
        // An advert that is mostly hidden by a list has not been seen.
        if (node != &view && node->Get<ClipArea>() && !box.HasCenterIn(OnScreen(*node, *canvas))) return false;
    }
    return true;
}

void Popup_ProductPlacement::Setup(const ActiveAd& ad, Delegate<> newOnDisplayed) {
    creative = ad.creative;
    onDisplayed = std::move(newOnDisplayed);
    creativeImage->SetSprite(ad.media);
    creativeImage->GetNode().Get<Button>()->SetInteractable(creative.HasUsableLink());
    titleText->SetText(creative.Text("PopUpPageTitle"));
    titleText->GetNode().Parent()->SetActive(!creative.Text("PopUpPageTitle").empty());  // no ribbon without a title
    descriptionText->SetText(creative.Text("PopUpPageDescription"));
    clickButtonText->SetText(creative.Text("PopUpPageClickButtonText"));
    // The button needs both a link and a label; without a link, the image cannot be tapped either.
    creativeButton->GetNode().SetActive(creative.HasUsableLink() && !creative.Text("PopUpPageClickButtonText").empty());
}

void Popup_ProductPlacement::OnCreativeClick() {
    if (!creative.HasUsableLink()) return;
    Placements().service->Report(EngagementType::CLK, creative);
    Placements().service->OpenLink(creative);
}

void Popup_ProductPlacement::LateUpdate() {
    const bool isSeen = GameManager::Instance()->CurrentPopup() == this &&
                        ProductPlacementViewVisibility::IsVisible(creativeImage->GetNode());
    // Hidden frames neither count nor reset the count: seen, hidden, seen calls onDisplayed in the
    // third frame. The count then runs on past FramesUntilSeen, so the equality holds once.
    if (isSeen && ++visibleFrames == ProductPlacementViewVisibility::FramesUntilSeen) onDisplayed();
}

void Popup_ProductPlacement::Describe(Fields& field) {
    GameState::Describe(field);
    field("creativeImage", creativeImage);
    field("creativeButton", creativeButton);
    field("titleText", titleText);
    field("descriptionText", descriptionText);
    field("clickButtonText", clickButtonText);
    field.Call("OnCreativeClick", &Popup_ProductPlacement::OnCreativeClick);
}

void ProductPlacementSlot::OnCreated() {
    GetNode().SetActive(false);
    if (!ServiceLocator::Has<ProductPlacementServices>()) return;
    // The adverts may have arrived before this node was created, so the slot does not rely on the
    // signal alone.
    TryShow();
    Placements().service->OnInventoryReady.Add({*this, &ProductPlacementSlot::TryShow});
}

void ProductPlacementSlot::TryShow() {
    const Ptr<const ActiveAd> ad = Advert();
    const bool isMissed = !ad && IsMissed();
    if (ad) Show(*ad);
    // A missed slot has to be active to be counted in LateUpdate. At height 0 it takes no room,
    // yet Overlaps still holds for a flat box inside the screen.
    if (isMissed) GetNode().SetHeight(0);
    GetNode().SetActive(ad || isMissed);
}

void ProductPlacementSlot::LateUpdate() {
    const bool isSeen =
        GameManager::Instance()->IsInTopPopup(GetNode()) && ProductPlacementViewVisibility::IsVisible(GetNode());
    if (isSeen && ++visibleFrames == ProductPlacementViewVisibility::FramesUntilSeen)
        Placements().service->Request(format, placementId, true, {});
}

void ProductPlacementSlot::Show(const ActiveAd& ad) { image->SetSprite(ad.media); }

void ProductPlacementSlot::Describe(Fields& field) {
    Base::Describe(field);
    field("image", image);
}

Ptr<const ActiveAd> ProductPlacementMainMenuButtonPresenter::Advert() const {
    const ProductPlacementService& service = *Placements().service;
    // The button's tap opens the popup, so a loaded button advert alone is not enough to show it.
    return service.HasUsablePopUpButtonPair() ? service.GetActiveAd(AdType::PopupButton) : nullptr;
}

void ProductPlacementMainMenuButtonPresenter::Show(const ActiveAd& ad) {
    ProductPlacementSlot::Show(ad);
    text->SetText(ad.creative.Text("PopUpButtonText"));
}

void ProductPlacementMainMenuButtonPresenter::OnClick() { Placements().popUp.OpenManualPopUp(); }

void ProductPlacementMainMenuButtonPresenter::Describe(Fields& field) {
    ProductPlacementSlot::Describe(field);
    field("text", text);
    field.Call("OnClick", &ProductPlacementMainMenuButtonPresenter::OnClick);
}

Ptr<const ActiveAd> ProductPlacementBannerPresenter::Advert() const {
    const ProductPlacementService& service = *Placements().service;
    return service.Policy().banner.enabled ? service.GetActiveAd(AdType::Banner) : nullptr;
}

void ProductPlacementBannerPresenter::Show(const ActiveAd& ad) {
    ProductPlacementSlot::Show(ad);
    shown = ad.creative;
    GetNode().Get<Button>()->SetInteractable(shown.HasUsableLink());
}

bool ProductPlacementBannerPresenter::IsMissed() const {
    const ProductPlacementService& service = *Placements().service;
    // Until the service is ready, a missing banner may still be on its way. If the policy turns
    // banners off, nothing is missed and the slot stays hidden.
    return service.IsReady() && service.Policy().banner.enabled;
}

void ProductPlacementBannerPresenter::OnClick() { Placements().service->OpenLink(shown); }

void ProductPlacementBannerPresenter::Describe(Fields& field) {
    ProductPlacementSlot::Describe(field);
    field.Call("OnClick", &ProductPlacementBannerPresenter::OnClick);
}

void TaskPopupProductPlacementButtonPresenter::OnClick() {
    // The event is sent only if OpenLink reports success.
    if (ServiceLocator::Find<Device>().OpenLink(webLink)) AnalyticsManager::SendEvent(Fact("Campaign_Task:Clicked"));
}

void TaskPopupProductPlacementButtonPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("shouldActivate", shouldActivate);
    field("webLink", webLink);
    field.Call("OnClick", &TaskPopupProductPlacementButtonPresenter::OnClick);
}

bool ProductPlacementInterstitialAudioLifetime::HasConflict() {
    const Ptr<FilmPlayer> film = Scenes::Find<FilmPlayer>();
    return MainAdvertisementPlacementsManager::IsAnyAdvertOpen() || (film && film->IsPlaying());
}

bool ProductPlacementInterstitialAudioLifetime::CanContinueAudio() {
    if (HasConflict()) return false;
    const Ptr<GameState> top = GameManager::Instance()->CurrentPopup();
    // Another popup on top ends the sound, and the node of top is used only once top is known to
    // be a MainMenu.
    if (!As<MainMenu>(top) || !ProductPlacementViewVisibility::IsVisible(top->GetNode())) return false;
    const Ptr<MusicManager> music = Scenes::Find<MusicManager>();
    return music && music->IsFxOn();
}

void ProductPlacementInterstitialAudioLifetime::Play(const ActiveAd& ad) {
    // Play has to be called before the first Update, which reads source.
    source = GetNode().AddScript<SoundSource>();
    source->Play(ad.media);
}

void ProductPlacementInterstitialAudioLifetime::Update() {
    // Destroys the whole node and not just this script, so the sound needs a node of its own.
    if (!CanContinueAudio() || !source->IsPlaying()) GetNode().Destroy();
}

void ProductPlacementInterstitialAudioLifetime::OnFocusChanged(bool focused) {
    if (!focused) GetNode().Destroy();
}
