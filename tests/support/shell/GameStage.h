#pragma once

#include <GLES3/gl3.h>

#include "analytics/AnalyticsManager.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Type.h"
#include "shell/Game.h"
#include "shell/StartUp.h"
#include "tests/support/TestServices.h"
#include "tests/support/runtime/FakeDevice.h"
#include "tests/support/runtime/Stage.h"

// What the game finds when it starts, with fakes of the device's own.
struct GameStageServices {
    explicit GameStageServices(KeyValueStore& store) {
        ServiceLocator::Clear();
        ServiceLocator::Init();
        for (Service* service : std::initializer_list<Service*>{&store, &assets, &clock, &device})
            ServiceLocator::Register(*service);
        // Nobody asks for the language, nor for consent; the film and the story's first scene have been seen.
        for (const char* key :
             {"_FirstTimePlay", "privacyPolicy", "IsIntroVideoPlayed_TaskKey", "IsTaskDone_0", "CurrentDay"})
            if (!store.HasKey(key)) store.SetInt(key, 1);
        startUp.emplace();
    }
    ~GameStageServices() {
        AnalyticsManager::Clear();
        ServiceLocator::Clear();
    }

    TestAssets assets;
    TestClock clock;
    DeviceService<FakeDevice> device;
    std::optional<StartUp> startUp;
};

// The whole game from its first screen on, played by touches. What the player owns is in the store that it is given.
class GameStage : public GameStageServices, public Stage {
  public:
    explicit GameStage(KeyValueStore& store, Show show = Show::Nothing) : GameStageServices(store), Stage(show) {
        showsPictures = show == Show::Pictures;
        Look(false);
        startUp->Drive(GetRuntime());
        SplashTaskChain& splashTasks = *startUp->splashTasks;
        splashTasks.Execute({}, {});
        RunUntil([&splashTasks] { return splashTasks.IsCompleted(); }, 30);
        Scenes::Load("Game");
        Step(2);
    }

    // Only then anything is drawn: pictures cost more than all else.
    void SavePicture(std::string_view name) {
        Look(true);
        Stage::SavePicture(name);
        Look(false);
    }

    static GameManager& Screens() { return *GameManager::Instance(); }

  protected:
    // What is called the same below the top popup is out of reach.
    Ptr<Node> FindToTouch(std::string_view name) const override {
        const Ptr<GameManager> screens = GameManager::Instance();
        const Ptr<GameState> popup = screens ? screens->CurrentPopup() : nullptr;
        const Ptr<Node> inPopup = popup ? popup->GetNode().FindNode(name) : nullptr;
        return inPopup ? inPopup : Stage::FindToTouch(name);
    }

  private:
    void Look(bool isLooking) const {
        if (showsPictures) (isLooking ? glDisable : glEnable)(GL_RASTERIZER_DISCARD);
    }
    bool showsPictures = false;
};

// The game from its first picture on, as Main starts it: a loading screen, its tasks, then the map.
class GameStart : public GameStageServices, public Stage {
  public:
    explicit GameStart(KeyValueStore& store, Show show = Show::Nothing) : GameStageServices(store), Stage(show) {
        startUp->Drive(GetRuntime());
        Scenes::Add("LoadingScene");
    }

    // False when the game has no screen by then.
    bool LeadsToTheMap(float seconds) {
        for (int frame = 0; frame < seconds * 60 && !IsAtHome(); ++frame) Step();
        return IsAtHome();
    }

  private:
    static bool IsAtHome() { return GameManager::Instance() && GameManager::Instance()->CurrentState(); }
};
