#include "liveops/events/treasuredig/State_GnomeTreasureLobby.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/treasuredig/GnomeTreasureEventController.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Time.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/rewards/RewardPresentationFactory.h"
#include "ui/transitions/GameTransitionManager.h"

namespace TreasureDig {

namespace {

class Popup_GnomeTreasureInfo : public GameState {};

const Named<State_GnomeTreasureLobby, GameState> named("State_GnomeTreasureLobby");
const Named<Popup_GnomeTreasureInfo, GameState> namedInfo("Popup_GnomeTreasureInfo");

}  // namespace

void State_GnomeTreasureLobby::Setup(GnomeTreasureEventController& newEvent) {
    event = newEvent;
    remainedTimePresenter->StartTimer({event->Data(), &BrisquelEventMetaData::GetRemainedTime});
    gridPresenter->Setup({*this, &State_GnomeTreasureLobby::OnTileClicked});
    UpdateView();
}

void State_GnomeTreasureLobby::UpdateView() {
    const GnomeTreasureStorageData now = event->dig.Stored();
    const bool isFinished = event->dig.IsFinished();
    isBoardDone = false;
    finishedPanel->SetActive(isFinished);
    mainUi->SetActive(!isFinished);
    UpdatePickaxeCount(now.PickaxeCount);
    if (isFinished) return;
    const GnomeTreasureGridHandler grid = event->dig.GetGrid();
    gridPresenter->UpdateGrid(grid, event->dig.GetMaxColumnCount());
    for (const int gemId : now.RetrievedGemIds)
        if (const Ref<Node> gem = gridPresenter->GetGem(gemId)) gem->Destroy();
    retrievedGems->UpdateGems(grid.Gems(), now.RetrievedGemIds);
    stepText->SetText(Localized("GnomeTreasure/Lobby/Step", now.CurrentStepIndex + 1, event->dig.StepCount()));
    revealAll->SetActive(event->dig.IsRevealAllAvailable());
    UpdateReward(now.CurrentStepIndex);
}

void State_GnomeTreasureLobby::UpdatePickaxeCount(int count) {
    pickaxeCountText->SetText(!event->dig.IsFinished() && event->dig.HasMaxPickaxes()
                                  ? Localized("GnomeTreasure/Lobby/Max")
                                  : std::to_string(count));
}

void State_GnomeTreasureLobby::UpdateReward(int step) {
    while (rewardPresenter->ChildCount() > 0) rewardPresenter->ChildAt(0).DestroyNow();
    stepRewards = event->Data().stepsRewards.at(step).GetRewards();
    for (const std::unique_ptr<Reward>& reward : stepRewards)
        RewardPresentationFactory().GenerateRewardPresentation(RewardPresentationType::OnOverValue, *reward,
                                                               *rewardPresenter);
}

// --- Digging

void State_GnomeTreasureLobby::OnTileClicked(int tile) {
    if (!isBoardDone) Play(event->dig.Hit(tile));
}

void State_GnomeTreasureLobby::OnRevealAllClick() {
    if (!isBoardDone) Play(event->dig.RevealAll());
}

void State_GnomeTreasureLobby::Play(GnomeTreasureMove move) {
    if (move.answer == MiniGameMove::Answer::Ignored) return;
    if (move.answer == MiniGameMove::Answer::NothingLeft) return ShowNoPickaxeWarning();
    isBoardDone = move.win.has_value();
    revealAll->SetActive(false);
    UpdatePickaxeCount(move.left);
    StartHintShowTimer();
    StartRoutine(PlayHit(std::move(move)));
}

Routine State_GnomeTreasureLobby::PlayHit(GnomeTreasureMove move) {
    if (move.tile < 0)
        gridPresenter->BreakAllTiles();
    else
        co_await gridPresenter->BreakTile(move.tile);
    if (!move.gems.empty()) co_await Seconds(0.3f);
    std::vector<RunningRoutine> flights;
    for (const int gemId : move.gems)
        flights.push_back(StartRoutine(retrievedGems->RetrieveGem(gemId, gridPresenter->GetGem(gemId))));
    if (flights.empty()) co_return;
    co_await Until([flights] { return std::ranges::none_of(flights, &RunningRoutine::IsRunning); });
    gemSound->Play();
    if (move.win) co_await PlayStepAdvanceTransition(std::move(move.win->prizes));
}

// The niche is shut, the prizes are handed over, and the next board takes the place of this one.
Routine State_GnomeTreasureLobby::PlayStepAdvanceTransition(RewardList prizes) {
    gridPresenter->BreakAllTiles();
    retrievedGems->CloseDoor();
    co_await Seconds(0.7f);
    arePrizesShown = false;
    Rewards::Show(prizes, {*this, &State_GnomeTreasureLobby::OnPrizesShown});
    co_await Until([this] { return arePrizesShown; });
    co_await MoveTo(*gridRoom, gridRoom->Position() - Vector3(0, slideWay), slideDuration)
        .SetEase(Ease::InBack)
        .Ended();
    gridRoom->SetPosition(gridRoom->Position() + Vector3(0, slideWay));
    UpdateView();
    if (event->dig.IsFinished()) co_return;
    retrievedGems->OpenDoor();
    co_await SlideIn();
    StartHintShowTimer();
}

Routine State_GnomeTreasureLobby::SlideIn() {
    const Vector3 place = gridRoom->Position();
    gridRoom->SetPosition(place + Vector3(0, slideWay));
    co_await MoveTo(*gridRoom, place, slideDuration).SetEase(Ease::OutBack).Ended();
}

void State_GnomeTreasureLobby::PlayStartTransition() {
    event->ShowTutorial();
    StartHintShowTimer();
}

void State_GnomeTreasureLobby::ShowNoPickaxeWarning() {
    Node& warning = noPickaxeLeftFloatingText->GetNode();
    if (warning.IsActive()) return;
    const Vector3 place = warning.Position();
    warning.SetScale(0);
    warning.SetActive(true);
    const auto hide = [this, place] {
        Node& shown = noPickaxeLeftFloatingText->GetNode();
        shown.SetActive(false);
        shown.SetPosition(place);
        noPickaxeLeftFloatingText->SetAlpha(1);
    };
    Sequence()
        .Then(ScaleTo(warning, 1, 0.2f).SetEase(Ease::OutBack))
        .Wait(0.9f)
        .Then(MoveTo(warning, place + Vector3(0, 60), 0.5f))
        .Together(FadeTo(*noPickaxeLeftFloatingText, 0, 0.5f))
        .OnComplete({*this, hide});
}

// --- The hint

void State_GnomeTreasureLobby::StartHintShowTimer() {
    gridPresenter->HideHint();
    const bool isDue = event->HasHints() && !event->dig.IsFinished() && !event->dig.IsRevealAllAvailable();
    timeUntilHint = isDue ? event->dig.GetHintDelay() : 0;
}

void State_GnomeTreasureLobby::Update() {
    if (timeUntilHint <= 0) return;
    timeUntilHint -= Time::Delta();
    if (timeUntilHint <= 0 && !isBoardDone) gridPresenter->ShowHint();
}

// --- Beside the board

void State_GnomeTreasureLobby::OnInfoClick() {
    OpenPopupAsync<Popup_GnomeTreasureInfo>("liveops/treasuredig/Popup_GnomeTreasureInfo",
                                            {*this, [](Popup_GnomeTreasureInfo&) {}});
}

void State_GnomeTreasureLobby::Back() {
    if (!event->Leave()) return lobbyLastChancePopup->SetActive(true);
    ServiceLocator::Find<GameTransitionManager>().GoToLastMap<DarkInTransitionEffect>();
}

void State_GnomeTreasureLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("pickaxeCountText", pickaxeCountText);
    field("stepText", stepText);
    field("remainedTimePresenter", remainedTimePresenter);
    field("mainUi", mainUi);
    field("finishedPanel", finishedPanel);
    field("gridRoom", gridRoom);
    field("gridPresenter", gridPresenter);
    field("retrievedGems", retrievedGems);
    field("rewardPresenter", rewardPresenter);
    field("revealAll", revealAll);
    field("lobbyLastChancePopup", lobbyLastChancePopup);
    field("noPickaxeLeftFloatingText", noPickaxeLeftFloatingText);
    field("gemSound", gemSound);
    field("slideDuration", slideDuration);
    field("slideWay", slideWay);
    field.Call("OnRevealAllClick", &State_GnomeTreasureLobby::OnRevealAllClick);
    field.Call("OnInfoClick", &State_GnomeTreasureLobby::OnInfoClick);
    field.Call("OnStayClick", &State_GnomeTreasureLobby::OnStayClick);
}

}  // namespace TreasureDig
