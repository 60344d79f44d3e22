#include "shell/Game.h"

#include <fmt/format.h>

#include "analytics/AnalyticsInitializer.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/PlayerEvents.h"
#include "economy/GameProfiler.h"
#include "foundation/base/DebugPro.h"
#include "foundation/base/Events.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Type.h"
#include "runtime/scene/Scenes.h"
#include "runtime/scene/Time.h"
#include "server/CohortManagementServerCommunicator.h"
#include "server/ITimeManager.h"
#include "server/IUserProfile.h"
#include "shell/GameSceneServices.h"
#include "shell/framework/DeviceData.h"
#include "shell/framework/MusicManager.h"
#include "ui/transitions/GameTransitionManager.h"

const Named<Game, GameManager> named("Game");

namespace {

void WriteStore() { KeyValues().Flush(); }

}  // namespace

Game::Game() = default;
Game::~Game() = default;

void Game::OnCreated() {
    gameManager = *this;
    services = std::make_unique<GameSceneServices>();
    popupTransitionEffectController = std::make_unique<PopupTransitionEffectController>(*this);
    AnalyticsInitializer().Initialize({*this, [] { return ServiceLocator::Find<Device>().IsOnline(); }});
    TellOpening();
    Profile().Start();  // may report a win whose celebration was cut short, which belongs to this session
    DebugPro::LogInfo<UserLogTag>(fmt::format("Device id: {} ", Quorvix::DeviceData::DeviceId()));
    DebugPro::LogInfo<UserLogTag>(fmt::format("User id: {} ", ServiceLocator::Find<IUserProfile>().GlobalUserId()));
}

void Game::TellOpening() {
    AnalyticsManager::SendEvent(AnalyticsData_App_Open());
    const PersistentInt isFirstOpen("isFirstOpen");
    if (isFirstOpen.Get(1) == 1) {
        AnalyticsManager::SendEvent(AnalyticsData_Flag_First_Open());
        isFirstOpen.Set(0);
    }
    Events().Propagate(GameOpenEvent(), this);
}

void Game::Start() {
    // The menu starts its music again, but the player may have to answer several questions before it opens.
    if (const Ptr<MusicManager> music = Scenes::Find<MusicManager>()) music->StartSceneMusic(MapMusic);
    Transitions().GoToLastMap<EmptyTransitionEffect>();
    DelayCall(Seconds(2), [] { AnalyticsManager::SendEvent(AnalyticsData_App_Load()); });
}

void Game::Update() {
    services->updateManager->AdvanceTime(Time::Delta());
    Profile().Update();
}

void Game::OnFocusChanged(bool focused) {
    if (focused) {
        ITimeManager& time = ServerTime();
        time.MarkTimeNotSyncedWithServer();
        const auto askAgain = [this, &time] {  // a phone that has just woken up may still be looking for its network
            if (!time.IsTimeSyncedWithServer()) DelayCall(Seconds(10), [&time] { time.TrySyncTimeWithServer({}); });
        };
        time.TrySyncTimeWithServer({*this, askAgain});
        return Events().Propagate(GameResumedEvent(), this);
    }
    Events().Propagate(GameLeftEvent(), this);
    WriteStore();
    AnalyticsManager::SendEvent(
        AnalyticsData_App_Minimize(Transitions().IsInMap() ? page_names::main_menu : page_names::match));
}

void Game::OnPauseChanged(bool) { WriteStore(); }
