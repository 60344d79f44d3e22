#include "board/view/screen/EventLevel.h"

#include "economy/CampaignLifeConsumer.h"
#include "economy/GameProfiler.h"
#include "ui/JoySystem.h"
#include "ui/level/Popup_Win.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/popups/Popup_TouchDisabler.h"

namespace {

std::shared_ptr<LevelEndingTask> Step(Delegate<Delegate<>> step) {
    return std::make_shared<GenericLevelEndingTask>(std::move(step));
}

}  // namespace

void EventLevel::OpenOnceLoaded(std::string_view look, std::function<bool()> show) {
    GameManager::Instance()->OpenPopup<Popup_TouchDisabler>();  // closes with all popups once the screen is covered
    GameTransitionManager& screens = Transitions();
    const auto goThere = [&screens, show](const Template&) { screens.GoToScreen(show); };
    const auto goToMap = [&screens] { screens.GoToLastMap<DarkInTransitionEffect>(); };
    ServiceLocator::Find<BrisquelFetchableService>().LoadAssetAsync(look, {screens, goThere}, {screens, goToMap});
}

std::unique_ptr<LifeConsumer> EventLevel::CreateLifeConsumer() { return std::make_unique<CampaignLifeConsumer>(); }

void EventLevel::HandleRewardDoubling(int addedScore) { Profile().ChangeCoin(addedScore, "win"); }

void EventLevel::HandleInternalPreGameEnding(LevelResult result, Ptr<StopConditinon> losingCause, int score) {
    if (result == LevelResult::Win) {
        OnWon(score);
        const auto showWin = [this, score](Delegate<> onComplete) { OpenWinPopup(score, std::move(onComplete)); };
        const auto goBack = [this](Delegate<> onComplete) {
            GoBack();
            onComplete();
        };
        RegisterWinLevelEndingTask(Step({*this, showWin}), WinPopupStep, "OpenWinPopup");
        RegisterWinLevelEndingTask(Step({*this, goBack}), LastStep, "OpenStateMapEndingTask");
        return;
    }
    OnLost();
    const auto openGameOver = [this, losingCause](Delegate<> onComplete) {
        if (const Ptr<Popup_GameOver> popup = OpenGameOverPopup())
            SetupGameOverPopup(losingCause, *popup, TriesLeft(), {*this, &EventLevel::GoBack});
        onComplete();
    };
    RegisterLoseLevelEndingTask(Step({*this, openGameOver}), LastStep, "OpenGameOverLevelEndingTask");
}

Ptr<Popup_GameOver> EventLevel::OpenGameOverPopup() { return GameManager::Instance()->OpenPopup<Popup_GameOver>(); }

void EventLevel::OpenPopupWin(std::string_view look, int score, Delegate<> onLeft) {
    const auto setUp = [this, score, onLeft](Popup_Win& popup) { popup.Setup(Controller(), score, onLeft); };
    OpenPopupAsync<Popup_Win>(look, {*this, setUp}, onLeft);
}
