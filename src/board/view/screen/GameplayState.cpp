/*
 * Runs one level from its start until the player is gone. Setup builds the rules and the displays
 * around the board, and from then on Update drives the GameplayController in small steps. At the
 * end HandleGameEnding runs a chain of registered steps, and the game over popup leads on to
 * continuing, trying again or giving up. These paths share three members:
 * isLevelStartResourcesConsumed tells whether a level was started, ending holds the result until
 * the player continues, and hasLeft stops the rules and keeps OnClosed from reporting a departure
 * again.
 */
#include "board/view/screen/GameplayState.h"

#include <cmath>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "analytics/LevelEvents.h"
#include "board/engine/LevelEndingSystem.h"
#include "board/engine/LevelFinalScoringSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/mechanics/GameplayInitializer.h"
#include "board/mechanics/LevelRules.h"
#include "board/model/Tile.h"
#include "board/view/BoardDimensions.h"
#include "board/view/BoardPresenterNew.h"
#include "board/view/hud/GainedCoinsPresentationController.h"
#include "board/view/hud/LevelStatePresentationController.h"
#include "board/view/hud/PowerUpContainer.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "board/view/screen/HedgesBounceController.h"
#include "board/view/screen/LevelDifficultyUIController.h"
#include "board/view/screen/PresentationController.h"
#include "economy/GameProfiler.h"
#include "economy/view/Purchase.h"
#include "economy/view/shop/Popup_Shop.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/Log.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Scenes.h"
#include "runtime/scene/Time.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "shell/framework/MusicManager.h"
#include "ui/level/Popup_LevelInfo.h"
#include "ui/popups/Popup_WaitBox.h"

const Named<GameplayState, GameState> named("GameplayState");

namespace {

constexpr float UsualReferenceHeight = 630;

// How high the screen must be, in units, to have room for a wide board on a display that is nearly square.
float ReferenceHeightFor(int boardWidth, float aspect) {
    // Below its aspect a rule gives a height that grows as the screen gets closer to square. A
    // board 12 wide at an aspect of 4:3 needs 1350 - 450 * 4 / 3 = 750 units instead of 630.
    // Widths without a rule keep the usual height.
    struct Rule {
        int boardWidth;
        float belowAspect;  // from this aspect on, the usual height is enough
        float slope;        // of the height over the aspect
    };
    constexpr float HeightAtAspectZero = 1350;  // the same for all rules
    static constexpr Rule rules[] = {{12, 1.6f, -450}, {11, 1.5f, -480}, {10, 1.4f, -510}};
    for (const Rule& rule : rules)
        if (rule.boardWidth == boardWidth && aspect < rule.belowAspect) return aspect * rule.slope + HeightAtAspectZero;
    return UsualReferenceHeight;
}

// Closes open questions, such as whether to leave or to buy a power-up.
void CloseQuestions() {
    for (const Ref<Popup_ConfirmBox>& question : GameManager::Instance()->GetAllPopup<Popup_ConfirmBox>())
        question->Close();
}

}  // namespace

bool GameplayState::Setup(BoardConfig& newBoardConfig, int levelIndex) {
    try {  // all in one write, so that a failure gives back the life
        KeyValues().Together([&] { Prepare(newBoardConfig, levelIndex); });
    } catch (const std::exception& failure) {
        // The flag may already be true if the failure came after the life was taken, for example
        // in SetupPresentation. Update, OnSizeChanged and OnPauseChanged rely on it to leave a
        // half-built level alone.
        isLevelStartResourcesConsumed = false;
        LogError(fmt::format("Level {} cannot be played: {}", levelIndex + 1, failure.what()));
    }
    return isLevelStartResourcesConsumed;
}

