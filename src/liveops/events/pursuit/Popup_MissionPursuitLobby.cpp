/*
 * Builds a button for each tab that the running event offers, and keeps one tab in front at a
 * time. Setup() passes the controller and the overlay to the tabs, and a click on a button comes
 * back to OpenTab(). From then on Update() polls the controller instead of waiting for signals.
 * The counters are refreshed even under another popup, while reopening, the hand-over and the
 * tutorials wait until the lobby is the current popup.
 */
#include "liveops/events/pursuit/Popup_MissionPursuitLobby.h"

#include "economy/GameProfiler.h"
#include "kit/ValueType.h"
#include "liveops/events/pursuit/MissionPursuitPopups.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace MissionPursuit {

const Named<TabButtonView, Base> namedButton("MissionPursuit.TabButtonView");
const Named<Popup_MissionPursuitLobby, GameState> namedLobby("Popup_MissionPursuitLobby");
const Named<Popup_MissionPursuitFinish, GameState> namedFinish("Popup_MissionPursuitFinish");

void TabButtonView::Setup(TabView& newTab, Delegate<> newOnClick) {
    tab = newTab;
    onClick = std::move(newOnClick);
    icon->SetSprite(tab->Icon());
    // A tab named "dice" gets the button "diceButton".
    GetNode().SetName(tab->GetNode().Name() + "Button");
    // The lobby copies its buttons from an inactive mould, so the copy has to be shown here.
    SetVisible(true);
}

void TabButtonView::Update() {
    selected->SetActive(tab->Visible());
    news->SetActive(tab->HasNews());
}

void TabButtonView::Describe(Fields& field) {
    Base::Describe(field);
    field("icon", icon);
    field("selected", selected);
    field("news", news);
    field.Call("OnClick", &TabButtonView::OnClick);
}

void Popup_MissionPursuitLobby::Setup(MissionPursuitController& newPursuit) {
    pursuit = newPursuit;
    // IsOutdated() compares against this value, so it has to be taken before the first Update().
    wasPlayOver = pursuit->lobby.IsMainFinished();
    remainedTimePresenter->StartTimer({*pursuit, &MissionPursuitController::GetRemainedTime});
    for (Node& node : tabs->Children()) {
        TabView& tab = *node.Get<TabView>();
        const bool isThere = tab.IsThere(*pursuit);
        // A tab that is not there is never set up. It stays hidden and gets no button, so none of
        // its code may count on `pursuit`.
        if (isThere) tab.Setup(*pursuit, *overlay);
        // All tabs start hidden, so OpenTab() has to hide only the one that was in front before.
        tab.SetVisible(false);
        if (!isThere) continue;
        TabButtonView& button = *tabButtonMolde->GetNode().Copy(*tabButtons).Get<TabButtonView>();
        button.Setup(tab, {*this, [this, &tab] { OpenTab(tab); }});
        // The order of the children in the template decides which tab opens first and how the
        // buttons are lined up.
        if (!current) OpenTab(tab);
    }
}

void Popup_MissionPursuitLobby::OpenTab(TabView& opened) {
    if (current) current->SetVisible(false);
    current = opened;
    current->SetVisible(true);
}

void Popup_MissionPursuitLobby::Update() {
    badgesText->SetText(std::to_string(overlay->Arrived("badge", pursuit->leaderboardTab.Badges())));
    dicesText->SetText(std::to_string(overlay->Arrived("dice", pursuit->lobby.Dices())));
    coinsText->SetText(std::to_string(Profile().CoinCount()));
    if (GameManager::Instance()->CurrentPopup() != this) return;
    // This comes before the hand-over, because a lobby that is about to close should start nothing
    // new.
    if (IsOutdated()) return OpenAnew();
    if (pursuit->lobby.HasWaiting()) return pursuit->HandOver();  // also when the player comes back from the shop
    if (current) current->ShowTutorial();
}

// Play has ended, or it goes on because only the device's clock had run ahead. The boards open once more when the end
// is sure, so that the last dice count.
bool Popup_MissionPursuitLobby::IsOutdated() const {
    if (pursuit->lobby.IsMainFinished() != wasPlayOver) return true;
    return pursuit->lobby.IsMainSurelyFinished() && pursuit->diceGame.Turn().isPlaying;
}

// Called only when no popup lies above the lobby: a tutorial has to come to its end first, or touches stay blocked.
void Popup_MissionPursuitLobby::OpenAnew() {
    pursuit->OpenPopup();
    Close();
}

void Popup_MissionPursuitLobby::OnInfoClick() {
    OpenPopupAsync<Popup_MissionPursuitInfo>("liveops/pursuit/Popup_MissionPursuitInfo",
                                             {*this, [](Popup_MissionPursuitInfo&) {}});
}

void Popup_MissionPursuitLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("remainedTimePresenter", remainedTimePresenter);
    field("badgesText", badgesText);
    field("dicesText", dicesText);
    field("coinsText", coinsText);
    field("tabs", tabs);
    field("tabButtons", tabButtons);
    field("tabButtonMolde", tabButtonMolde);
    field("overlay", overlay);
    field.Call("OnInfoClick", &Popup_MissionPursuitLobby::OnInfoClick);
}

}  // namespace MissionPursuit
