/*
 * Turns the results of challenge requests into popups and changes of screen. HandleGeneralError
 * remembers a failure and asks the player, and HandleRetry then either repeats the request or
 * gives up. GiveUp is virtual, so the port for scores can leave a player where he is.
 */
#include "social/view/challenge/NCPresentationPorts.h"

#include "server/profile/UserProfileNameManager.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "social/view/challenge/Popup_NeighborhoodChallengeWin.h"
#include "social/view/challenge/State_NeighborhoodChallengeLobby.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/transitions/GameTransitionManager.h"

using Kind = NCFailureResult::Kind;

namespace {

struct ErrorTerms {
    Kind kind;
    const char* message;
    // Used by the rows that name no other text. A new kind of failure needs a row in the table to
    // get a popup.
    const char* confirm = "UI/General/Ok";
};
constexpr ErrorTerms errorTerms[] = {
    {Kind::InternalServerError, "Message/Network/ServerError"},
    {Kind::TimeOut, "Message/Network/ServerNotResponse", "UI/General/Again"},
    {Kind::NoInternetConnection, "Message/Network/InternetIsNotConnect", "UI/General/Again"},
    {Kind::NoChallengeIsActiveForGame, "Message/NeighborhoodChallenge/NcIsClose"},
    {Kind::PlayerBanned, "Message/NeighborhoodChallenge/YouAreBan", "UI/General/Oh"},
    {Kind::ChallengeFinished, "Message/NeighborhoodChallenge/ChallengeIsFinished"},
};

}  // namespace

void NCPresentationPort::HandleGeneralError(const NCFailureResult& failure) {
    EndWaiting();
    unanswered = failure;
    for (const ErrorTerms& terms : errorTerms) {
        if (terms.kind != failure.kind) continue;
        // The second button has a text only if there is something to retry.
        const Popup_ConfirmBox::ConfirmPopupTexts texts{
            Localized(terms.message), Localized(terms.confirm),
            failure.retryAction ? Localized("UI/General/Cancel") : std::string()};
        // The failure is captured by value, as the answer comes after this call has returned.
        // Confirming counts as a retry only with a retryAction: a banned player without one who
        // presses "Oh" gives up just as if he had cancelled.
        const auto answer = [this, failure](bool confirms) { HandleRetry(failure, confirms && failure.retryAction); };
        GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true, Delegate<bool>(*this, answer));
    }
}

void NCPresentationPort::HandleRetry(const NCFailureResult& failure, bool triesAgain) {
    // Cleared first, because the retry may fail as well and store a new failure.
    unanswered.reset();
    if (!triesAgain) {
        failure.giveUpAction();
        return GiveUp();
    }
    // Waiting begins before the request is repeated, so that its result can end it.
    BeginWaiting();
    failure.retryAction();
}

void NCPresentationPort::GiveUp() {
    GameTransitionManager& transitions = Transitions();
    if (!transitions.IsInMap()) transitions.GoToLastMap<DarkInTransitionEffect>();
}

// Goes on at once if a name was ever set, and otherwise only after the player has been asked.
void LobbyEnteringPortImp::EnsureName(Delegate<> onNamed) {
    UserProfileNameManager& names = Names();
    names.IsProfileNameEverSet() ? onNamed() : names.AskForUserProfileName(std::move(onNamed), {});
}

void LobbyEnteringPortImp::OpenLobby() {
    EndWaiting();
    State_NeighborhoodChallengeLobby::Open();
}

// The popup and the lobby are checked separately, since the score may arrive when either, or
// neither, is there.
void LevelScoringPortImp::OnScoreSubmited() {
    EndWaiting();
    GameManager& screens = *GameManager::Instance();
    if (const auto popup = screens.GetPopup<Popup_NeighborhoodChallengeWin>()) popup->OnScoreSubmitted();
    if (const auto lobby = As<State_NeighborhoodChallengeLobby>(screens.CurrentState())) lobby->OnScoreSubmitted();
}

// A player who has already begun the next level, or gone to another event, stays there.
void LevelScoringPortImp::GiveUp() {
    GameManager& screens = *GameManager::Instance();
    const bool isInLobby = bool(As<State_NeighborhoodChallengeLobby>(screens.CurrentState()));
    if (isInLobby || screens.GetPopup<Popup_NeighborhoodChallengeWin>()) NCPresentationPort::GiveUp();
}

void LevelScoringPortImp::OnLobbyOpened() {
    // Passes a copy, because HandleGeneralError assigns to unanswered while it still reads its
    // argument.
    if (unanswered) HandleGeneralError(NCFailureResult(*unanswered));
}
