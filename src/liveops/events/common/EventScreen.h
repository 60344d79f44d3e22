#pragma once

#include <string>

#include "foundation/platform/BrisquelFetchableService.h"
#include "shell/framework/GameManager.h"
#include "ui/menu/MenuTask.h"

// What all event screens have in common.
class EventScreenOpener : public virtual Living {
  public:
    explicit EventScreenOpener(std::string look) : look(std::move(look)) {}

  protected:
    // Covers the screen, lets `show` replace it behind the cover, and calls `onSeen` once the new screen is fully
    // visible. Calls are ignored while another one is under way.
    void OpenBehindCover(Question<bool> show, Delegate<> onSeen);
    static void CloseAllPopups();
    static void ListenToBackKey(GameState& screen);

    const std::string look;

  private:
    void Cover(const Question<bool>& show, const Delegate<>& onSeen);
    void Fail();

    Ref<GameState> touchDisabler;  // from the tap until the screen is covered
    bool isOpening = false;
};

// An event's own screen, which replaces the map or a level:
//
//     EventScreen<State_KartingLobby> lobby{"liveops/karting/State_KartingLobby", {*this, &Karting::SetUpLobby}};
//
// Its template may have to be downloaded first. If it cannot be shown, the player stays in his menu, or goes to the map
// if he was in a level. The back key calls the screen's Back(), unless a popup is open.
template <class Screen>
class EventScreen : public EventScreenOpener {
  public:
    EventScreen(std::string look, Delegate<Screen&> setUp, Delegate<> onSeen = {})
        : EventScreenOpener(std::move(look)), setUp(std::move(setUp)), onSeen(std::move(onSeen)) {}

    // If a menu task opens the screen, its turn ends once the screen is there.
    void Open(MenuTurn turn = {}) {
        OpenBehindCover({*this, [this, turn = std::move(turn)] { return Show(turn); }},
                        {*this, &EventScreen::TellSeen});
    }
    // Null until the screen is set up: popups are closed just before that, and their callbacks must not use a screen
    // that has no data yet.
    Ptr<Screen> Shown() const {
        const Ptr<Screen> current = As<Screen>(GameManager::Instance()->CurrentState());
        return current == ready.Get() ? current : nullptr;
    }

  private:
    // Popups above the former screen are closed only once the new screen exists.
    bool Show(const MenuTurn& turn) {
        const Ptr<Screen> shown = GameManager::Instance()->GoToStateByResourcesPath<Screen>(look);
        if (!shown) return false;
        turn.End();
        CloseAllPopups();
        ready = *shown;
        ListenToBackKey(*shown);
        setUp(*shown);  // may find that there is nothing to show any more, and leave
        return true;
    }

    void TellSeen() {
        if (Shown()) onSeen();
    }

    const Delegate<Screen&> setUp;
    const Delegate<> onSeen;
    Ref<Screen> ready;
};