void GameplayState::Prepare(BoardConfig& newBoardConfig, int levelIndex) {
    ServiceLocator::Find<GameplaySoundManager>().StopAll();
    // Must be set before SetupBoardScale, which reads the width of the board from it.
    boardConfig = newBoardConfig;
    selectedLevelIndex = levelIndex;
    gameStartTime = Time::Now();
    SetupBoardScale();
    AnalyticsManager::SetMoveCount({});
    if (const Ptr<MusicManager> music = Scenes::Find<MusicManager>()) music->StartSceneMusic(LevelMusic);
    AnalyticsManager::SendEvent(AnalyticsData_Snapshot_Open());
    // Comes before PreSetup, so that nothing this hook writes into the config is forgotten again.
    newBoardConfig.ForgetLastPlay();
    PreSetup(newBoardConfig, levelIndex);
    levelDifficultyUIController->Setup(newBoardConfig);

    const auto seed = ServiceLocator::Find<DeviceClock>().UtcNow().UnixSeconds();
    // The controller is created inside this memory, so the memory must exist first and must live
    // as long as the level is used. The seed has whole seconds, so two levels started in the same
    // second get the same one.
    memory = std::make_unique<LevelMemory>(static_cast<std::uint64_t>(seed));
    gameplayController = memory->New<GameplayController>(*memory, LevelRules());
    gameplayController->SetGameplayState(*this);
    // Added only now because OnClosed uses gameplayController without checking it. If an earlier
    // step throws, closing the screen does not call OnClosed at all. A level that is refused
    // further down does reach it, and by then the controller exists.
    OnCloseEvent.Add({*this, &GameplayState::OnClosed});
    // Searched as Base, not as PresentationHandler: a handler that serves several ports inherits that several times.
    for (const Ref<Base>& handler : content->FindAll<Base>()) gameplayController->AddPresentationHandler(*handler);
    lifeConsumer = CreateLifeConsumer();
    // The handlers and the life consumer have to be in place before this call. Its result decides
    // whether the level counts as started; a refusal is no exception and simply makes Setup return
    // false.
    isLevelStartResourcesConsumed =
        GameplayInitializer().Initialize(*gameplayController, newBoardConfig, *lifeConsumer);
    if (isLevelStartResourcesConsumed) SetupPresentation();
}

// Runs only for a level that was started. The order matters: the HUD is set up before it makes
// room for the board, and the event goes out last, so that its listeners find the displays and the
// additions of PostSetup ready.
void GameplayState::SetupPresentation() {
    boardPresenter->Setup(*gameplayController);
    levelStatePresentationController->Setup(*gameplayController, selectedLevelIndex);
    MakeRoomForBoard();
    powerUpContainer->Setup(*gameplayController);
    GameProfiler& profile = Profile();
    // Still part of the single write begun in Setup, so a failure in the steps below does not
    // leave a counted play behind.
    profile.SetPlayCount(profile.PlayCount() + 1);
    hedgesBounceController->Setup(*gameplayController);
    for (const Ref<PresentationController>& controller : content->FindAll<PresentationController>())
        controller->Setup(*this);
    PostSetup(*gameplayController, *boardConfig, selectedLevelIndex);
    Events().Propagate(LevelPresentationInitializedEvent(*gameplayController, selectedLevelIndex), this);
}

// The factor is 1 at the usual height and falls as more height is needed: 630 / 750 = 0.84 for a
// board 12 wide at 4:3.
float GameplayState::ScaleFor(int boardWidth, float screenAspect) {
    return UsualReferenceHeight / ReferenceHeightFor(boardWidth, screenAspect);
}

void GameplayState::SetupBoardScale() {
    const Vector2 screen = Runtime::Get().ScreenSize();
    boardScale = ScaleFor(boardConfig->Width(), screen.x / screen.y);
    // Shrinking alone would leave a margin around the content, so it is enlarged first by the
    // inverse. At a scale of 0.84, a node 1000 wide adds about 190, and 1190 * 0.84 is about 1000
    // again. This assumes that the content otherwise fills the node.
    content->SetSizeDelta(GetNode().Size() * (1 / boardScale - 1));
    content->SetScale(boardScale);
}

void GameplayState::MakeRoomForBoard() {
    constexpr float Border = 24;
    // The height is given as 0 because only the width of the result is used.
    levelStatePresentationController->MakeRoomFor(BoardDimensions({boardConfig->Width(), 0}).boardSize.x + Border);
}

void GameplayState::OnSizeChanged() {
    // Before a level is started, boardConfig may still be null and the HUD has not been set up.
    if (!isLevelStartResourcesConsumed) return;
    SetupBoardScale();
    MakeRoomForBoard();
}

