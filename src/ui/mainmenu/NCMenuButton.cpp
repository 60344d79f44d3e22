/*
 * Shows the entrance to the neighbourhood challenge as a main menu button with two separate
 * states: whether it is there at all, and whether it looks locked. Both are read afresh from the
 * challenge on creation and again when the unlock event arrives.
 */
#include "foundation/base/Hears.h"
#include "kit/ValueType.h"
#include "social/NeighborhoodChallengeManager.h"
#include "ui/menu/MainMenuButton.h"
#include "ui/menu/NeighborhoodChallengeEntrance.h"

namespace {

// Leads to the neighbourhood challenge when that is on. Until the player has unlocked it, the button looks closed and
// says why.
class NCMenuButton : public MainMenuButton {
  public:
    MainMenuButtonSetting GetSetting() const override { return MainMenuButtonsSettings::EnabledNeighbourhoodChallenge; }
    void Create(Node& column) override;
    void OnClick();

    void Describe(Fields& field) override;

  private:
    void Refresh();

    Ref<Node> lockedLook;
    Hears<NeighborhoodChallengeUnlockedEvent> unlocked{*this, &NCMenuButton::Refresh};
};

const Named<NCMenuButton, MainMenuButton> named("NCMenuButton");

}  // namespace

void NCMenuButton::Create(Node& column) {
    MainMenuButton::Create(column);
    // Comes after the base has created the button, so that it starts out in the right state.
    Refresh();
}

void NCMenuButton::Refresh() {
    // A challenge that is on but not yet unlocked leaves the button visible, with the locked look
    // over it.
    button->SetActive(Challenge().IsEnabled());
    lockedLook->SetActive(!Challenge().IsUnlocked());
}

// The lock is not checked here, so a tap on a locked button goes the same way.
void NCMenuButton::OnClick() { TryToEnterNeighborhoodChallenge(); }

void NCMenuButton::Describe(Fields& field) {
    MainMenuButton::Describe(field);
    field("lockedLook", lockedLook);
    field.Call("OnClick", &NCMenuButton::OnClick);
}
