/*
 * Draws the player's turn from the game's stored record and passes his taps on to the game. A
 * change does not draw by itself: signals raise a flag, Update compares further values with those
 * last drawn, and a single Render per frame then refreshes texts, buttons, kept dice and tray.
 * While the roller plays a throw, the record already holds its result, so the score is masked and
 * the tray is left alone until the dice rest. Setup must come before the first Update, which reads
 * the game and the overlay.
 */
#include "liveops/events/pursuit/DiceGameView.h"

#include <fmt/format.h>

#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/pursuit/MissionPursuitGameEvent.h"
#include "runtime/scene/Time.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_Generic.h"

namespace MissionPursuit {

const Named<DiceView, Base> namedDice("MissionPursuit.DiceView");
const Named<DiceGameView, Base> namedGame("MissionPursuit.DiceGameView");

constexpr double ShortestPause = 0.4;  // in seconds, after a turn; an earlier tap is not meant for the next throw

void DiceView::Setup(const DiceRecord& dice, Delegate<> newOnClick) {
    onClick = std::move(newOnClick);
    face->SetSprite(fmt::format("events/mission-pursuit-die-{}", dice.value));
    locked->SetActive(dice.isLocked);
    SetVisible(true);
}

void DiceView::Describe(Fields& field) {
    Base::Describe(field);
    field("face", face);
    field("locked", locked);
    field.Call("OnClick", &DiceView::OnClick);
}

void DiceGameView::Setup(DiceGameViewable& newGame, ClaimOverlayView& newOverlay) {
    game = newGame;
    overlay = newOverlay;
    // Only raises a flag. Save raises Changed before OnRoll starts the roller, so drawing right
    // here would show the result before the dice have fallen.
    changed = game->Changed.Connect(*this, [this] { isChanged = true; });
    rolled = game->OnRoll.Connect(*this, &DiceGameView::OnRolled);
    diceClicked = roller->DiceClicked.Connect(*this, &DiceGameView::OnDiceClicked);
}

void DiceGameView::OnRolled(const DiceRollerBakedData& thrown) {
    roller->Play(thrown);
    rollSound->Play();
}

void DiceGameView::OnDiceClicked(std::size_t place) {
    keepSound->Play();
    game->LockDice(place);
}

void DiceGameView::OnRollClick() {
    // The player has tapped twice: before a frame showed the throw, or on the submit button, which was in this place.
    if (game->Turn().isPlaying || Time::RealNow() - countedAt < ShortestPause) return;
    // A running turn was ruled out above, so CanRoll fails here only for want of dice: with 2 dice
    // and a multiplier of 3, the player gets the popup.
    if (game->CanRoll()) return game->Roll();
    GameManager::Instance()->OpenPopup<Popup_Generic>(Localized("UI/MissionPursuit/NotEnoughDices"),
                                                      Localized("UI/General/Ok"), Delegate<>(), true);
}

void DiceGameView::OnReRollClick() {
    // Rendering disables the button only from the next frame on, so a tap during a throw is also
    // refused here.
    if (!roller->IsPlaying()) game->ReRoll();
}

void DiceGameView::OnSubmitClick() {
    if (roller->IsPlaying()) return;
    // OnRollClick measures from this moment: a tap 0.3 seconds later is ignored, one after 0.5
    // seconds throws.
    countedAt = Time::RealNow();
    // Gives 0 if no turn is running, so a second tap sends no points flying.
    const int points = game->SubmitScore();
    if (points > 0) overlay->Claim("point", points, submitScoreText->GetNode().WorldPosition());
}

// Looks for changes in each frame: dice also come from elsewhere, and a period may begin or end while the player looks.
void DiceGameView::Update() {
    const bool isRolling = roller->IsPlaying();
    const int dices = game->Turn().dicesCount;
    // The exchange stores the new value and yields the old one. `|=` does not short-circuit,
    // unlike `||`, so every remembered value is brought up to date even if a change was already
    // found.
    isChanged |= std::exchange(wasRolling, isRolling) != isRolling;
    isChanged |= std::exchange(shownDices, dices) != dices;
    // Points on their way to the total are held back, so this number can change in a frame in
    // which the record does not.
    const int score = overlay->Arrived("point", game->GetScore());
    isChanged |= std::exchange(shownScore, score) != score;
    const Ptr<const MissionPursuitGameEvent> running = MissionPursuitGameEvent::Active();
    isChanged |= std::exchange(period, running) != running;
    // The flag is cleared before drawing, so a change that is signalled during Render is drawn in
    // the next frame instead of being lost.
    if (std::exchange(isChanged, false)) Render();
}

void DiceGameView::Render() {
    const DiceGameRecord turn = game->Turn();
    const bool isRolling = roller->IsPlaying();
    playing->SetActive(turn.isPlaying);
    notPlaying->SetActive(!turn.isPlaying);
    hint->GetNode().SetActive(!turn.isPlaying);
    hint->SetText(Localized(period ? "MissionPursuit/Dice/Hint" : "MissionPursuit/Dice/NoRound"));
    multiplierText->SetText(fmt::format("×{}", turn.diceMultiplier));
    scoreText->SetText(GroupedText(std::int64_t{shownScore}));
    // Stays enabled when the player has too few dice, because the tap then opens the popup that
    // tells him so.
    rollButton->SetInteractable(!isRolling);

    reRollButton->SetInteractable(!isRolling && game->CouldReRoll());
    reRollPrice->SetActive(game->CouldReRoll());
    reRollPriceText->SetText(std::to_string(game->GetReRollPrice()));
    reRollsText->SetText(fmt::format("×{}", game->ReRollsLeft()));
    submitButton->SetInteractable(!isRolling);
    // The points are known as soon as the throw starts; showing them now would give away how the
    // dice will land.
    submitScoreText->SetText(isRolling ? "???" : std::to_string(game->GetSubmitScore()));

    ShowLocked(turn);
    // Show would cut the falling dice short. When they rest, Update notices that IsPlaying has
    // changed and renders again, and then the tray is filled.
    if (!isRolling) ShowTray(turn);
}

// Builds the kept dice anew, so that the index in each die's click fits the record that is drawn.
// The loop below ends only because DestroyNow takes the child away at once.
void DiceGameView::ShowLocked(const DiceGameRecord& turn) {
    while (lockedDices->ChildCount() > 0) lockedDices->ChildAt(0).DestroyNow();
    for (std::size_t place = 0; place < turn.lockedDices.size(); ++place) {
        // `place` is captured by value, since the loop is long over when the player taps.
        const auto unlock = [this, place] {
            if (!roller->IsPlaying()) game->UnlockDice(place);
        };
        DiceView& dice = *lockedDiceMolde->GetNode().Copy(*lockedDices).Get<DiceView>();
        dice.GetNode().SetName(fmt::format("locked{}", place));
        dice.Setup(turn.lockedDices[place], {*this, unlock});
    }
    lockHint->SetActive(turn.isPlaying && turn.lockedDices.empty() && game->CouldReRoll());
}

void DiceGameView::ShowTray(const DiceGameRecord& turn) {
    std::vector<DicePose> resting;
    for (const DiceRecord& dice : turn.currentDices) resting.push_back(PoseOf(dice));
    // Kept dice count for the width too, so the dice that are left do not change their size when
    // one is taken out. With 20 on the table and 4 kept, the tray is that of 24.
    roller->Show(std::move(resting),
                 DiceGameViewable::TrayFor(turn.currentDices.size() + turn.lockedDices.size()).width);
}

void DiceGameView::Describe(Fields& field) {
    Base::Describe(field);
    field("roller", roller);
    field("rollSound", rollSound);
    field("keepSound", keepSound);
    field("playing", playing);
    field("notPlaying", notPlaying);
    field("hint", hint);
    field("multiplierText", multiplierText);
    field("scoreText", scoreText);
    field("lockHint", lockHint);
    field("lockedDices", lockedDices);
    field("lockedDiceMolde", lockedDiceMolde);
    field("rollButton", rollButton);
    field("reRollButton", reRollButton);
    field("reRollPrice", reRollPrice);
    field("reRollPriceText", reRollPriceText);
    field("reRollsText", reRollsText);
    field("submitButton", submitButton);
    field("submitScoreText", submitScoreText);
    field.Call("OnMultiplierClick", &DiceGameView::OnMultiplierClick);
    field.Call("OnRollClick", &DiceGameView::OnRollClick);
    field.Call("OnReRollClick", &DiceGameView::OnReRollClick);
    field.Call("OnSubmitClick", &DiceGameView::OnSubmitClick);
}

}  // namespace MissionPursuit
