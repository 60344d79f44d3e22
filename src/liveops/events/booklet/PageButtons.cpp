/*
 * Shows, hides and animates the buttons for turning pages. OnCreated swaps the places of the two
 * buttons for Persian but not their roles, so callers go on speaking of next and previous, and
 * Next gives the mirrored position.
 */
#include "liveops/events/booklet/PageButtons.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/LocalText.h"

namespace Booklet {

const Named<PageButtons, Base> named("PageButtons");

void PageButtons::OnCreated() {
    if (!LocalText::IsPersian()) return;
    const Vector3 next = nextButton->AnchoredPosition();
    nextButton->SetAnchoredPosition(previousButton->AnchoredPosition());
    previousButton->SetAnchoredPosition(next);
    for (const Ref<Node>& button : {nextButton, previousButton}) {
        // The arrow has to be the first child of its button in the template.
        Node& arrow = button->ChildAt(0);
        arrow.SetAngle(arrow.Angle() + 180);
    }
}

void PageButtons::Offer(bool hasNext, bool hasPrevious, Show how) {
    ShowButton(*nextButton, hasNext, how);
    ShowButton(*previousButton, hasPrevious, how);
}

void PageButtons::ShowButton(Node& button, bool isShown, Show how) {
    // Has to be read before SetActive changes it: a button that was already visible does not pop
    // up again.
    const bool wasShown = button.IsActive();
    StopMotion(button);
    button.SetActive(isShown);
    // A stopped animation may have left the button half grown.
    button.SetScale(1);
    if (!isShown || wasShown || how == Show::AtOnce) return;
    button.SetScale(0);
    ScaleTo(button, 1, 0.5f);
}

void PageButtons::Describe(Fields& field) {
    Base::Describe(field);
    field("nextButton", nextButton);
    field("previousButton", previousButton);
}

}  // namespace Booklet
