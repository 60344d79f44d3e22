#pragma once

#include <string>

#include "foundation/platform/BrisquelFetchableService.h"
#include "shell/framework/GameManager.h"
#include "ui/menu/MenuTask.h"

// What all of them do alike.
class EventScreenOpener : public virtual Living {
  public:
    explicit EventScreenOpener(std::string look) : look(std::move(look)) {}

  protected:
    // Covers the screen, has `show` put another one in its place, and tells when all can be seen. Nothing while that is
    // under way.
    void OpenBehindCover(Question<bool> show, Delegate<> onSeen);
    static void CloseAllPopups();
    static void LeadOutByBackKey(GameState& screen);

    const std::string look;

  private:
    void Cover(const Question<bool>& show, const Delegate<>& onSeen);
    void Fail();

    Ref<GameState> touchDisabler;  // from the tap until the screen is covered
    bool isOpening = false;
};

// A screen of an event's own, in place of the map or a level:
//
//     EventScreen<State_KartingLobby> lobby{"liveops/karting/State_KartingLobby", {*this, &Karting::SetUpLobby}};
//
// Its template may have to be downloaded first. When it cannot be shown, the player keeps his menu, and comes from a
// level to the map. The back key calls its Back(), unless a popup is open.
template <class Screen>
class EventScreen : public EventScreenOpener {
  public:
    EventScreen(std::string look, Delegate<Screen&> setUp, Delegate<> onSeen = {})
        : EventScreenOpener(std::move(look)), setUp(std::move(setUp)), onSeen(std::move(onSeen)) {}

    // A menu's task that opens it has had its turn once it is there.
    void Open(MenuTurn turn = {}) {
        OpenBehindCover({*this, [this, turn = std::move(turn)] { return Show(turn); }},
                        {*this, &EventScreen::TellSeen});
    }
    // None before it is set up: whoever waits for a popup that closes then would ask a screen that knows nothing.
    Ptr<Screen> Shown() const {
        const Ptr<Screen> current = As<Screen>(GameManager::Instance()->CurrentState());
        return current == ready.Get() ? current : nullptr;
    }

  private:
    // What lay above the former screen goes only when there is a new one.
    bool Show(const MenuTurn& turn) {
        const Ptr<Screen> shown = GameManager::Instance()->GoToStateByResourcesPath<Screen>(look);
        if (!shown) return false;
        turn.End();
        CloseAllPopups();
        ready = *shown;
        LeadOutByBackKey(*shown);
        setUp(*shown);  // which may find that there is nothing to show any more, and leave
        return true;
    }

    void TellSeen() {
        if (Shown()) onSeen();
    }

    const Delegate<Screen&> setUp;
    const Delegate<> onSeen;
    Ref<Screen> ready;
};
