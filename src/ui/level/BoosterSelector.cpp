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
    countChanges = boosterManager->OnBoosterCountChange.Connect(*this, [this](int, int, int) { UpdateGUI(); });
    infiniteTimeChanges = boosterManager->OnInfiniteBoosterAdded.Connect(*this, [this](int, int) { UpdateGUI(); });
    UpdateGUI();
}

void BoosterSelector::UpdateGUI() {
    const bool isUnlocked = IsBoosterUnlocked();
    const bool isInfinite = boosterManager->IsInfiniteBoosterAvailable(index);
    const bool isSelected = !isInfinite && boosterManager->IsSelected(index);
    const int count = boosterManager->GetBoosterCount(index);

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
    if (boosterManager->IsInfiniteBoosterAvailable(index)) return;
    for (const int tutorial : TutorialsOnBoosters) Tutorials().CheckAndHideTutorial(tutorial);
    if (!IsBoosterUnlocked())
        ShowUnlockInfoMessage();
    else if (boosterManager->GetBoosterCount(index) < 1)
        OpenBoosterPurchasePanel();
    else
        ToggleBoosterSelected();
}

bool BoosterSelector::IsBoosterUnlocked() const {
    return Profile().LastUnlockedLevel() >= boosterManager->GetBoosterUnlockLevel(index) - 1;
}

void BoosterSelector::ToggleBoosterSelected() {
    boosterManager->SetSelected(index, !boosterManager->IsSelected(index));
    AnalyticsManager::SendEvent(AnalyticsData_LevelInfo_Booster_Select(std::to_string(index)));
    UpdateGUI();
}

void BoosterSelector::ShowUnlockInfoMessage() {
    Popup_ConfirmBox::Tell(
        Localized("Message/GamePlay/BoosterUnlockLevel", boosterManager->GetBoosterUnlockLevel(index)));
    AnalyticsManager::SendEvent(AnalyticsData_LevelInfo_Booster_Select_Lock(std::to_string(index)));
}

void BoosterSelector::OpenBoosterPurchasePanel() {
    const int price = boosterManager->GetBoosterPrice(index);
    Popup_ConfirmBox::Ask(Localized("Message/Purchase/AskPurchaseBooster", price),
                          {*this, &BoosterSelector::OnPurchaseDecided});
    AnalyticsManager::SendEvent(AnalyticsData_Shop_Booster_Popup(price, index));
}

void BoosterSelector::OnPurchaseDecided(bool isAccepted) {
    const int price = boosterManager->GetBoosterPrice(index);
    if (!isAccepted) return AnalyticsManager::SendEvent(AnalyticsData_Shop_Booster_Close(price, index));
    const auto give = [this] { boosterManager->AddBooster(index, BoostersInAPurchase); };
    if (!Purchase::Pay(price, "buy booster: " + std::to_string(index), give, "Booster", onGuiChange))
        return AnalyticsManager::SendEvent(AnalyticsData_Shop_Booster_Failed(price, index));
    onGuiChange();
    AnalyticsManager::SendEvent(AnalyticsData_Shop_Booster_Success(price, index));
}

Routine BoosterSelector::ShowInfinityTime() {
    co_await NextFrame();
    int remaining = 0;
    do {
        remaining = boosterManager->GetRemainingInfinityBoosterTime(index);
        infinityTimerText->SetText(Quorvix::Utilities::GetFormatedTime(remaining));
        co_await Seconds(1);
    } while (remaining >= 1 || boosterManager->IsInfiniteBoosterAvailable(index));  // more may have been added by then
    UpdateGUI();
}

void BoosterSelector::Describe(Fields& field) {
    Base::Describe(field);
    field("index", index);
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
