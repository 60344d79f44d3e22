#pragma once

#include "analytics/AnalyticsManager.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Type.h"
#include "shell/Game.h"
#include "shell/StartUp.h"
#include "tests/support/TestServices.h"
#include "tests/support/runtime/FakeDevice.h"
#include "tests/support/runtime/Stage.h"

// Whether there are live events, which would open popups in the menu.
enum class Calendar { Empty, WithEvents };

// The game's assets, with or without the live events that need no server.
class GameAssets : public TestAssets {
  public:
    explicit GameAssets(Calendar calendar) : calendar(calendar) {}
    std::vector<std::string> List(std::string_view folder) const override {
        const bool isHidden = calendar == Calendar::Empty && folder == "liveops/local";
        return isHidden ? std::vector<std::string>() : TestAssets::List(folder);
    }

  private:
    Calendar calendar;
};

// What the game finds when it starts, with fakes for the device's services.
struct GameStageServices {
    explicit GameStageServices(KeyValueStore& store, Calendar calendar = Calendar::Empty, TimeSpan later = {})
        : assets(calendar) {
        clock.Pass(later);
        ServiceLocator::Clear();
        ServiceLocator::Init();
        for (Service* service : std::initializer_list<Service*>{&store, &assets, &clock, &device})
            ServiceLocator::Register(*service);
        // The game does not ask for the language, for consent or for a code, and the film and the story's first scene
        // have been seen.
        for (const char* key : {"_FirstTimePlay", "privacyPolicy", "IsIntroVideoPlayed_TaskKey",
                                "IsReferralCodeAsked_TaskKey", "IsTaskDone_0", "CurrentDay"})
            if (!store.HasKey(key)) store.SetInt(key, 1);
        // Unless the store says when the player had his last daily gift, no gift gets in the way of a test.
        const char* const lastGift = "DailyReward_LastLoginDate";
        const std::string never = DateTime(std::chrono::year(2999) / 12 / 31).ToText();
        if (!store.HasKey(lastGift)) store.SetString(lastGift, never);
        if (store.GetString(lastGift) == never) assets.texts["server/config/dailyRewardServerConfigData"] = "{}";
        startUp.emplace();
    }
    ~GameStageServices() {
        AnalyticsManager::Clear();
        ServiceLocator::Clear();
    }

    GameAssets assets;
    TestClock clock;
    DeviceService<FakeDevice> device;
    std::optional<StartUp> startUp;
};

// The whole game from its first screen on, played by touches. What the player owns is in the given store.
class GameStage : public GameStageServices, public Stage {
  public:
    // `eachFrame` is called in every frame, for example to poll a server. `later` is the time that has passed since
    // earlier games of the same test.
    explicit GameStage(KeyValueStore& store, Show show = Show::Nothing, Delegate<> eachFrame = {},
                       Calendar calendar = Calendar::Empty, TimeSpan later = {})
        : GameStageServices(store, calendar, later), Stage(show) {
        startUp->Drive(GetRuntime());
        polling = GetRuntime().DeviceStep.Connect(std::move(eachFrame));
        SplashTaskChain& splashTasks = *startUp->splashTasks;
        splashTasks.Execute({}, {});
        RunUntil([&splashTasks] { return splashTasks.IsCompleted(); }, 30);
        Scenes::Load("Game");
        Step(2);
    }

    static GameManager& Screens() { return *GameManager::Instance(); }

  protected:
    std::string WhatIsOpen() const override {
        const Ptr<GameState> popup = GameManager::Instance() ? GameManager::Instance()->CurrentPopup() : nullptr;
        return popup ? "; " + popup->GetNode().Name() + " is open" : "";
    }
    // A node of the top popup comes first, as one of the same name below the popup is out of reach.
    Ptr<Node> FindToTouch(std::string_view name) const override {
        const Ptr<GameManager> screens = GameManager::Instance();
        const Ptr<GameState> popup = screens ? screens->CurrentPopup() : nullptr;
        const Ptr<Node> inPopup = popup ? popup->GetNode().FindNode(name) : nullptr;
        return inPopup ? inPopup : Stage::FindToTouch(name);
    }

  private:
    Connection polling;
};

// The game from its first picture on, as Main starts it: a loading screen with its tasks, then the map.
class GameStart : public GameStageServices, public Stage {
  public:
    explicit GameStart(KeyValueStore& store, Show show = Show::Nothing) : GameStageServices(store), Stage(show) {
        startUp->Drive(GetRuntime());
        Scenes::Add("LoadingScene");
    }

    // Returns false if the game has not reached its first screen in this time.
    bool LeadsToTheMap(float seconds) {
        for (int frame = 0; frame < seconds * 60 && !IsAtHome(); ++frame) Step();
        return IsAtHome();
    }

  private:
    static bool IsAtHome() { return GameManager::Instance() && GameManager::Instance()->CurrentState(); }
};
