/*
 * Shows the reached step's icon and the time that remains. Setup compares the step with the one
 * stored at the last showing, and ChangeIcon plays the change from the old icon to the new one.
 */
#include "liveops/events/winstreak/WinStreakHook.h"

#include "kit/ValueType.h"
#include "liveops/events/winstreak/WinStreakEventController.h"
#include "runtime/motion/Tween.h"

namespace WinStreak {

const Named<WinStreakHook, HookItem> named("WinStreakHook");

void WinStreakHook::Setup(WinStreakEventController& newStreak) {
    streak = newStreak;
    remainedTimePresenter->StartTimer({streak->Data(), &WinStreakEventMetaData::GetRemainedTime});
    const int now = streak->CurrentStepIndex();
    // If nothing is stored yet, -1 makes the first reached step replace the icon for no step.
    const int lastShown = streak->Stored().lastShownStepInHookIndex.Get(-1);
    // Stored before the animation, so the same change isn't played again by the next hook.
    streak->Stored().lastShownStepInHookIndex.Set(now);
    // A run that fell below the first step gets its icon at once, without animation.
    if (now < 0 || now == lastShown) return stepIconImage->SetSprite(IconOf(now));
    stepIconImage->SetSprite(IconOf(lastShown));
    ChangeIcon(IconOf(now));
}

void WinStreakHook::ChangeIcon(const std::string& nextIcon) {
    constexpr float OldIconTime = 0.8f, ScaleTime = 0.7f, FadeTime = 0.5f;  // seconds
    Node& icon = stepIconImage->GetNode();
    const auto showNext = [this, &icon, nextIcon] {
        stepIconImage->SetSprite(nextIcon);
        ScaleTo(icon, 1, ScaleTime).SetEase(Ease::OutQuart);
        FadeTo(*stepIconImage, 1, FadeTime).SetEase(Ease::OutQuart);
    };
    FadeTo(*stepIconImage, 0, FadeTime).SetDelay(OldIconTime).SetEase(Ease::InQuart);
    // The fade ends after 1.3 seconds and the shrinking after 1.5, so the picture is swapped while
    // it can't be seen.
    ScaleTo(icon, 0, ScaleTime).SetDelay(OldIconTime).SetEase(Ease::InQuart).OnComplete({*this, showNext});
}

// The step that was last shown may date from earlier data with more steps.
std::string WinStreakHook::IconOf(int stepIndex) const {
    const auto& steps = streak->Steps();
    return stepIndex >= 0 && stepIndex < int(steps.size()) ? steps[stepIndex].stepIcon : noReachedStepIcon;
}

void WinStreakHook::OpenWinStreakPopup() { streak->OpenWinStreakPopup(); }

void WinStreakHook::Describe(Fields& field) {
    HookItem::Describe(field);
    field("noReachedStepIcon", noReachedStepIcon);
    field("stepIconImage", stepIconImage);
    field("remainedTimePresenter", remainedTimePresenter);
    field.Call("OpenWinStreakPopup", &WinStreakHook::OpenWinStreakPopup);
}

}  // namespace WinStreak
