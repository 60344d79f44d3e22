#pragma once

#include <string>

#include "foundation/platform/BrisquelFetchableService.h"
#include "shell/framework/GameManager.h"

// What all of them do alike.
class EventScreenOpener : public virtual Living {
  public:
    explicit EventScreenOpener(std::string look) : look(std::move(look)) {}

  protected:
    // Covers the screen, has `show` change it, and tells when it can be seen. Nothing while that is under way.
    void OpenBehindCover(Delegate<> show, Delegate<> onSeen);
    static void LeaveForTheMap();  // unless the player is there

    const std::string look;

  private:
    void Cover(const Delegate<>& show, const Delegate<>& onSeen);
    void Fail();

    Ref<GameState> touchDisabler;  // from the tap until the screen is covered
    bool isOpening = false;
};

// A screen of an event's own, in place of the map or a level:
//
//     EventScreen<State_KartingLobby> lobby{"liveops/karting/State_KartingLobby", {*this, &Karting::SetUpLobby}};
//
// Its template may have to be downloaded first. When that fails, the player comes to the map.
template <class Screen>
class EventScreen : public EventScreenOpener {
  public:
    EventScreen(std::string look, Delegate<Screen&> setUp, Delegate<> onSeen = {})
        : EventScreenOpener(std::move(look)), setUp(std::move(setUp)), onSeen(std::move(onSeen)) {}

    void Open() { OpenBehindCover({*this, &EventScreen::Show}, onSeen); }
    Ptr<Screen> Shown() const { return As<Screen>(GameManager::Instance()->CurrentState()); }

  private:
    void Show() {
        if (const Ptr<Screen> shown = GameManager::Instance()->GoToStateByResourcesPath<Screen>(look))
            setUp(*shown);
        else
            LeaveForTheMap();
    }

    const Delegate<Screen&> setUp;
    const Delegate<> onSeen;
};
