/*
 * Keeps its own stack of open screens and popups, fed by the manager's open and close events, and
 * animates the one that opens and the one it covers or uncovers. The stack has to match what is
 * open, since its last entry decides which popup gives way or comes back.
 */
#include "ui/transitions/PopupTransitionEffectController.h"

#include <algorithm>

namespace {
bool PopupIsTutorial(const GameState& popup) { return bool(As<TutorialPopup>(popup)); }
// A popup stays in full view below a bubble, or below a popup that only takes touches.
bool Covers(const GameState& popup) { return popup.WantsBackground(); }
}  // namespace

PopupTransitionEffectController::PopupTransitionEffectController(GameManager& manager) : manager(manager) {
    manager.OnOpenState.Add({*this, &PopupTransitionEffectController::ExecutePopupOpenSequence});
    manager.OnCloseState.Add({*this, &PopupTransitionEffectController::ExecutePopupCloseSequence});
}

void PopupTransitionEffectController::ExecutePopupOpenSequence(GameState& popup) {
    // A new screen goes to the bottom of the stack, so the popups above it keep their order and
    // stay as they are.
    if (!manager.HasPopup(popup)) {  // a screen opens below the popups that stay
        popupStack.insert(popupStack.begin(), popup);
        return popup.PlayOpenAnimation();
    }
    // Read before the new popup is pushed, as back() would then be the new popup itself.
    const Ref<GameState> covered = popupStack.empty() ? nullptr : popupStack.back();
    popupStack.emplace_back(popup);
    if (covered && !PopupIsTutorial(popup)) {
        covered->PlayCloseAnimation();
        if (Covers(popup)) PlayPopupTransitionAnimation(*covered, TransitionType::Custom);
    }
    popup.PlayOpenAnimation();
    if (!PopupIsTutorial(popup)) PlayPopupTransitionAnimation(popup, TransitionType::Open);
}

void PopupTransitionEffectController::ExecutePopupCloseSequence(GameState& popup) {
    popup.StopRunningAnimation();
    // References to closing popups are already empty, and so is the one to this popup.
    const bool wasOnTop = !popupStack.empty() && !popupStack.back();
    // With a screen, A and B open, closing A removes its entry and leaves B alone, as B's
    // reference still holds. Closing B leaves an empty last entry, so A becomes the top and plays
    // its opening.
    std::erase_if(popupStack, [](const Ref<GameState>& entry) { return !entry; });
    if (!wasOnTop || popupStack.empty()) return;
    GameState& uncovered = *popupStack.back();
    uncovered.PlayOpenAnimation();
    if (!PopupIsTutorial(popup) && Covers(popup)) PlayPopupTransitionAnimation(uncovered, TransitionType::Open);
}

void PopupTransitionEffectController::PlayPopupTransitionAnimation(GameState& popup, TransitionType transition) const {
    // Screens are in the stack too, and this check keeps them still.
    if (!manager.HasPopup(popup)) return;
    float end = 0;
    // Each animation gets the value that the one before it returned, and the first gets 0, so the
    // order of the scripts matters.
    for (const auto& script : popup.GetNode().Scripts())
        if (const Ptr<PopupTransitionAnimation> animation = As<PopupTransitionAnimation>(*script))
            end = animation->Play(transition, end);
}
