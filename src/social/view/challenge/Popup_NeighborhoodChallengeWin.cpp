/*
 * Shows the score of the won level with a plus sign, and beside it a counter for the player's
 * total.
 */
#include "social/view/challenge/Popup_NeighborhoodChallengeWin.h"

#include "kit/Numbers.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "social/NeighborhoodChallengeManager.h"

const Named<Popup_NeighborhoodChallengeWin, Popup_WinBase> named("Popup_NeighborhoodChallengeWin");

void Popup_NeighborhoodChallengeWin::InternalSetup() {
    NeighborhoodChallengeManager& manager = Challenge();
    scoreText->SetText("+" + GroupedText(std::int64_t(Score())));
    // The total is read anew at each update, so OnScoreSubmitted needs only to call UpdateAmount.
    candyCounter->Setup({manager, [&manager] { return manager.UserInfo().score; }});
    candyCounter->UpdateAmount();
}

void Popup_NeighborhoodChallengeWin::Describe(Fields& field) {
    Popup_WinBase::Describe(field);
    field("scoreText", scoreText);
    field("candyCounter", candyCounter);
}
