#include "ui/level/BoosterSelector.h"

#include <array>

#include "analytics/AnalyticsManager.h"
#include "analytics/LevelInfoEvents.h"
#include "economy/BoostersManager.h"
#include "economy/GameProfiler.h"
#include "economy/view/Purchase.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "shell/framework/Utilities.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/tutorial/TutorialManager.h"

const Named<BoosterSelector, Base> named("BoosterSelector");

namespace {

constexpr int BoostersInAPurchase = 3;
constexpr std::array TutorialsOnBoosters = {28, 29, 30};  // shown by Popup_LevelInfo

}  // namespace

void BoosterSelector::Setup(Delegate<> newOnGuiChange) {
    onGuiChange = std::move(newOnGuiChange);
    boosterManager = Boosters();
    countChanges = boosterManager->OnBoosterCountChange.Connect(*this, [this](Booster, int, int) { UpdateGUI(); });
    infiniteTimeChanges = boosterManager->OnInfiniteBoosterAdded.Connect(*this, [this](Booster, int) { UpdateGUI(); });
    UpdateGUI();
}

void BoosterSelector::UpdateGUI() {
    const bool isUnlocked = IsBoosterUnlocked();
    const bool isInfinite = boosterManager->IsInfiniteBoosterAvailable(booster);
    const bool isSelected = !isInfinite && boosterManager->IsSelected(booster);
    const int count = boosterManager->GetBoosterCount(booster);

    boosterIconSceneNode->SetActive(isUnlocked);
    lockImageSceneNode->SetActive(!isUnlocked);
    if (isInfinite && !infinityTimerParentObject->IsActive()) StartRoutine(ShowInfinityTime());
    infinityTimerParentObject->SetActive(isInfinite);
    boosterCountFrameImage->SetSprite(isInfinite ? boosterCountInfinitySprite : boosterCountNormalSprite);
    boosterSelectedImageSceneNode->SetActive(isSelected);
    plusImageSceneNode->SetActive(!isInfinite && !isSelected && count < 1);
    boosterCountText->GetNode().SetActive(!isInfinite && !isSelected && count >= 1);
    boosterCountText->SetText(std::to_string(count));
}

void BoosterSelector::OnClick() {
    // An endless booster need not be chosen. So a tap on it does not replace a tutorial that has yet to open.
    const bool isInfinite = boosterManager->IsInfiniteBoosterAvailable(booster);
    for (const int tutorial : TutorialsOnBoosters)
        if (!isInfinite || Tutorials().IsTutorialShowed(tutorial)) Tutorials().CheckAndHideTutorial(tutorial);
    if (isInfinite) return;
    if (!IsBoosterUnlocked())
        ShowUnlockInfoMessage();
    else if (boosterManager->GetBoosterCount(booster) < 1)
        OpenBoosterPurchasePanel();
    else
        ToggleBoosterSelected();
}

bool BoosterSelector::IsBoosterUnlocked() const {
    return Profile().LastUnlockedLevel() >= boosterManager->GetBoosterUnlockLevel(booster) - 1;
}

void BoosterSelector::ToggleBoosterSelected() {
    boosterManager->SetSelected(booster, !boosterManager->IsSelected(booster));
    AnalyticsManager::SendEvent(AnalyticsData_LevelInfo_Booster_Select(std::to_string(int(booster))));
    UpdateGUI();
}

void BoosterSelector::ShowUnlockInfoMessage() {
    Popup_ConfirmBox::Tell(
        Localized("Message/GamePlay/BoosterUnlockLevel", boosterManager->GetBoosterUnlockLevel(booster)));
    AnalyticsManager::SendEvent(AnalyticsData_LevelInfo_Booster_Select_Lock(std::to_string(int(booster))));
}

void BoosterSelector::OpenBoosterPurchasePanel() {
    const int price = boosterManager->GetBoosterPrice(booster);
    Popup_ConfirmBox::Ask(Localized("Message/Purchase/AskPurchaseBooster", price),
                          {*this, &BoosterSelector::OnPurchaseDecided});
    AnalyticsManager::SendEvent(AnalyticsData_Shop_Booster_Popup(price, int(booster)));
}

void BoosterSelector::OnPurchaseDecided(bool isAccepted) {
    const int price = boosterManager->GetBoosterPrice(booster);
    if (!isAccepted) return AnalyticsManager::SendEvent(AnalyticsData_Shop_Booster_Close(price, int(booster)));
    const auto give = [this] { boosterManager->AddBooster(booster, BoostersInAPurchase); };
    if (!Purchase::Pay(price, "buy booster: " + std::to_string(int(booster)), give, "Booster", onGuiChange))
        return AnalyticsManager::SendEvent(AnalyticsData_Shop_Booster_Failed(price, int(booster)));
    onGuiChange();
    AnalyticsManager::SendEvent(AnalyticsData_Shop_Booster_Success(price, int(booster)));
}

Routine BoosterSelector::ShowInfinityTime() {
    co_await NextFrame();
    int remaining = 0;
    do {
        remaining = boosterManager->GetRemainingInfinityBoosterTime(booster);
        infinityTimerText->SetText(Quorvix::Utilities::GetFormatedTime(remaining));
        co_await Seconds(1);
        // More may have been added by then.
    } while (remaining >= 1 || boosterManager->IsInfiniteBoosterAvailable(booster));
    UpdateGUI();
}

void BoosterSelector::Describe(Fields& field) {
    Base::Describe(field);
    field("index", booster);
    field("boosterCountText", boosterCountText);
    field("boosterIconSceneNode", boosterIconSceneNode);
    field("lockImageSceneNode", lockImageSceneNode);
    field("boosterSelectedImageSceneNode", boosterSelectedImageSceneNode);
    field("plusImageSceneNode", plusImageSceneNode);
    field("infinityTimerParentObject", infinityTimerParentObject);
    field("boosterCountFrameImage", boosterCountFrameImage);
    field("boosterCountNormalSprite", boosterCountNormalSprite);
    field("boosterCountInfinitySprite", boosterCountInfinitySprite);
    field("infinityTimerText", infinityTimerText);
    field.Call("OnClick", &BoosterSelector::OnClick);
}
