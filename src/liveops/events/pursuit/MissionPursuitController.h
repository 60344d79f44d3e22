#pragma once

#include <optional>

#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/pursuit/DiceGameViewable.h"
#include "liveops/events/pursuit/LeaderboardTabViewable.h"
#include "liveops/events/pursuit/SpecialMissionTabViewable.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace MissionPursuit {

// The pursuit. Missions, won levels and purchases bring badges, and badges bring a rank. The missions of a day also
// bring dice for a game. Everything is played in a lobby, whose tabs find here what they show.
class MissionPursuitController : public Living {
    using Event = MissionPursuitController;

  public:
    explicit MissionPursuitController(const MissionPursuitMetaData& data) : lobby(data) { PlaceButton(); }
    static Standing StandingOf(const MissionPursuitMetaData& data);

    void OpenPopup();
    void HandOver();                   // gives the player what won levels and purchases have brought
    TimeSpan GetRemainedTime() const;  // until the end of play, then until the end of the event

    LobbyViewable lobby;
    MissionTabViewable missionTab{lobby};
    SpecialMissionTabViewable specialMissionTab{lobby};
    DiceGameViewable diceGame{lobby};
    LeaderboardTabViewable leaderboardTab{lobby};

  private:
    void PlaceButton();
    bool HasNews() const;
    void PlayStory(MenuTurn turn);
    void OpenIntro(MenuTurn turn);

    std::optional<EventButton> button;
    Hears<MainMenuInFrontEvent> menuInFront{*this, &Event::PlaceButton};
    Intro intro{MainMenuTasksPriorities::MissionPursuitIntroTask,
                Often::Once(lobby.stored.id + "_intro_isShowed"),
                {*this, &Event::PlayStory}};
};

}  // namespace MissionPursuit