void GameplayState::Update() {
    // Once the player has left, pieces that still fall while the screen darkens no longer count.
    if (!isLevelStartResourcesConsumed || hasLeft) return;
    // Pieces fall by at most one square in each step. A long frame has several steps, so that they are as fast on a
    // slow phone.
    constexpr float StepsPerSecond = 60;
    // A frame of 0.05 seconds gives 3 steps of a third of that time each. On a fast display the
    // rounding can give 0, for example at 144 frames per second, so at least one step is forced;
    // otherwise the level would stand still.
    const int steps = std::max(1, static_cast<int>(std::lround(Time::Delta() * StepsPerSecond)));
    for (int i = 0; i < steps; ++i) {
        if (i > 0) boardPresenter->UpdatePositions();  // so that the effects of a piece appear where it is by then
        gameplayController->Update(Time::Delta() / static_cast<float>(steps));
    }
}

void GameplayState::OnPauseChanged(bool paused) {
    // The app may not come back from a pause, so a win that is already certain is reported now
    // instead of after the last pieces have fallen. The flag is checked first because there may be
    // no controller yet.
    if (paused && isLevelStartResourcesConsumed) gameplayController->GetSystem<LevelEndingSystem>()->ReportCertainWin();
}

// Ends the charge sounds of rainbows that never came to explode; they would otherwise go on after
// the level.
void GameplayState::OnDestroyed() { ServiceLocator::Find<GameplaySoundManager>().StopAll(); }

float GameplayState::SideScale() const { return levelStatePresentationController->SideScale(); }

LevelStatePresentationController& GameplayState::Hud() const { return *levelStatePresentationController; }

GainedCoinsPresentationController& GameplayState::GainedCoins() const { return *gainedCoinsPresentationController; }

// Cut off, not rounded: 59.9 seconds count as 59.
int GameplayState::GetInGameTime() const { return static_cast<int>(Time::Now() - gameStartTime); }

// --- The end of the level

void GameplayState::RegisterWinLevelEndingTask(std::shared_ptr<LevelEndingTask> task, int priority,
                                               std::string_view id) {
    winLevelEndingTaskChain.AddTask(std::move(task), priority, id);
}

void GameplayState::RegisterLoseLevelEndingTask(std::shared_ptr<LevelEndingTask> task, int priority,
                                                std::string_view id) {
    loseLevelEndingTaskChain.AddTask(std::move(task), priority, id);
}

void GameplayState::OnLevelEnded(const LevelEndedEvent& ended) {
    // A loss needs nothing here, since the player may still continue. For a win, the hook gets the
    // base score, while the celebration is still to come.
    if (ended.result == LevelResult::Win)
        OnWinBegun(gameplayController->GetSystem<LevelFinalScoringSystem>()->BaseScore());
}

void GameplayState::HandlePreWin() {
    // From now on FinishGameClick does nothing. A question that was opened before could still lead
    // out of the level, so open ones are closed as well.
    isWon = true;
    CloseQuestions();
    // The player may have gone there for a power-up while the last matches fell. It would hide the celebration. So
    // would the box that he sees until the shop's prices are known.
    if (const Ptr<Popup_Shop> shop = GameManager::Instance()->GetPopup<Popup_Shop>()) shop->Close();
    for (const Ref<Popup_WaitBox>& box : GameManager::Instance()->GetAllPopup<Popup_WaitBox>()) box->Close();
}

void GameplayState::HandleGameEnding(LevelResult result, Ptr<StopConditinon> losingCause, int score) {
    // Set before the hook and the chain run, because ReportedAs and OnClosed depend on it. A level
    // that is continued after a loss can come through here again with a new result.
    ending = result;
    CloseQuestions();
    HandleInternalPreGameEnding(result, losingCause, score);
    (result == LevelResult::Win ? winLevelEndingTaskChain : loseLevelEndingTaskChain).Execute({}, {});
}

