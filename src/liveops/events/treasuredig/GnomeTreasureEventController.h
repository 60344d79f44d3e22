#pragma once

#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EventScreen.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/common/minigame/MiniGameEventController.h"
#include "liveops/events/common/minigame/MiniGameInvitation.h"
#include "liveops/events/treasuredig/GnomeTreasureMainHandler.h"
#include "liveops/events/treasuredig/GnomeTreasurePickaxeReward.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/tutorial/ExternalTutorialManager.h"

namespace TreasureDig {

class State_GnomeTreasureLobby;

// The treasure dig. Won levels bring pickaxes, which break the tiles of one board after another. Below the tiles lie
// gems. Pickaxes that are left when the time is over can still be used, until the player leaves the lobby for good.
class GnomeTreasureEventController : public MiniGameEventController {
    using Event = GnomeTreasureEventController;

  public:
    explicit GnomeTreasureEventController(const GnomeTreasureEventMetaData& data);
    static Standing StandingOf(const GnomeTreasureEventMetaData& data);

    const GnomeTreasureEventMetaData& Data() const override { return data; }
    std::string_view Name() const override { return "GnomeTreasure"; }

    void OpenLobby(MenuTurn turn);
    Ptr<State_GnomeTreasureLobby> Lobby() const;  // while it is open

    // Call this when the player wants to leave the lobby. It returns false the first time that he would lose pickaxes
    // by leaving: then he has to be warned.
    bool TryLeave();

    void ShowTutorial();
    bool HasHints() const { return hasHints; }

  private:
    void OnButtonClick();
    void ShowIntro(MenuTurn turn);
    bool IsLastChance() const;
    void SetUpLobby(State_GnomeTreasureLobby& opened);
    void OnLobbySeen();

    const GnomeTreasureEventMetaData& data;
    const GnomeTreasureProfiler stored{data};
    const bool hasHints = stored.isTutorialShown.Get();  // none in the run that shows the tutorial
    ExternalTutorialManager tutorials;

  public:
    GnomeTreasureMainHandler dig{data};

  private:
    LevelSupply income{data,
                       data.attainablePickaxeByDifficultyData,
                       std::make_unique<GnomeTreasurePickaxeReward>(),
                       {dig, &GnomeTreasureMainHandler::AddPickaxes}};
    EventScreen<State_GnomeTreasureLobby> lobby{
        "liveops/treasuredig/State_GnomeTreasureLobby", {*this, &Event::SetUpLobby}, {*this, &Event::OnLobbySeen}};
    EventButton button{MainMenuButtonsSettings::GnomeTreasure,
                       "liveops/treasuredig/MainMenuButton",
                       data,
                       {*this, &Event::OnButtonClick}};
    Intro intro{MainMenuTasksPriorities::GnomeTreasureTask,
                Often::Once(stored.key + "_MiniGameIntro"),
                {*this, &Event::ShowIntro}};
    LastChance lastChance{MainMenuTasksPriorities::GnomeTreasureTask,
                          "liveops/treasuredig/Popup_LastChance",
                          data,
                          {*this, &Event::IsLastChance},
                          {*this, &Event::OpenLobby}};
};

}  // namespace TreasureDig
