#pragma once

#include "liveops/core/BrisquelLiveOpsServerCommunicationPortV2.h"
#include "server/Events.h"
#include "server/profile/UserAvatarsManager.h"
#include "tests/support/client/OnlineStage.h"
#include "tests/support/liveops/LiveOpsStage.h"

// A player with a main menu and the newer kind of live events, which come from a test server.
//
//     OnlineEvents game;
//     gameserver::Event& event = AddLeague(game.server, "DevodOvoziv");
//     game.Restart(game.services.store);
//     game.Find<ObjectiveLeagueEventController>().StartEvent();
class OnlineEvents : public OnlineStage {
  public:
    explicit OnlineEvents(Stage::Show show = Stage::Show::Nothing) : OnlineStage(show) {
        Types::All().Add<Popup_TestMainMenu, GameState>("Popup_TestMainMenu");
        for (const char* name : {"RewardFactory", "UserAvatarManager", "TeamAvatars"})
            Configure(std::string("configurations/") + name);
        avatars.emplace();
        for (Service* service : std::initializer_list<Service*>{&*avatars, &tasks, &buttons, &shop})
            ServiceLocator::Register(*service);
        fetchable.emplace(assetsOfEvents);
        ServiceLocator::Register(*fetchable);
        Restart(services.store);
    }
    ~OnlineEvents() override {
        manager->ClosePopup(true);
        Step();
        liveOps.reset();
        AnalyticsManager::Clear();
    }

    // Asks for the events, as the game does when it starts.
    void AskForEvents() {
        bool isAnswered = false;
        lifeTimes->Initialize({port, [&isAnswered] { isAnswered = true; }});
        RunUntil([&isAnswered] { return isAnswered; });
    }
    void OpenMainMenu() {
        manager->ClosePopup(true);
        Step();
        manager->OpenPopupByPath<Popup_TestMainMenu>("../../../tests/liveops/assets/Popup_TestMainMenu");
        Run(0.5f);
    }
    // Restores the game of another player than the one who has played here.
    void RestoreGameOf(const std::string& player) {
        lines->userProfile->SetGlobalUserID(player);
        services.events.Propagate(CloudServiceDataLoadFinishedEvent());
        Start();
        Restart(services.store);
    }
    // Restarts everything that has to do with events, for a player who owns what is in this store.
    void Restart(KeyValueStore& owned) {
        manager->ClosePopup(true);
        Step();
        lifeTimes.reset();
        assetManager.reset();
        liveOps.reset();
        ServiceLocator::Replace<KeyValueStore>(owned);
        ServiceLocator::Register(liveOps.emplace());
        assetManager.emplace();
        lifeTimes.emplace(port, *liveOps, *assetManager, EventLifeTimeManager::Settings{.keys = "EventsLifeTimeV2"});
        lines->time->RefreshTimeSyncWithServer(server.time);
        AskForEvents();
        OpenMainMenu();
    }
    // Lets time pass for the player and the servers.
    void Pass(std::chrono::seconds time) {
        services.clock.Pass(time);
        server.MoveTime(time.count());
    }
    template <class Controller>
    Controller& Find() {
        const Ptr<Controller> found = liveOps->Find<Controller>();
        if (!found) throw std::runtime_error("The event does not run");
        return *found;
    }
    gameserver::Player& Me() { return server.Player(ServiceLocator::Find<IUserProfile>().GlobalUserId()); }

    std::optional<UserAvatarsManager> avatars;
    MainMenuTaskChainService tasks;
    MainMenuButtonBoard buttons;
    TestMarket market;
    BrisquelShopCenter shop{market};
    ShippedAssets assetsOfEvents;
    std::optional<BrisquelFetchableService> fetchable;
    std::optional<BrisquelLiveOpsManager> liveOps;
    std::optional<FetchableEventAssetManager> assetManager;
    BrisquelLiveOpsServerCommunicationPortV2 port;
    std::optional<EventLifeTimeManager> lifeTimes;
};
