/*
 * Owns the handlers of the event and wires them together. They are built from the same metadata,
 * nearly all of them around one shared main handler, so that panels, shop, levels and server
 * traffic work on the same state. Control comes in through the accessors, or through handlers that
 * act on their own, such as the one for levels. The order of the members is the order of
 * construction, and some handlers need earlier ones.
 */
#pragma once

#include "liveops/core/LiveEvent.h"
#include "liveops/events/chickenclicker/ChickenClickerDailyComboHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerDataHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerEarnPanelHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerFinishHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerFriendsPanelHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerLeaderboardPanelHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerLevelHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerMockServer.h"
#include "liveops/events/chickenclicker/ChickenClickerPrizeCodeHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerPrizesPanelHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerShopHandler.h"
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyStateHandler.h"

namespace ChickenClicker {

// A game within the game. Taps on a chicken bring eggs, and so do farms, which work by themselves and are bought with
// eggs. Won levels bring wheat, which buys everything else. Screens use the members of this class, and redraw
// themselves on Main().OnDataChanged.
class ChickenClickerEventController : public Living {
  public:
    explicit ChickenClickerEventController(const ChickenClickerEventMetaData& data);
    // Gives the same answer for whatever data it gets, so the end of play has to be asked of the
    // handlers instead.
    static Standing StandingOf(const ChickenClickerEventMetaData&) { return Standing::Playing; }

    const ChickenClickerEventMetaData& Data() const { return data; }
    // Like the accessors below, this returns a reference into the controller, which must not be
    // kept longer than the controller lives.
    ChickenClickerMainHandler& Main() { return main; }
    ChickenClickerMinePanelHandler& MinePanel() { return minePanel; }
    ChickenClickerDailyComboHandler& DailyCombo() { return dailyCombo; }
    ChickenClickerEarnPanelHandler& EarnPanel() { return earnPanel; }
    ChickenClickerPrizeCodeHandler& PrizeCodes() { return prizeCodes; }
    ChickenClickerFriendsPanelHandler& FriendsPanel() { return friendsPanel; }
    ChickenClickerPrizesPanelHandler& PrizesPanel() { return prizesPanel; }
    ChickenClickerLeaderboardPanelHandler& LeaderboardPanel() { return leaderboardPanel; }
    ChickenClickerFinishHandler& Finish() { return finish; }
    ChickenClickerShopHandler& Shop() { return shop; }
    ChickenClickerPurchaseHandler& Purchase() { return purchase; }
    ChickenClickerDataHandler& ServerData() { return serverData; }
    ChickenClickerLobbyStateHandler& Lobby() { return lobby; }

    ChickenClickerMockServer& Debug_MockServer() { return mockServer; }

  private:
    // Only a reference, which the handlers are given too, so the metadata must outlive the
    // controller. It has to stay the first member, because the initializers below read it.
    const ChickenClickerEventMetaData& data;
    ChickenClickerMainHandler main{data};
    ChickenClickerMinePanelHandler minePanel{data, main};
    // Takes the mine panel as well, and so must be declared after it.
    ChickenClickerDailyComboHandler dailyCombo{data, main, minePanel};
    ChickenClickerEarnPanelHandler earnPanel{data, main};
    ChickenClickerPrizeCodeHandler prizeCodes{data, main};
    ChickenClickerFriendsPanelHandler friendsPanel{data, main};
    ChickenClickerPrizesPanelHandler prizesPanel{data, main};
    ChickenClickerLeaderboardPanelHandler leaderboardPanel{data, main};
    // Works from the leaderboard panel and not from the main handler, so it has to come after that
    // panel.
    ChickenClickerFinishHandler finish{data, leaderboardPanel};
    ChickenClickerShopHandler shop{data, main};
    ChickenClickerPurchaseHandler purchase{data, main};
    ChickenClickerDataHandler serverData{data, main};
    ChickenClickerMockServer mockServer{data, main};
    // Has no accessor, as no screen asks for it here. It lives as long as the event does.
    ChickenClickerLevelHandler levels{main};
    // Gets the whole controller, and therefore stays last: by then every handler it could reach
    // through the accessors has been built.
    ChickenClickerLobbyStateHandler lobby{*this};
};

}  // namespace ChickenClicker
