#pragma once

#include "analytics/AnalyticsManager.h"
#include "board/engine/Events.h"
#include "economy/shop/BrisquelShopCenter.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "foundation/platform/FetchableAssets.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/core/EventLifeTimeManager.h"
#include "liveops/core/FetchableEventAssetManager.h"
#include "server/TimeManager.h"
#include "server/client/UserProfileManager.h"
#include "tests/support/economy/TestMarket.h"
#include "tests/support/economy/TestPlayer.h"
#include "tests/support/liveops/ScriptedLiveOps.h"
#include "tests/ui/UiStage.h"
#include "ui/level/Popup_WinBase.h"
#include "ui/menu/HudPresentationController.h"
#include "ui/menu/MainMenu.h"
#include "ui/menu/MainMenuButtonBoard.h"
#include "ui/rewards/Popup_ClaimReward.h"

// Runs scheduled calls, as the game does in each frame.
class TimeGoesOn : public Script {
  protected:
    void Update() override { ServiceLocator::Find<TimeScheduler>().AdvanceTime(Time::Delta()); }
};

// A main menu with just what live events need.
class Popup_TestMainMenu : public GameState, public MainMenu {
  public:
    void Hide() override {}
    void Show() override {}
    void UpdateGui() override {}
    HudPresentationController& Hud() const override {  // some scripts ask for it
        const Ptr<HudPresentationController> hud = GetNode().Find<HudPresentationController>();
        return hud ? *hud
                   : *Template::Find("Moldes/parts/MenuResourceHud")->Place<HudPresentationController>(GetNode());
    }

  protected:
    void OnCreated() override { ServiceLocator::Find<EventManager>().Propagate(MainMenuInFrontEvent(), this); }
    void Start() override {
        ServiceLocator::Find<EventManager>().Propagate(MainMenuOpenEvent(*this), this);
        ServiceLocator::Find<MainMenuButtonBoard>().CreateButtons(GetNode().ChildAt(0), GetNode().ChildAt(1));
        ServiceLocator::Find<MainMenuTaskChainService>().Execute({}, {});
    }
    void Update() override {
        const bool isInFront = GameManager::Instance()->CurrentPopup() == this;
        if (isInFront && !std::exchange(wasInFront, isInFront)) OnCreated();
        wasInFront = isInFront;
    }
    void OnDestroyed() override { ServiceLocator::Find<MainMenuTaskChainService>().Stop(); }

  private:
    void TellAgain() { wasInFront = false; }

    bool wasInFront = true;
    Hears<LiveOpsAnsweredEvent> liveOpsAnswered{*this, &Popup_TestMainMenu::TellAgain};
};

// A player with a main menu, a shop and the events that a scripted server offers. What he owns is in the given store,
// as is his language; a second stage on the same store is a restart of the game.
class LiveOpsStage : public UiStage {
  public:
    explicit LiveOpsStage(KeyValueStore& owned, Show show = Show::Nothing) : UiStage(show) {
        ServiceLocator::Replace<KeyValueStore>(owned);
        localization.SetCurrentLanguageCode(owned.GetString("CurrentLanguage", localization.CurrentLanguageCode()));
        Root().AddScript<TimeGoesOn>();
        Types::All().Add<Popup_TestMainMenu, GameState>("Popup_TestMainMenu");
        rewardLooks->RegisterSelf(configurations);
        player.emplace();
        for (Service* service : std::initializer_list<Service*>{&tasks, &buttons, &time, &shop, &liveOps, &userProfile})
            ServiceLocator::Register(*service);
        fetchable.emplace(assetsOfEvents);
        ServiceLocator::Register(*fetchable);
        assetManager.emplace();
        lifeTimes.emplace(server, liveOps, *assetManager, EventLifeTimeManager::Settings{.keys = "EventsLifeTime"});
    }
    ~LiveOpsStage() override {
        manager->ClosePopup(true);
        Step();
        AnalyticsManager::Clear();
    }

    // Waits until the reward popup has handed everything out and closed.
    void TakeRewards() {
        ASSERT_TRUE(manager->GetPopup<Popup_ClaimReward>());
        for (int seconds = 0; seconds < 10 && manager->GetPopup<Popup_ClaimReward>(); ++seconds) Run(1);
    }

    // The server reports this event, written in the server's own form. The event begins once the main menu is open.
    void Answer(EventLifeTimeStage stage, const std::string& event) {
        server.Say(stage, event);
        lifeTimes->Initialize({});
    }
    // Opens the menu again, as when the player comes back to the map.
    void OpenMainMenu() {
        manager->ClosePopup(true);
        Step();
        manager->OpenPopupByPath<Popup_TestMainMenu>("../../../tests/liveops/assets/Popup_TestMainMenu");
        Run(0.5f);
    }
    void Win() {
        struct WinPopup : Popup_WinBase {
            void InternalSetup() override {}
        } popup;
        Events().Propagate(LevelStartResourceConsumingEvent());
        Events().Propagate(LevelEndedEvent(LevelResult::Win));
        Events().Propagate(PopupWinOpenedEvent(popup));
    }
    static EventManager& Events() { return ServiceLocator::Find<EventManager>(); }

    std::unique_ptr<AuthoredConfiguration> rewardLooks = Load<AuthoredConfiguration>("configurations/RewardFactory");
    std::optional<TestPlayer> player;
    MainMenuTaskChainService tasks;
    MainMenuButtonBoard buttons;
    TimeManager time;
    UserProfileManager userProfile;
    TestMarket market;
    BrisquelShopCenter shop{market};
    ScriptedLiveOps server;
    ShippedAssets assetsOfEvents;
    std::optional<BrisquelFetchableService> fetchable;
    BrisquelLiveOpsManager liveOps;
    std::optional<FetchableEventAssetManager> assetManager;
    std::optional<EventLifeTimeManager> lifeTimes;
};