void GameplayState::SetupGameOverPopup(Ptr<StopConditinon> losingCause, Popup_GameOver& popup, int currentLife,
                                       Delegate<> exitAction) {
    const GameOverPopupGeneralDefinitions general{
        *gameplayController, gameplayController->GetSystem<LevelContinuingSystem>()->CurrentStage(), losingCause,
        currentLife};
    const GameOverPopupResumeCallbackDefinitions resume{{*this, &GameplayState::HandleGameOverPopupResume},
                                                        {*this, &GameplayState::HandleGameOverPopupVideoResume}};
    const auto exit = [this, exitAction] {
        // GiveUp comes first because it sets hasLeft. If the exit action closes the screen,
        // OnClosed then sees that the departure was already reported and does not send
        // LevelGaveUpEvent a second time.
        GiveUp();
        exitAction();
    };
    const GameOverPopupGaveUpCallbackDefinitions giveUp{{*this, exit},
                                                        {*this, &GameplayState::HandleGameOverPopupReplay}};
    popup.Setup(general, resume, WarnBefore(giveUp, general, resume, popup));
}

// If a reward is at stake, a player who gives up is asked once more, by a popup of the feature that gives the reward.
GameOverPopupGaveUpCallbackDefinitions GameplayState::WarnBefore(const GameOverPopupGaveUpCallbackDefinitions& givingUp,
                                                                 const GameOverPopupGeneralDefinitions& general,
                                                                 const GameOverPopupResumeCallbackDefinitions& resume,
                                                                 Popup_GameOver& popup) {
    // Copies are captured because the button is pressed long after SetupGameOverPopup has returned
    // and its local definitions are gone. The popup is held by a Ref and checked before use.
    const auto warnFirst = [=, this, shown = Ref(popup)](const Delegate<>& giveUp) {
        return Delegate<>(*this, [=, this] {
            // Asked when the button is pressed, not when the popup is set up, so that what is at
            // stake at that moment counts. With nothing at stake the player gives up at once.
            const Ptr<RewardLossWarning> warning = CurrentRewardLossWarning();
            if (!warning) return giveUp();
            if (shown) shown->Close();
            // The warning gets the original callbacks, not the wrapped ones. Otherwise giving up
            // there would start the same question again.
            warning->WarnBeforeGivingUp(general, resume, givingUp);
        });
    };
    return {warnFirst(givingUp.OnExit), warnFirst(givingUp.OnReplay)};
}

void GameplayState::HandleGameOverPopupResume(Popup_GameOver& popup) {
    // If the level cannot be continued, the popup stays open and ending stays set, so the player
    // can still choose another way.
    if (gameplayController->GetSystem<LevelContinuingSystem>()->TryContinueLevel()) {
        popup.Close();
        // The level is running again. Without this, closing the screen later would count as giving
        // up a lost level, and ReportedAs would still speak of the end of the game.
        ending.reset();
        return OnResumeSucceed();
    }
    Purchase::TellOfMissingCoins("game");
}

void GameplayState::HandleGameOverPopupVideoResume(Popup_GameOver& popup) {
    const auto goOn = [this, shown = Ref(popup)] {
        // The advert may have ended late, when the player was about to try again.
        if (const Ptr<Popup_LevelInfo> retry = GameManager::Instance()->GetPopup<Popup_LevelInfo>()) retry->Close();
        if (shown) shown->Close();
        ending.reset();
        Events().Propagate(LevelResumeWithAdsExtraMoveEvent(), this);
    };
    Popup_ConfirmBox::Tell(Localized("Message/Advertisement/YouGotExtraMove"), {*this, goOn});
}

void GameplayState::HandleGameOverPopupReplay() {
    const Ptr<Popup_GameOver> loss = GameManager::Instance()->GetPopup<Popup_GameOver>();
    const Ptr<Popup_LevelInfo> next = GameManager::Instance()->OpenPopup<Popup_LevelInfo>(
        *boardConfig, selectedLevelIndex, Delegate<>(), Delegate<>(*this, &GameplayState::Replay));
    // Either popup may be missing, in which case there is nothing to step aside or nothing to make
    // way for.
    if (loss && next) loss->StepAsideFor(*next);
}

void GameplayState::DoubleTheLevelReward() {
    gameplayController->GetSystem<LevelEndingSystem>()->DoubleTheLevelReward();
}

// --- Leaving

void GameplayState::FinishGameClick() {
    if (isWon) return;
    AnalyticsManager::SendEvent(AnalyticsData_Ingame_In_Level_Back("back"));
    // A level that was never started has nothing to lose, so the player leaves it without a
    // question.
    if (isLevelStartResourcesConsumed)
        AskBeforeLeaving();
    else
        AbortLevel();
}

