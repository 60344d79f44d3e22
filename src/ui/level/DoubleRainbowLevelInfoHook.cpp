#include "ui/level/DoubleRainbowLevelInfoHook.h"

#include "board/engine/DoubleRainbowManager.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "runtime/templates/Template.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"

const Named<DoubleRainbow_Hook_LevelInfo_Bubble, Base> namedDoubleRainbow_Hook_LevelInfo_Bubble(
    "Zoror3.Presentation.DoubleRainbow_Hook_LevelInfo_Bubble");
const Named<DoubleRainbowLevelInfoHookPresenter, HookItem> namedDoubleRainbowLevelInfoHookPresenter(
    "Zoror3.Presentation.DoubleRainbowLevelInfoHookPresenter");
const Named<Popup_DoubleRainbowInfo, GameState> namedDoubleRainbowInfo("Popup_DoubleRainbowInfo");

namespace {

constexpr const char* HookTemplate = "Moldes/parts/DoubleRainbowHook";

DoubleRainbowManager& Manager() { return ServiceLocator::Find<DoubleRainbowManager>(); }

}  // namespace

void DoubleRainbow_Hook_LevelInfo_Bubble::Setup(int minLevel) {
    bubbleText->SetText(Localized("UI/DoubleRainbow/Locked", minLevel));
    touchDetector->Setup({*this, &DoubleRainbow_Hook_LevelInfo_Bubble::Hide});
}

void DoubleRainbow_Hook_LevelInfo_Bubble::Show() {
    if (std::exchange(isOpen, true)) return;
    SetVisible(true);
    bubbleRectTransform->SetScale(0);
    ScaleTo(*bubbleRectTransform, 1, showAnimationDuration).SetEase(Ease::OutBack);
}

void DoubleRainbow_Hook_LevelInfo_Bubble::Hide() {
    if (!isOpen) return;
    StopMotion(*bubbleRectTransform);
    ScaleTo(*bubbleRectTransform, 0, hideAnimationDuration).OnComplete({*this, [this] {
                                                                            SetVisible(false);
                                                                            isOpen = false;
                                                                        }});
}

void DoubleRainbow_Hook_LevelInfo_Bubble::Describe(Fields& field) {
    Base::Describe(field);
    field("touchDetector", touchDetector);
    field("bubbleRectTransform", bubbleRectTransform);
    field("bubbleText", bubbleText);
    field("showAnimationDuration", showAnimationDuration);
    field("hideAnimationDuration", hideAnimationDuration);
}

void DoubleRainbowLevelInfoHookPresenter::Setup() {
    const bool isUnlocked = Manager().IsDoubleRainbowMinLevelReached();
    const bool isActive = Manager().IsDoubleRainbowActive();
    const int wins = Manager().GetCurrentConsecutiveWins();
    const int neededWins = Manager().GetWinsRequiredToUnlock();
    lockedView->SetActive(!isUnlocked);
    unlockedView->SetActive(isUnlocked);
    activeDoubleRainbowImage->SetActive(isActive);
    inactiveDoubleRainbowImage->SetActive(!isActive);
    consecutiveWinsText->SetText(std::to_string(wins) + "/" + std::to_string(neededWins));
    progressFillImage->SetFillAmount(neededWins > 0 ? float(wins) / float(neededWins) : 1);
    lockedInfoBubble->Setup(Manager().GetDoubleRainbowMinLevel() + 1);  // players count from 1
}

void DoubleRainbowLevelInfoHookPresenter::OnInfoClick() {
    if (Manager().IsDoubleRainbowMinLevelReached())
        GameManager::Instance()->OpenPopup<Popup_DoubleRainbowInfo>();
    else
        lockedInfoBubble->Show();
}

void DoubleRainbowLevelInfoHookPresenter::Describe(Fields& field) {
    HookItem::Describe(field);
    field("progressFillImage", progressFillImage);
    field("lockedView", lockedView);
    field("unlockedView", unlockedView);
    field("activeDoubleRainbowImage", activeDoubleRainbowImage);
    field("inactiveDoubleRainbowImage", inactiveDoubleRainbowImage);
    field("consecutiveWinsText", consecutiveWinsText);
    field("lockedInfoBubble", lockedInfoBubble);
    field.Call("OnInfoClick", &DoubleRainbowLevelInfoHookPresenter::OnInfoClick);
}

void DoubleRainbowLevelInfoHookPresentationHandler::OnLevelInfoOpened(const PopupLevelInfoOpenedEvent& opened) {
    if (!Manager().IsDoubleRainbowMinLevelToShowReached()) return;
    HookContainer& hooks = opened.levelInfoPopup.GetHookContainer();
    const auto hook = Template::Find(HookTemplate)->Place<DoubleRainbowLevelInfoHookPresenter>(hooks.GetNode());
    hook->Setup();
    hooks.AddHookItem(*hook);
}
