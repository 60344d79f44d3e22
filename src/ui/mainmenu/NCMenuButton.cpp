#include "ui/mainmenu/NCMenuButton.h"

#include "kit/ValueType.h"
#include "ui/menu/NeighborhoodChallengeEntrance.h"

const Named<NCMenuButton, MainMenuButton> named("NCMenuButton");

namespace {
NeighborhoodChallengeManager& Challenge() { return ServiceLocator::Find<NeighborhoodChallengeManager>(); }
}  // namespace

void NCMenuButton::Create(Node& column) {
    MainMenuButton::Create(column);
    Refresh();
}

void NCMenuButton::Refresh() {
    button->SetActive(Challenge().IsEnabled());
    lockedLook->SetActive(!Challenge().IsUnlocked());
}

void NCMenuButton::OnClick() { TryToEnterNeighborhoodChallenge(); }

void NCMenuButton::Describe(Fields& field) {
    MainMenuButton::Describe(field);
    field("lockedLook", lockedLook);
    field.Call("OnClick", &NCMenuButton::OnClick);
}
