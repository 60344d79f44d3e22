/*
 * Tells the player what leaving would cost him, and passes his decision on to the controller.
 * Setup reads the state of the play once and picks the text and the prize amount from it; Start
 * then runs the animation. GiveUp lets the controller act first and closes the popup afterwards.
 */
#include "liveops/events/joker/Popup_JokerLoseWarning.h"

#include "economy/Rewards.h"
#include "kit/As.h"
#include "kit/ValueType.h"
#include "liveops/events/joker/JokerEventController.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"

namespace Joker {

const Named<Popup_JokerLoseWarning, GameState> named("Popup_JokerLoseWarning");

void Popup_JokerLoseWarning::Setup(JokerEventController& newJoker) {
    joker = newJoker;
    const bool isAllLost = joker->State() == JokerPlay::JokerRevealed;
    // Having found nothing comes first, so it also decides the text when the joker is revealed.
    // Otherwise the joker means that all is lost, and without him only the prize is.
    messageText->SetText(Localized(!joker->HasFoundAnything() ? "Joker/Warning/NothingFound"
                                   : isAllLost                ? "Joker/Warning/AllIsLost"
                                                              : "Joker/Warning/PrizeIsLost"));
    prizeAmountText->SetText(std::to_string(joker->FinalReward().count));
    coin->SetActive(bool(As<CoinReward>(joker->FinalReward())));
}

// The prize loses its shine, and is crossed out.
void Popup_JokerLoseWarning::Start() {
    RotateBy(*shinyBackground, 360, 5).SetEase(Ease::Linear).SetLoops(-1);
    // Runs when the punch of the holder ends, so the prize is still in color while it is being
    // struck.
    const auto fade = [this] { prize->SetGrey(true); };
    Sequence()
        .Wait(0.3f)
        .Then(ScaleTo(*loseSign, 1, 1).SetEase(Ease::OutBack))
        .Together(PunchScale(*prizeHolder, 0.4f, 0.3f, 2, 0).OnComplete({*this, fade}))
        .Together(ScaleTo(*shinyBackground, 0, 1));
}

void Popup_JokerLoseWarning::GiveUp() {
    joker->GiveUp();
    Close();
}

void Popup_JokerLoseWarning::Describe(Fields& field) {
    GameState::Describe(field);
    field("messageText", messageText);
    field("prizeAmountText", prizeAmountText);
    field("coin", coin);
    field("shinyBackground", shinyBackground);
    field("loseSign", loseSign);
    field("prize", prize);
    field("prizeHolder", prizeHolder);
    field.Call("GiveUp", &Popup_JokerLoseWarning::GiveUp);
}

}  // namespace Joker
