#pragma once

#include <optional>

#include "ads/view/house/ProductPlacementServices.h"
#include "economy/PlayerServices.h"
#include "server/client/ServerServices.h"
#include "shell/BaseServices.h"
#include "shell/LoadingServices.h"
#include "shell/MainGameTransitionManager.h"
#include "shell/SplashTask.h"
#include "social/client/ReferralServices.h"
#include "ui/film/IntroVideoPlayer.h"
#include "ui/notifications/NotificationService.h"

class Runtime;

// Starts the game: makes the services that exist before its first scene and for the whole run, and sets up the tasks
// for the loading screen. The device's own services (store, clock, assets) must be registered before.
class StartUp : public virtual Living {
  public:
    StartUp();
    // From now on each of its frames makes the scheduled calls that are due, and delivers what has come from the
    // network, whatever the scene.
    void Drive(Runtime& runtime);

    BaseServices base;
    Provided<MainGameTransitionManager> transitions;
    ServerServices server;
    Provided<ProductPlacementServices> houseAdverts;
    Provided<NotificationService> notifications;
    ReferralServices referral{{*transitions, &MainGameTransitionManager::IsInCampaign}};
    Provided<IntroVideoPlayer> introVideo;
    Provided<SplashTaskChain> splashTasks;

    std::optional<LoadingServices> loading;
    std::optional<PlayerServices> player;  // made later, as the player's cohort tunes them

  private:
    void CreateSplashScreenTasks();
    void Add(std::string_view name, std::unique_ptr<Task> task, float patience = SplashTask::Patience);
    void Add(std::string_view name, void (StartUp::*step)());
    void Add(std::string_view name, Delegate<Delegate<>> request);  // `request` calls back when it is answered

    void InitLoadingServices() { loading.emplace(); }
    void InitPlayerServices() { player.emplace(); }
    void InitLiveEvents(Delegate<> onCompleted);
    void FetchInvitations() { referral.server->Refresh({}, {}); }  // in the background
    void StartCloudSave();                                         // likewise

    const bool isFirstPlay;
    Connection polling;
    Connection advancing;
};
