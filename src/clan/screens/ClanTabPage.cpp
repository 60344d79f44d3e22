/*
 * Gives a tab button its label, its action and one of two background sprites. A click only runs
 * the action, so the owner of the buttons has to move the highlight.
 */
#include "clan/screens/ClanTabPage.h"

#include "kit/ValueType.h"

namespace Clan {

const Named<ClanTabPage, Base> named("ClanTabPage");
const Named<ClanTabButton, Base> namedButton("ClanTabButton");

// Buttons that keep their own label, such as those of sub tabs, use SetOnClick alone.
void ClanTabButton::Setup(std::string_view label, Delegate<> newOnClick) {
    text->SetText(label);
    SetOnClick(std::move(newOnClick));
}

void ClanTabButton::SetHighlightState(bool shouldHighlight) {
    background->SetSprite(shouldHighlight ? highlightedSprite : normalSprite);
}

void ClanTabButton::Describe(Fields& field) {
    Base::Describe(field);
    field("background", background);
    field("text", text);
    field("normalSprite", normalSprite);
    field("highlightedSprite", highlightedSprite);
    field.Call("OnClick", &ClanTabButton::OnClick);
}

}  // namespace Clan
