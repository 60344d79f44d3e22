/*
 * Setup resolves the title to plain text once and keeps the callback; Describe binds the text and
 * the click handler by name, and the handler passes each click on without closing the popup.
 */
#include "liveops/events/seasonpass/Popup_SeasonPassIntro.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

namespace SeasonPass {

const Named<Popup_SeasonPassIntro, GameState> named("Popup_SeasonPassIntro");

void Popup_SeasonPassIntro::Setup(const LanguageBasedString& title, Delegate<> newOnPlayButtonClick) {
    titleText->SetText(title.GetValue());
    onPlayButtonClick = std::move(newOnPlayButtonClick);
}

void Popup_SeasonPassIntro::Describe(Fields& field) {
    GameState::Describe(field);
    field("titleText", titleText);
    field.Call("OnPlayClick", &Popup_SeasonPassIntro::OnPlayClick);
}

}  // namespace SeasonPass
