/*
 * Fills the invitation with the book's title and introduction, and passes a click on the start
 * button to the delegate from Setup.
 */
#include "liveops/events/booklet/Popup_BookletIntro.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

namespace Booklet {

const Named<Popup_BookletIntro, GameState> named("Popup_BookletIntro");

void Popup_BookletIntro::Setup(const BookletEventMetaData& data, Delegate<> newOnStart) {
    introTitle->SetText(data.bookletTitle.GetValue());
    introDescription->SetText(data.introData.introText.GetValue());
    onStart = std::move(newOnStart);
}

void Popup_BookletIntro::OnStartClick() {
    // Must run before Close: BookletIntro ends the menu's turn in it, while its handler for
    // closing lets the other tasks go on.
    onStart();
    Close();
}

void Popup_BookletIntro::Describe(Fields& field) {
    GameState::Describe(field);
    field("introTitle", introTitle);
    field("introDescription", introDescription);
    field.Call("OnStartClick", &Popup_BookletIntro::OnStartClick);
}

}  // namespace Booklet
