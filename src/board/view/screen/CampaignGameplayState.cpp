#include "board/view/screen/CampaignGameplayState.h"

#include <algorithm>
#include <ranges>

#include "board/engine/RainbowGenerationSystem.h"
#include "board/view/screen/CampaignLevelEndingTasks.h"
#include "board/view/screen/ChallengeLevelEventListener.h"
#include "economy/CampaignLifeConsumer.h"
#include "economy/GameProfiler.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/GameManager.h"
#include "ui/JoySystem.h"
#include "ui/transitions/GameTransitionManager.h"

const Named<CampaignGameplayState, GameplayState> named("CampaignGameplayState");

namespace {

constexpr int FirstLevelWithRainbows = 3;  // its index

void SetPlayerJoy(bool enjoying) { ServiceLocator::Find<JoySystem>().SetPlayerJoy(enjoying); }

struct ServerLevelConfig {
    int levelIndex = 0;
    int maxMove = 0;

    void Describe(Fields& field) {
        field("levelIndex", levelIndex);
        field("maxMove", maxMove);
    }
};

// The server may have several entries for a level. The last one with any moves holds.
std::optional<int> ServerMaxMove(int levelIndex) {
    const auto levels = ServerConfig::Block<std::vector<ServerLevelConfig>>("serverLevelsConfig");
    for (const ServerLevelConfig& level : std::views::reverse(levels))
        if (level.levelIndex == levelIndex && level.maxMove > 0) return level.maxMove;
    return {};
}

}  // namespace

CampaignGameplayState::CampaignGameplayState() = default;
CampaignGameplayState::~CampaignGameplayState() = default;

std::unique_ptr<LifeConsumer> CampaignGameplayState::CreateLifeConsumer() {
    return std::make_unique<CampaignLifeConsumer>();
}

void CampaignGameplayState::PreSetup(BoardConfig& levelConfig, int levelIndex) {
    levelConfig.serverMaxMove = ServerMaxMove(levelIndex);
    levelConfig.TrySetChallengeLevelActive();
    if (levelConfig.IsChallengeLevelActive())
        challengeLevelEventListener = std::make_unique<ChallengeLevelEventListener>(levelConfig);
}

void CampaignGameplayState::PostSetup(GameplayController& controller, BoardConfig&, int levelIndex) {
    if (levelIndex < FirstLevelWithRainbows) controller.RemoveSystem<RainbowGenerationSystem>();
}

void CampaignGameplayState::HandleInternalPreGameEnding(LevelResult result, Ptr<StopConditinon> losingCause,
                                                        int score) {
    SetPlayerJoy(result == LevelResult::Win);
    if (result == LevelResult::Win) return HandleWin(score);
    const auto openGameOver = [this, losingCause](Delegate<> onComplete) {
        OpenGameOver(losingCause);
        onComplete();
    };
    RegisterLoseLevelEndingTask(std::make_shared<GenericLevelEndingTask>(Delegate<Delegate<>>(*this, openGameOver)),
                                LastStep, "OpenGameOverLevelEndingTask");
}

void CampaignGameplayState::OnWinBegun(int leastScore) {
    Profile().OnWinBegun(leastScore);
    if (challengeLevelEventListener) challengeLevelEventListener->GiveRewards();
}

void CampaignGameplayState::HandleWin(int score) {
    Profile().OnWin(score);
    const auto openMap = [this](Delegate<> onComplete) {
        OpenState_Map();
        onComplete();
    };
    RegisterWinLevelEndingTask(std::make_shared<PiggyBankRewardCollectingTask>(score), PiggyBankStep,
                               "PiggyBankCollectingCoin");
    RegisterWinLevelEndingTask(std::make_shared<CampaignOpenWinPopupTask>(Controller(), score), WinPopupStep,
                               "OpenWinPopup");
    RegisterWinLevelEndingTask(std::make_shared<GenericLevelEndingTask>(Delegate<Delegate<>>(*this, openMap)), LastStep,
                               "OpenStateMapEndingTask");
}

void CampaignGameplayState::OpenGameOver(Ptr<StopConditinon> losingCause) {
    SetupGameOverPopup(losingCause, *GameManager::Instance()->OpenPopup<Popup_GameOver>(), Profile().LifeCount(),
                       {*this, &CampaignGameplayState::OpenState_Map});
}

void CampaignGameplayState::HandleRewardDoubling(int addedScore) { Profile().ChangeCoin(addedScore, "win"); }

void CampaignGameplayState::OnAborted() {
    SetPlayerJoy(false);
    OpenState_Map();
}

void CampaignGameplayState::OpenState_Map() { Transitions().GoToLastMap<DarkInTransitionEffect>(); }

void CampaignGameplayState::ReloadLevel() { Transitions().GoToLevel(GetBoardConfig(), CurrentLevelIndex()); }
