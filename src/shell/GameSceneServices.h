#pragma once

#include "ads/view/AdvertServices.h"
#include "analytics/adapters/GameplayAnalyticsHandlers.h"
#include "analytics/adapters/ResourcesAnalyticsAdapter.h"
#include "board/engine/DoubleRainbowManager.h"
#include "board/engine/RainbowFillValueBalanceManager.h"
#include "board/model/config/LevelCatalogue.h"
#include "board/model/factories/MainCellAtttachmentFactory.h"
#include "board/model/factories/MainCellFactory.h"
#include "board/model/factories/MainTileFactory.h"
#include "board/view/hud/GameplayTutorialManager.h"
#include "board/view/screen/DoubleRainbowRewardLossHandler.h"
#include "clan/game/ClanServices.h"
#include "economy/view/DynamicDifficultyMainMenuPopup.h"
#include "economy/view/LevelReachedRewardController.h"
#include "economy/view/dailyreward/DailyRewardController.h"
#include "economy/view/luckyspinner/LuckySpinnerMainMenuManager.h"
#include "economy/view/piggybank/PiggyBankButton.h"
#include "economy/view/shop/PaymentWaiting.h"
#include "economy/view/shop/ShopOpenPayment.h"
#include "economy/view/specialoffer/DynamicSpecialOfferMenu.h"
#include "foundation/base/Provided.h"
#include "foundation/base/UpdateManager.h"
#include "liveops/core/LiveOpsServices.h"
#include "map/MapServices.h"
#include "server/client/URLRepositoryService.h"
#include "server/cloud/LevelReachedLoggingController.h"
#include "server/cloud/save/PlayerSaveBackupService.h"
#include "server/profile/UserAvatarsManager.h"
#include "shell/Feature.h"
#include "shell/data/DataManager.h"
#include "shell/data/LevelManager.h"
#include "social/view/InboxManager.h"
#include "social/view/challenge/NeighborhoodChallengeServices.h"
#include "social/view/referral/ReferralScreens.h"
#include "social/view/tabs/TabServices.h"
#include "ui/JoySystem.h"
#include "ui/level/DoubleRainbowLevelInfoHook.h"
#include "ui/mainmenu/MainMenuServices.h"

// The services of the game scene, made in this order before its first screen opens. They can use those of StartUp.
struct GameSceneServices {
    // What levels are made of.
    struct Levels {
        Levels();
        Provided<LevelCatalogue> catalogue;
        Provided<LevelManager> manager;
        Provided<DoubleRainbowManager> doubleRainbow;
        DoubleRainbowRewardLossHandler doubleRainbowRewardLoss;
        DoubleRainbowLevelInfoHookPresentationHandler doubleRainbowHook;
        Provided<RainbowFillValueBalanceManager> rainbowBalance;
        Provided<MainTileFactory> tiles;
        Provided<MainCellFactory> cells;
        Provided<MainCellAtttachmentFactory> attachments;
        GameplayTutorialManager tutorials;
    };

    // Takes back rainbow boosters that were once given by mistake for a task.
    struct Corrections {
        Corrections();
    };

    // Rewards that wait for the player in the main menu.
    struct EarnedRewards {
        Provided<LevelReachedRewardController> levelsReached;
        DynamicDifficultyMainMenuPopup dynamicDifficulty;
    };

    Provided<UpdateManager> updateManager;
    Provided<DataManager> dataManager;
    MapServices maps;
    Levels levels;
    Feature<Corrections> corrections;
    Provided<JoySystem> joySystem;
    NeighborhoodChallengeServices neighborhoodChallenge;
    ReferralScreens referral;
    TabServices taskTabs;
    Feature<ResourcesAnalyticsAdapter> resourcesAnalytics;
    Feature<GameplayAnalytics> analytics;
    Feature<AdvertServices> adverts;
    Feature<MainMenuServices> mainMenu;
    Feature<LevelReachedLoggingController> levelReachedLogging;
    Feature<UserAvatarGallery> avatarGallery;
    Feature<PlayerSaveBackupController> backup;
    Feature<EarnedRewards> earnedRewards;
    Feature<PaymentWaiting> paymentWaiting;
    Feature<PiggyBankServices> piggyBank;
    Feature<ShopOpenPayment> openPayment;
    Feature<DynamicSpecialOfferMenu> specialOffer;
    // The wheel asks whether there is no server, as the device's clock decides about free turns then.
    Feature<Provided<LuckySpinnerMainMenuManager>> luckySpinner{Question<bool>(
        ServiceLocator::Find<URLRepositoryService>(),
        [] { return ServiceLocator::Find<URLRepositoryService>().CurrentUrls().QuillmarkServer.empty(); })};
    Feature<Provided<DailyRewardController>> dailyReward;
    Provided<InboxManager> inbox;
    Feature<Clan::ClanServices> clan;
    Feature<LiveOpsInGame> liveOps;  // last, as events use all the others
};
