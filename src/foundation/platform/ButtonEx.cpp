/*
 * Sets whether a button can be used and gives its canvas group, if any, the alpha of the matching
 * button colour.
 */
#include "foundation/platform/ButtonEx.h"

#include "runtime/interface/Canvas.h"

void ButtonEx::SetInteractable(Button& button, bool interactable) {
    if (const Ptr<CanvasGroup> group = button.GetNode().Get<CanvasGroup>())
        group->SetAlpha((interactable ? button.NormalColor() : button.DisabledColor()).a);
    button.SetInteractable(interactable);
}
