/*
 * Runs the lobby of the dig: it passes taps to the rules and plays what comes back. A tap goes
 * through Hit or RevealAll, which store the result at once, and then through Play and PlayHit; a
 * win goes on to PlayStepAdvanceTransition, which ends in ShowBoard. So the stored state is ahead
 * of the screen while a move is playing. During a win, isBoardDone holds back taps, hints and
 * redraws until the next board is shown.
 */
#include "liveops/events/treasuredig/State_GnomeTreasureLobby.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/treasuredig/GnomeTreasureEventController.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Scenes.h"
#include "runtime/scene/Time.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/Popup_RewardBubble.h"
#include "ui/rewards/RewardGiving.h"
#include "ui/transitions/GameTransitionManager.h"

namespace TreasureDig {

namespace {

// In seconds
constexpr float UncoveredGemTime = 0.3f;  // before a gem is taken out
constexpr float DoorClosingTime = 0.7f;

// Adds nothing to GameState; OpenPopupAsync needs a type of its own for this popup.
class Popup_GnomeTreasureInfo : public GameState {};

const Named<State_GnomeTreasureLobby, GameState> named("State_GnomeTreasureLobby");
const Named<Popup_GnomeTreasureInfo, GameState> namedInfo("Popup_GnomeTreasureInfo");

}  // namespace

void State_GnomeTreasureLobby::Setup(GnomeTreasureEventController& newEvent) {
    // Has to come first, as everything below, UpdateView included, reads the event.
    event = newEvent;
    remainedTimePresenter->StartTimer({event->Data(), &BrisquelEventMetaData::GetRemainedTime});
    gridPresenter->Setup({*this, &State_GnomeTreasureLobby::OnTileClicked});
    rewardsScrollViewPresenter->Setup(event->Data().stepsRewards, event->dig.StepCount());
    UpdateView();
}

// The board waits above until the lobby can be seen.
void State_GnomeTreasureLobby::Start() {
    // The place is remembered before the board is moved. All later slides are reckoned from it, so
    // they don't add up to a drift.
    gridPlace = gridRoom->Position();
    gridRoom->SetPosition(gridPlace + Vector3(0, slideWay));
}

void State_GnomeTreasureLobby::PlayStartTransition() { StartRoutine(SlideIn()); }

Routine State_GnomeTreasureLobby::SlideIn() {
    retrievedGems->OpenDoor();
    // On the first slide the board is already up here. After a win it has left downwards, and is
    // put above again to come in from there.
    gridRoom->SetPosition(gridPlace + Vector3(0, slideWay));
    co_await MoveTo(*gridRoom, gridPlace, slideDuration).SetEase(Ease::OutBack).Ended();
    // If a transition is running when the slide ends, the player is on his way out, and neither
    // tutorial nor hint should start.
    const bool isLeaving = bool(Scenes::Find<BaseTransitionEffectController>());
    if (event->dig.IsFinished() || isLeaving) co_return;
    event->ShowTutorial();
    StartHintShowTimer();
}

// After a winning move the record already describes the next board. Drawing it now would spoil the
// animation, and ShowBoard catches up at its end.
void State_GnomeTreasureLobby::UpdateView() {
    if (!isBoardDone) ShowBoard();
}

void State_GnomeTreasureLobby::ShowBoard() {
    const GnomeTreasureStorageData now = event->dig.Stored();
    const bool isFinished = event->dig.IsFinished();
    isBoardDone = false;
    finishedPanel->SetActive(isFinished);
    mainUi->SetActive(!isFinished);
    remainedTimePresenter->GetNode().SetActive(!event->Data().IsOver());
    UpdatePickaxeCount(now.PickaxeCount);
    // No board is left to draw, and the step index points past the last one.
    if (isFinished) return;
    const GnomeTreasureGridHandler grid = event->dig.GetGrid();
    gridPresenter->UpdateGrid(grid, event->dig.GetMaxColumnCount());
    // The grid has just been drawn with its gems, so those already taken have to be removed from
    // it again.
    for (const int gemId : now.RetrievedGemIds)
        if (const Ref<Node> gem = gridPresenter->GetGem(gemId)) gem->Destroy();
    retrievedGems->UpdateGems(grid.Gems(), now.RetrievedGemIds);
    // Steps count from 0 in the record and from 1 on the screen: index 2 of 5 boards is shown as
    // step 3.
    stepText->SetText(Localized("GnomeTreasure/Lobby/Step", now.CurrentStepIndex + 1, event->dig.StepCount()));
    ShowRevealAll(event->dig.IsRevealAllAvailable());
    rewardPresenter->UpdateReward(event->Data().stepsRewards.at(now.CurrentStepIndex).GetRewards());
    rewardsScrollViewPresenter->UpdateRewards(now.CurrentStepIndex);
}

void State_GnomeTreasureLobby::ShowRevealAll(bool isAvailable) {
    revealAll->SetActive(isAvailable);
    gridPresenter->SetDimmed(isAvailable);
}

// The count is passed in, because during a win the stored one already includes prizes that have
// not reached the counter yet.
void State_GnomeTreasureLobby::UpdatePickaxeCount(int count) {
    pickaxeCountText->SetText(!event->dig.IsFinished() && event->dig.HasMaxPickaxes()
                                  ? Localized("GnomeTreasure/Lobby/Max")
                                  : std::to_string(count));
}

// --- Digging

void State_GnomeTreasureLobby::OnTileClicked(int tile) {
    // While a win is playing, the dig is already on the next board, so a tap would break a tile
    // that the player can't see yet.
    if (!isBoardDone) Play(event->dig.Hit(tile));
}

void State_GnomeTreasureLobby::OnRevealAllClick() {
    if (!isBoardDone) Play(event->dig.RevealAll());
}

// By now the move has been decided and stored; from here on it is only shown.
void State_GnomeTreasureLobby::Play(GnomeTreasureMove move) {
    if (move.answer == MiniGameMove::Answer::Ignored) return;
    if (move.answer == MiniGameMove::Answer::NothingLeft) return ShowNoPickaxeWarning();
    // Set before the routine starts, so that no tap can slip in between. After a hit without a win
    // it stays false, and the player may go on while the tile is still breaking.
    isBoardDone = move.win.has_value();
    ShowRevealAll(false);
    UpdatePickaxeCount(move.left);
    StartHintShowTimer();
    StartRoutine(PlayHit(std::move(move)));
}

Routine State_GnomeTreasureLobby::PlayHit(GnomeTreasureMove move) {
    const bool isRevealAll = move.tile < 0;
    if (isRevealAll)
        gridPresenter->RevealAll();
    else
        co_await gridPresenter->BreakTile(move.tile);
    if (!move.gems.empty()) co_await Seconds(UncoveredGemTime);
    std::vector<RunningRoutine> flights;
    // The flights are started together and not awaited one by one, so several gems fly at once.
    for (const int gemId : move.gems)
        flights.push_back(StartRoutine(retrievedGems->RetrieveGem(gemId, gridPresenter->GetGem(gemId), isRevealAll)));
    // A hit that uncovered no gem ends here, without the sound.
    if (flights.empty()) co_return;
    co_await Until([flights] { return std::ranges::none_of(flights, &RunningRoutine::IsRunning); });
    gemSound->Play();
    if (move.win) co_await PlayStepAdvanceTransition(std::move(move.win->prizes));
}

// The niche is shut, the prizes are handed over, and the next board takes the place of this one.
Routine State_GnomeTreasureLobby::PlayStepAdvanceTransition(RewardList prizes) {
    if (const auto bubble = GameManager::Instance()->GetPopup<Popup_RewardBubble>()) bubble->Close();
    gridPresenter->BreakAllTiles();
    retrievedGems->CloseDoor();
    co_await Seconds(DoorClosingTime);
    // The dig has already moved on, so this is true when the board just done was the last one.
    if (event->dig.IsFinished()) {
        co_await rewardPresenter->Shake();
        // Cleared before Show, so that the wait can't end on an old value, and an answer that
        // comes at once isn't overwritten.
        arePrizesShown = false;
        Rewards::Show(prizes, {*this, &State_GnomeTreasureLobby::OnPrizesShown}, {.fliesToHud = false});
        co_await Until([this] { return arePrizesShown; });
        ShowBoard();
        co_return;
    }
    co_await rewardPresenter->PlayClaimedAnimation(pickaxeIcon);
    // `left` did not include pickaxes from the prizes. They are counted now that they have flown
    // to the counter.
    UpdatePickaxeCount(event->dig.Stored().PickaxeCount);
    whooshSound->Play();
    ScaleTo(*background, backgroundZoomScale, slideDuration);
    co_await MoveTo(*gridRoom, gridPlace - Vector3(0, slideWay), slideDuration).SetEase(Ease::InBack).Ended();
    ScaleTo(*background, 1, slideDuration);
    // The boards are exchanged while the room is away from its place. This also sets isBoardDone
    // back, which SlideIn's hint and the next taps rely on.
    ShowBoard();
    co_await SlideIn();
    nextBoardSound->Play();
}

void State_GnomeTreasureLobby::ShowNoPickaxeWarning() {
    Node& warning = noPickaxeLeft->GetNode();
    // The last warning is still playing. A second one would take a place halfway up as its
    // starting point, and the warning would end up higher than before.
    if (warning.IsActive()) return;
    noPickaxeLeftFloatingText->SetText(
        Localized(event->Data().IsOver() ? "GnomeTreasure/Lobby/LastPickaxe" : "GnomeTreasure/Lobby/NoPickaxe"));
    const Vector3 place = warning.Position();
    warning.SetScale(0);
    warning.SetActive(true);
    // Undoes the rise and the fade, since the next warning starts from the node's place and
    // expects it opaque.
    const auto hide = [this, place] {
        noPickaxeLeft->GetNode().SetActive(false);
        noPickaxeLeft->GetNode().SetPosition(place);
        noPickaxeLeft->SetAlpha(1);
    };
    // The warning grows for 0.2 seconds, stays for 0.9, and then rises and fades at the same time
    // for 0.5, which is 1.6 seconds in all.
    Sequence()
        .Then(ScaleTo(warning, 1, 0.2f).SetEase(Ease::OutBack))
        .Wait(0.9f)
        .Then(MoveTo(warning, place + Vector3(0, 60), 0.5f))
        .Together(FadeTo(*noPickaxeLeft, 0, 0.5f))
        .OnComplete({*this, hide});
}

// --- The hint

void State_GnomeTreasureLobby::StartHintShowTimer() {
    gridPresenter->HideHint();
    const bool isDue = event->HasHints() && !event->dig.IsFinished() && !event->dig.IsRevealAllAvailable();
    // 0 switches the timer off, because Update does nothing unless time is left.
    timeUntilHint = isDue ? event->dig.GetHintDelay() : 0;
}

void State_GnomeTreasureLobby::Update() {
    if (timeUntilHint <= 0) return;
    timeUntilHint -= Time::Delta();
    // Reached once per start of the timer: afterwards the time is no longer above 0, and Update
    // returns at its first line.
    if (timeUntilHint <= 0 && !isBoardDone) gridPresenter->ShowHint();
}

// --- Beside the board

void State_GnomeTreasureLobby::OnInfoClick() {
    OpenPopupAsync<Popup_GnomeTreasureInfo>("liveops/treasuredig/Popup_GnomeTreasureInfo",
                                            {*this, [](Popup_GnomeTreasureInfo&) {}});
}

// With the last chance popup open, going back means staying. Otherwise TryLeave decides: if it
// refuses, the popup opens, and the lobby is left only when it agrees.
void State_GnomeTreasureLobby::Back() {
    if (lobbyLastChancePopup->IsActive()) return OnStayClick();
    if (!event->TryLeave()) return lobbyLastChancePopup->SetActive(true);
    Transitions().GoToLastMap<DarkInTransitionEffect>();
}

void State_GnomeTreasureLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("background", background);
    field("pickaxeCountText", pickaxeCountText);
    field("pickaxeIcon", pickaxeIcon);
    field("stepText", stepText);
    field("remainedTimePresenter", remainedTimePresenter);
    field("mainUi", mainUi);
    field("finishedPanel", finishedPanel);
    field("gridRoom", gridRoom);
    field("gridPresenter", gridPresenter);
    field("retrievedGems", retrievedGems);
    field("rewardPresenter", rewardPresenter);
    field("rewardsScrollViewPresenter", rewardsScrollViewPresenter);
    field("revealAll", revealAll);
    field("lobbyLastChancePopup", lobbyLastChancePopup);
    field("noPickaxeLeft", noPickaxeLeft);
    field("noPickaxeLeftFloatingText", noPickaxeLeftFloatingText);
    field("gemSound", gemSound);
    field("whooshSound", whooshSound);
    field("nextBoardSound", nextBoardSound);
    field("slideDuration", slideDuration);
    field("slideWay", slideWay);
    field("backgroundZoomScale", backgroundZoomScale);
    field.Call("OnRevealAllClick", &State_GnomeTreasureLobby::OnRevealAllClick);
    field.Call("OnInfoClick", &State_GnomeTreasureLobby::OnInfoClick);
    field.Call("OnStayClick", &State_GnomeTreasureLobby::OnStayClick);
}

}  // namespace TreasureDig
