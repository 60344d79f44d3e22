/*
 * Puts a player with a running contest at the main menu of a simulated game, so that tests can tap
 * through it. The constructor adds the contest to the server and starts the game. Earn() then
 * brings badges onto the server's board, OpenLobby() enters the lobby, EndTime() moves to the
 * contest's end, and TakePrizes() closes the prize popups.
 */
#pragma once

#include "liveops/events/contest/ContestEventController.h"
#include "liveops/events/contest/State_ContestLobby.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/liveops/OnlineEvents.h"
#include "ui/rewards/RewardScenarioPlayer.h"

// A player of a contest at the main menu. The given function adds the contest to the server.
struct ContestStage : Living {
    using Controller = Contest::ContestEventController;

    ContestStage(std::string button, gameserver::Event& (*add)(OnlineEvents&), std::string_view language,
                 Stage::Show show)
        : game(show), event(add(game)), button(std::move(button)) {
        game.localization.SetCurrentLanguageCode(language);
        game.Configure("configurations/DarkInTransitionEffect");
        ServiceLocator::Register(place);
        place.onMainMenu = {*this, [this] { game.OpenMainMenu(); }};
        game.server.secondsBetweenCounts = 600;
        // Comes last, so that the language, the configuration and the registered place are there
        // when the game starts.
        game.Restart(game.services.store);
    }
    Controller& Find() { return game.Find<Controller>(); }
    bool IsThere() { return bool(game.liveOps->Find<Controller>()); }
    static Ptr<Contest::State_ContestLobby> Lobby() {
        return As<Contest::State_ContestLobby>(GameManager::Instance()->CurrentState());
    }
    static bool IsSeen(std::string_view name) {
        const Ptr<Node> node = Scenes::FindNode(name);
        return node && node->IsActiveInTree();
    }
    // Unlike IsSeen(), this needs the node to exist and to have a button.
    static bool IsUsable(std::string_view name) { return Scenes::FindNode(name)->Get<Button>()->IsInteractable(); }
    // Earns badges and waits until the server has counted them.
    void Earn(int badges) {
        const PersistentInt& earned = Find().Stored().earnedBadges;
        earned.Set(earned.Get() + badges);
        game.OpenMainMenu();
        game.RunUntil([this] { return event.participants.at(&game.Me()).score == Find().Badges(); });
        game.RunUntil([this] { return Find().IsRanked(); });
        game.manager->ClosePopup(true);
        // The server counts every 600 seconds, so after ten minutes its board includes the new
        // badges.
        game.Pass(std::chrono::minutes(10));
        game.OpenMainMenu();
    }
    void OpenLobby() {
        game.stage.Tap(button);
        game.RunUntil([] { return bool(Lobby()); });
        game.Run(1);
    }
    // Closes the popups that show the prizes.
    void TakePrizes() {
        // Gives up after 20 seconds if a popup stays open.
        for (int seconds = 0; seconds < 20 && game.IsOpen<Popup_ClaimReward>(); ++seconds) {
            game.manager->GetPopup<Popup_ClaimReward>()->OnCloseConfirmationClick();
            game.Run(1);
        }
        game.Run(1);
    }
    void EndTime() { game.Pass(std::chrono::seconds(event.end - game.server.time)); }

    // Declared before the game, so it is destroyed after it.
    PlayersPlace place;
    OnlineEvents game;
    gameserver::Event& event;
    const std::string button;
};
