/*
 * Holds the parts of the event together and wires them to each other. Pins from won levels flow
 * through `income` into `puzzle`, and the shop and completed purchases lead to `UpdateLobby`. The
 * menu button and the intro both lead to `OpenLobby`.
 */
#pragma once

#include "economy/shop/PurchaseEvents.h"
#include "liveops/events/colororder/MasterMindMainHandler.h"
#include "liveops/events/colororder/MasterMindPinReward.h"
#include "liveops/events/colororder/MasterMindShopHandler.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EventScreen.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/common/minigame/MiniGameEventController.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace ColorOrder {

class State_MasterMindLobby;

// The order of colours: a puzzle whose pins come from won levels and from a shop of its own.
class MasterMindEventController : public MiniGameEventController {
    using Event = MasterMindEventController;

  public:
    explicit MasterMindEventController(const MasterMindMetaData& data);
    // Static, so the state of an event can be asked for without a controller, from its data and
    // what is stored.
    static Standing StandingOf(const MasterMindMetaData& data);

    const MasterMindMetaData& Data() const override { return data; }
    std::string_view Name() const override { return "MasterMind"; }

    void OpenLobby();
    // The result has to be checked, since it is null while the lobby is closed.
    Ptr<State_MasterMindLobby> Lobby() const;  // while it is open

  private:
    void SetUpLobby(State_MasterMindLobby& opened);
    void UpdateLobby();
    void ShowIntro(MenuTurn turn);

    // Has to stay above the members below, which take it in their initializers: they are built in
    // the order of declaration.
    const MasterMindMetaData& data;

  public:
    MasterMindMainHandler puzzle{data};
    MasterMindShopHandler shop{data, {*this, &Event::UpdateLobby}};

  private:
    // Binds `puzzle` as the receiver of the pins, so it is declared after it.
    LevelSupply income{
        data, data.pinRewards, std::make_unique<MasterMindPinReward>(), {puzzle, &MasterMindMainHandler::GivePins}};
    EventScreen<State_MasterMindLobby> lobby{"liveops/colororder/State_MasterMindLobby", {*this, &Event::SetUpLobby}};
    EventButton button{
        MainMenuButtonsSettings::MasterMind, "liveops/colororder/MainMenuButton", data, {*this, &Event::OpenLobby}};
    // The key contains the id of the event, so each event shows its intro once, independently of
    // earlier ones.
    Intro intro{MainMenuTasksPriorities::MasterMindTask,
                Often::Once("MasterMindEventRoot" + data.GetId() + "_MiniGameIntro"),
                {*this, &Event::ShowIntro}};
    // Also for pins whose purchase began before the event's data changed.
    Hears<PurchaseSuccessEvent> paid{*this, &Event::UpdateLobby};
};

}  // namespace ColorOrder