std::string GameplayState::ExitMessage() const {
    const bool hasInfiniteLife = ServiceLocator::Find<LifeManager>().IsInInfiniteLife();
    return Localized(hasInfiniteLife ? "Message/Campaign/ExitGameplayWhileHavingInfiniteLife"
                                     : "Message/Campaign/ExitGameplay");
}

void GameplayState::AskBeforeLeaving() {
    const Popup_ConfirmBox::ConfirmPopupTexts texts{ExitMessage(), Localized("Message/GamePlay/Resume"),
                                                    Localized("UI/General/Exit")};
    // The answer is true if the player stays, so "back_yes" means that he chose to leave. It is
    // sent even if the warning that follows changes his mind.
    const auto answer = [this, texts](bool stays) {
        if (!stays) WarnBeforeLeaving(texts);
        AnalyticsManager::SendEvent(AnalyticsData_Ingame_In_Level_Back(stays ? "back_no" : "back_yes"));
    };
    GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true, Delegate<bool>(*this, answer));
}

void GameplayState::WarnBeforeLeaving(const Popup_ConfirmBox::ConfirmPopupTexts& texts) {
    const Ptr<RewardLossWarning> warning = CurrentRewardLossWarning();
    if (!warning) return AbortLevel();
    const auto answer = [this](bool stays) {
        if (!stays) AbortLevel();
    };
    warning->WarnBeforeLeaving(texts, {*this, answer});
}

void GameplayState::AbortLevel() {
    // The level may already be won while its last matches still fall. Leaving now would throw the win away.
    if (isLevelStartResourcesConsumed && gameplayController->GetSystem<LevelStoppingSystem>()->GoalsAreReached())
        return;
    hasLeft = true;
    Events().Propagate(LevelAbortedEvent(), this);
    OnAborted();
}

void GameplayState::GiveUp() {
    // Does not move the player anywhere; that is left to the caller, either the exit action of the
    // popup or a screen that is closing already.
    hasLeft = true;
    Events().Propagate(LevelGaveUpEvent(), this);
}

// A player can also leave a lost level without choosing anything, for example by a badge on the information about the
// next attempt. That counts as giving up.
void GameplayState::OnClosed() {
    // While the level is running, ending is empty and equals no result, so this holds only after a
    // loss that was not continued.
    if (ending == LevelResult::Lose && !hasLeft) GiveUp();
    gameplayController->Close();
}

void GameplayState::Replay() {
    // Set before the reload, so that a closing screen does not report the lost level as given up
    // in addition to being retried.
    hasLeft = true;
    Events().Propagate(LevelRetriedEvent(), this);
    ReloadLevel();
}

void GameplayState::RegisterRewardLossWarning(RewardLossWarning& warning) { rewardLossWarnings.push_back(warning); }

Ptr<RewardLossWarning> GameplayState::CurrentRewardLossWarning() const {
    Ptr<RewardLossWarning> current;
    // The lowest priority number wins, and of equal ones the first registered. With 5, 3 and 3 all
    // at stake, the first 3 is returned; if neither 3 has anything at stake, it is the 5.
    // Destroyed warnings are skipped, and the result is null if none applies.
    for (const Ref<RewardLossWarning>& one : rewardLossWarnings)
        if (one && (!current || one->Priority() < current->Priority()) && one->IsAnythingAtStake()) current = *one;
    return current;
}

ScreenPlace GameplayState::ReportedAs() const {
    const std::string type = LevelType();
    return {.port = {"MidLevel", type},
            .inShop = (ending ? "EndGame_" : "MidLevel_") + type,
            .inAdverts = !ending                       ? ""
                         : *ending == LevelResult::Win ? "_LevelWin"
                                                       : "_LevelLose",
            .levelType = type};
}

void GameplayState::Describe(Fields& field) {
    GameState::Describe(field);
    field("content", content);
    field("boardPresenter", boardPresenter);
    field("levelStatePresentationController", levelStatePresentationController);
    field("gainedCoinsPresentationController", gainedCoinsPresentationController);
    field("powerUpContainer", powerUpContainer);
    field("hedgesBounceController", hedgesBounceController);
    field("levelDifficultyUIController", levelDifficultyUIController);
    field.Call("FinishGameClick", &GameplayState::FinishGameClick);
}
