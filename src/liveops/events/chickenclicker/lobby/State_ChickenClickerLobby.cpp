/*
 * Runs the lobby screen of the event. Setup connects to the main handler's signals, makes a page
 * for each tab whose panel can be placed, and shows the first. A data change only sets a flag, and
 * the next Update redraws the totals and the visible panel, so several changes in between cost one
 * redraw. Each redraw also checks whether the event is over and whether the time is known, and
 * either can end in Leave.
 */
#include "liveops/events/chickenclicker/lobby/State_ChickenClickerLobby.h"

#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/core/Leaderboards.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "runtime/scene/Time.h"
#include "runtime/templates/Template.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/transitions/GameTransitionManager.h"

namespace ChickenClicker {

const Named<State_ChickenClickerLobby, GameState> named("State_ChickenClickerLobby");

namespace {

constexpr float EvaluatedEvery = 1;  // second
constexpr float EggParticleTime = 3;

}  // namespace

void State_ChickenClickerLobby::Setup(ChickenClickerEventController& newEvent) {
    event = newEvent;
    dataChanged = event->Main().OnDataChanged.Connect(*this, &State_ChickenClickerLobby::MarkChanged);
    rewarded = event->Main().OnReward.Connect(*this, &State_ChickenClickerLobby::ShowEggParticle);
    remainedTimePresenter->StartTimer({event->Main(), &ChickenClickerMainHandler::GetDisplayRemainedTime});
    AddPages();
    // Has to follow AddPages: SetPanel ends in pages.at(0), which throws if there is no page.
    SetPanel(0);
}

void State_ChickenClickerLobby::AddPages() {
    for (const auto& tab : tabs->FindAll<ChickenClickerLobbyPanelSelector>()) {
        const bool isThere = !tab->NeedsServer() || event->Main().HasServer();
        const Ptr<const Template> look = isThere ? Template::Find(tab->Panel()) : nullptr;
        const Ptr<ChickenClickerLobbyPanel> panel = look ? look->Place<ChickenClickerLobbyPanel>(*panels) : nullptr;
        tab->SetVisible(bool(panel));
        if (!panel) continue;
        // Counts the pages made so far, not the tabs. If the second of three tabs has no panel,
        // the third gets index 1, which is its place in pages.
        const int index = static_cast<int>(pages.size());
        tab->Setup({*this, [this, index] { SetPanel(index); }});
        panel->Setup(*event);
        pages.push_back({*tab, *panel});
    }
}

void State_ChickenClickerLobby::SetPanel(int index) {
    shownPage = index;
    for (int i = 0; const Page& page : pages) {
        page.panel->SetVisible(i == index);
        page.tab->SetSelected(i == index);
        ++i;
    }
    UpdateData();
}

void State_ChickenClickerLobby::Update() {
    sinceEvaluation += Time::Delta();
    if (sinceEvaluation >= EvaluatedEvery) {
        // What goes beyond the second is dropped: 0.9 + 0.3 = 1.2 starts again from 0, not from
        // 0.2.
        sinceEvaluation = 0;
        event->Main().Evaluate();
    }
    if (hasChanged) UpdateData();
}

void State_ChickenClickerLobby::UpdateData() {
    // Cleared before drawing, so that a change signalled meanwhile brings another redraw.
    hasChanged = false;
    eggsText->SetText(GroupedText(event->Main().Eggs()));
    wheatsText->SetText(GroupedText(event->Main().Stored().wheats.Get()));
    pages.at(shownPage).panel->UpdateData();
    if (event->Main().IsSurelyFinished()) return Leave("ChickenClicker/Finished");
    LeaveUnlessTimeIsKnown();
}

// The time is unknown whenever the player comes back from outside the game, for instance from a link or a payment.
void State_ChickenClickerLobby::LeaveUnlessTimeIsKnown() {
    // The exchange runs only if the time is not sure. It sets the flag and returns the old value,
    // so that one question at most is open.
    if (IsTimeSure() || std::exchange(asksForTime, true)) return;
    const auto answer = [this](bool isKnown) {
        asksForTime = false;
        if (!isKnown) Leave("Message/Network/InternetIsNotConnect");
    };
    event->Main().MakeSureOfTime({*this, answer});
}

void State_ChickenClickerLobby::ShowEggParticle(std::int64_t) {
    // Each reward gets its own copy, so that quick rewards can overlap. The amount is not used.
    Node& shown = eggParticle->Copy(*eggParticle->Parent());
    shown.SetActive(true);
    shown.Destroy(EggParticleTime);
}

void State_ChickenClickerLobby::OnShopClick() { event->Shop().OpenPopup(); }

// If the screen is already changing, the player stays and may try again. Once he is on the map, the event may be gone.
void State_ChickenClickerLobby::Leave(std::string_view why) {
    if (std::exchange(isClosing, true)) return;
    // If the screen still exists when this runs, the move did not happen and the flag is released.
    // The reason is captured as a view, not copied, so its text must outlast the transition, as
    // the literals passed here do. Back passes an empty one and shows no box.
    const auto onMoved = [screen = Ref(*this), why] {
        if (screen)
            screen->isClosing = false;
        else if (!why.empty())
            Popup_ConfirmBox::Tell(Localized(why));
    };
    // Bound to the GameManager and not to this screen, because the callback has to run after the
    // screen is gone.
    Transitions().GoToLastMap<DarkInTransitionEffect>(false, {*GameManager::Instance(), onMoved});
}

void State_ChickenClickerLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("eggsText", eggsText);
    field("wheatsText", wheatsText);
    field("remainedTimePresenter", remainedTimePresenter);
    field("panels", panels);
    field("tabs", tabs);
    field("eggParticle", eggParticle);
    field.Call("OnShopClick", &State_ChickenClickerLobby::OnShopClick);
}

}  // namespace ChickenClicker
