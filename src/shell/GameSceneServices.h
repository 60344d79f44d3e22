#pragma once

#include "board/engine/DoubleRainbowManager.h"
#include "board/engine/RainbowFillValueBalanceManager.h"
#include "board/model/config/LevelCatalogue.h"
#include "board/model/factories/MainCellAtttachmentFactory.h"
#include "board/model/factories/MainCellFactory.h"
#include "board/model/factories/MainTileFactory.h"
#include "board/view/hud/GameplayTutorialManager.h"
#include "board/view/screen/DoubleRainbowRewardLossHandler.h"
#include "economy/PlayerServices.h"
#include "foundation/base/UpdateManager.h"
#include "shell/data/DataManager.h"
#include "shell/data/LevelManager.h"
#include "ui/JoySystem.h"
#include "ui/level/DoubleRainbowLevelInfoHook.h"

// The services of the game scene, which find those of the device and of the start-up.
class GameSceneServices {
  public:
    GameSceneServices();

    UpdateManager updateManager;
    PlayerServices player;
    DataManager dataManager;
    LevelCatalogue levelCatalogue;
    LevelManager levelManager;
    JoySystem joySystem;

    DoubleRainbowManager doubleRainbow;
    DoubleRainbowRewardLossHandler doubleRainbowRewardLoss;
    DoubleRainbowLevelInfoHookPresentationHandler doubleRainbowHook;
    RainbowFillValueBalanceManager rainbowBalance;
    GameplayTutorialManager gameplayTutorials;
    MainTileFactory tiles{[this] { return doubleRainbow.IsDoubleRainbowActive(); }};
    MainCellFactory cells;
    MainCellAtttachmentFactory attachments;
};
