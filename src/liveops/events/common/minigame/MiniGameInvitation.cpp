/*
 * Fills the invitation popup with a countdown and a confirm action, and opens it as a task of the
 * main menu. LastChance passes the menu's turn through the popup, either into the lobby or back to
 * the menu.
 */
#include "liveops/events/common/minigame/MiniGameInvitation.h"

#include "kit/ValueType.h"
#include "ui/popups/Popup_FetchableWrapper.h"

const Named<Popup_MiniGameInvitation, GameState> named("Popup_MiniGameInvitation");

void Popup_MiniGameInvitation::Setup(const BrisquelEventMetaData& event, Delegate<> newOnConfirm) {
    // Hands over a question instead of a fixed time span, so that the presenter can ask the event
    // again for the time left.
    Setup(Question<TimeSpan>(event, &BrisquelEventMetaData::GetRemainedTime), std::move(newOnConfirm));
}

void Popup_MiniGameInvitation::Setup(Question<TimeSpan> remainedTime, Delegate<> newOnConfirm) {
    onConfirm = std::move(newOnConfirm);
    // The field is optional: a popup without a countdown only takes the confirm action.
    if (remainedTimePresenter) remainedTimePresenter->StartTimer(std::move(remainedTime));
}

void Popup_MiniGameInvitation::Describe(Fields& field) {
    GameState::Describe(field);
    field("remainedTimePresenter", remainedTimePresenter, {.optional = true});
    field.Call("OnConfirmClick", &Popup_MiniGameInvitation::OnConfirmClick);
}

LastChance::LastChance(int priority, std::string look, const BrisquelEventMetaData& event, Question<bool> isDue,
                       Delegate<MenuTurn> openLobby)
    : look(std::move(look)),
      event(event),
      openLobby(std::move(openLobby)),
      task(priority, std::move(isDue), {*this, &LastChance::Show}) {}

void LastChance::Show(MenuTurn turn) {
    // Both callbacks hold a copy of the turn, because they run long after Show has returned.
    const auto setUp = [this, turn](Popup_MiniGameInvitation& popup) {
        popup.Setup(event, {*this, [this, turn] { openLobby(turn); }});
        popup.OnCloseEvent.Add({*this, [turn] { turn.GoOn(); }});
    };
    OpenPopupAsync<Popup_MiniGameInvitation>(look, {*this, setUp});
}
