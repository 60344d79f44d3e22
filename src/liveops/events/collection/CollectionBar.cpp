/*
 * Keeps a progress bar in whichever main menu is open. A place is added to the menu at once, the
 * bar is loaded into it asynchronously, and progress that arrives before the load has ended waits
 * for it.
 */
#include "liveops/events/collection/CollectionBar.h"

#include "foundation/platform/BrisquelFetchableService.h"
#include "ui/menu/HudPresentationController.h"

namespace Collection {

namespace {
constexpr Vector2 SizeOfBar{206, 56};
}

CollectionBar::CollectionBar(std::string look, const BrisquelEventMetaData& event,
                             Delegate<EventProgressHudElement&> showSeen, Delegate<> onClick)
    : look(std::move(look)), event(event), showSeen(std::move(showSeen)), onClick(std::move(onClick)) {
    if (const Ptr<MainMenu> menu = MainMenu::Instance()) AddTo(*menu);
}

CollectionBar::~CollectionBar() {
    if (place) place->Destroy();
}

void CollectionBar::OnMenuOpened(const MainMenuOpenEvent& opened) {
    if (const Ptr<MainMenu> menu = As<MainMenu>(opened.mainMenu)) AddTo(*menu);
}

void CollectionBar::AddTo(const MainMenu& menu) {
    const Ptr<Node> bars = menu.Hud().GetEventProgressHudParent();
    // The same menu can come twice, from the constructor and from its opening event, and must not
    // get a second bar.
    if (!bars || (place && place->Parent() == bars)) return;
    // Progress and callback were meant for the previous menu, so the new bar starts from what the
    // player has seen.
    waiting.reset();
    onPlayed = {};
    place = bars->AddChild("collectionBar");
    place->SetSize(SizeOfBar);
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(look, *place, {*this, &CollectionBar::SetUp},
                                                                      {*this, &CollectionBar::Fail});
}

void CollectionBar::SetUp(Node& placed) {
    bar = *placed.Find<EventProgressHudElement>(Search::Everything);
    bar->Setup({event, &BrisquelEventMetaData::GetRemainedTime}, onClick, {*this, [this](bool) { OnPlayed(); }});
    // The seen state comes first, because waiting progress is played on top of it.
    showSeen(*bar);
    if (waiting) bar->UpdateProgress(*std::exchange(waiting, {}));
}

void CollectionBar::Fail() {
    if (place) place->Destroy();
    // Without a bar nothing will play, so a caller who is waiting has to be released here.
    if (std::exchange(waiting, {})) OnPlayed();
}

void CollectionBar::Play(const StagedEventProgressData& progress, Delegate<> newOnPlayed) {
    // Set before the branches, since the last one calls it at once.
    onPlayed = std::move(newOnPlayed);
    if (bar)
        bar->UpdateProgress(progress);
    else if (place)
        waiting = progress;
    else
        OnPlayed();
}

}  // namespace Collection
