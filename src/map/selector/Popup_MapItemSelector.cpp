/*
 * Runs the choice of a look from the camera move to the decision. The opener closes a former
 * popup, hides the menu and opens this one, whose contents stay hidden until the camera has
 * reached the item. Taps preview a look through onItemSelect and decide whether the tick or the
 * purchase balloon is offered; a purchase comes back through PurchaseItemCallback, which unlocks
 * the look. Closing hands the decision to onFinish, and the opener's wrapper shows the menu again.
 * The buttons and itemsPurchasedCondition share one index, the option number.
 */
#include "map/selector/Popup_MapItemSelector.h"

#include "economy/Events.h"
#include "economy/GameProfiler.h"
#include "economy/view/shop/Popup_KeyShop.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/MapManager.h"
#include "map/State_Map.h"
#include "map/camera/MapCameraController.h"
#include "map/items/MapItemManager.h"
#include "map/items/MapItem_UserSelect.h"
#include "map/selector/MapItemPurchaseManager.h"
#include "map/selector/PurchaseBalloonController.h"
#include "map/selector/SelectableItemButtonController.h"
#include "runtime/templates/Template.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/menu/MainMenu.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/tutorial/TutorialManager.h"

const Named<Popup_MapItemSelector, GameState> named("Popup_MapItemSelector");

namespace {

constexpr int ChooseTutorial = 2;
constexpr int ConfirmTutorial = 3;

bool HideTutorial(int index) {
    return ServiceLocator::Has<TutorialManager>() && Tutorials().CheckAndHideTutorial(index);
}
bool ShowTutorial(int index) {
    return ServiceLocator::Has<TutorialManager>() && Tutorials().CheckThenShowTutorial(index, 0);
}

}  // namespace

// Only stores the request and starts the camera move. The rest happens in ShowContents, so until
// then Back is ignored.
void Popup_MapItemSelector::Setup(MapItem_UserSelect& item, bool showCancel, Delegate<int> onSelect,
                                  Delegate<bool> onDecided) {
    currentUserSelector = item;
    onItemSelect = std::move(onSelect);
    onFinish = std::move(onDecided);
    allContentsParent->SetActive(false);
    Maps().CurrentMap()->GetCameraController().FocusOnMapItem(
        item.GetNode(), {*this, [this, showCancel] { ShowContents(showCancel); }});
}

void Popup_MapItemSelector::ShowContents(bool showCancel) {
    allContentsParent->SetActive(true);
    // Must come before Highlight, which walks over the buttons made here.
    ShowOptions();
    balloonController->Close();
    cancelButtonSceneNode->SetActive(showCancel);
    currentSelectedItemIndex = MapItems().GetUserSelectItemSelectedIndex(*currentUserSelector);
    Highlight(currentSelectedItemIndex);
    UpdateKeyHud();
    // The tutorial is asked only when there is no cancel button. The tick is blocked only if the
    // tutorial really appears; OnSelectableItemButtonClicked enables it again for a look the
    // player may take.
    isUserInteractionPossible = true;
    // If a story asks, the player has to choose. The tutorial keeps touches away from the tick until he taps a look.
    if (!showCancel && ShowTutorial(ChooseTutorial)) confirmButton->SetInteractable(false);
}

void Popup_MapItemSelector::ShowOptions() {
    const Ptr<const Template> molde = Template::Find("Moldes/map/SelectableItemButton");
    for (int i = 0; i < currentUserSelector->TotalItems(); ++i) {
        const Ptr<SelectableItemButtonController> button =
            molde ? molde->Place<SelectableItemButtonController>(*selectablesParent) : nullptr;
        // Without the template or its button there is nothing to choose from, and the purchase
        // conditions stay empty.
        if (!button) return;
        selectableButtons.push_back(*button);
        button->Init(i, {*this, &Popup_MapItemSelector::OnSelectableItemButtonClicked});
        // A look with fetchable data gets its icon through LoadIcon, which shows a placeholder
        // meanwhile. Other looks have their icon at hand.
        if (const auto downloaded = currentUserSelector->TryGetFetchableElementData(i))
            button->LoadIcon(*downloaded);
        else
            button->SetIcon(currentUserSelector->IconOf(i));
    }
    // Only MapItem_UserSelect_Single has prices. For other kinds each look counts as available,
    // which OnSelectableItemButtonClicked relies on when it casts the item.
    if (const auto single = As<MapItem_UserSelect_Single>(currentUserSelector))
        itemsPurchasedCondition = ServiceLocator::Find<MapItemPurchaseManager>().GetItemsPurchaseCondition(*single);
    else
        itemsPurchasedCondition.assign(selectableButtons.size(), true);
    for (std::size_t i = 0; i < selectableButtons.size(); ++i)
        selectableButtons[i]->SetLock(!itemsPurchasedCondition[i]);
}

void Popup_MapItemSelector::Highlight(int option) {
    for (int i = 0; i < int(selectableButtons.size()); ++i) selectableButtons[std::size_t(i)]->SetSelect(i == option);
}

// With conditions {true, true, false}, a tap on look 2 highlights it, disables the tick and opens
// the balloon above its button. A tap on look 1 then closes the balloon and enables the tick.
void Popup_MapItemSelector::OnSelectableItemButtonClicked(int id) {
    currentSelectedItemIndex = id;
    HideTutorial(ChooseTutorial);
    Highlight(id);
    const bool isAvailable = itemsPurchasedCondition.at(std::size_t(id));
    confirmButton->SetInteractable(isAvailable);
    if (isAvailable) {
        balloonController->Close();
        if (!cancelButtonSceneNode->IsActive()) ShowTutorial(ConfirmTutorial);  // a story asks
    } else {
        HideTutorial(ConfirmTutorial);
        // The cast holds here: a false condition can only come from the branch of ShowOptions that
        // handles MapItem_UserSelect_Single.
        balloonController->Open(selectableButtons[std::size_t(id)]->GetNode(),
                                *As<MapItem_UserSelect_Single>(currentUserSelector), id,
                                {*this, &Popup_MapItemSelector::PurchaseItemCallback});
    }
    // Also called for a locked look, so the player can see it on the item before paying.
    onItemSelect(id);
}

// The result belongs to currentSelectedItemIndex, because the balloon is opened for the look just
// tapped. A failed attempt leaves that look locked and the tick disabled, then offers the key
// shop, which gets UpdateKeyHud as its callback to refresh the count.
void Popup_MapItemSelector::PurchaseItemCallback(bool isBought) {
    itemsPurchasedCondition.at(std::size_t(currentSelectedItemIndex)) = isBought;
    selectableButtons[std::size_t(currentSelectedItemIndex)]->SetLock(!isBought);
    confirmButton->SetInteractable(isBought);
    UpdateKeyHud();
    if (isBought) {
        Events().Propagate(UpdateGUIEvent(), this);  // the menu shows keys, too
        balloonController->Close();
        return onItemSelect(currentSelectedItemIndex);
    }
    const auto openShop = [this] {
        Popup_KeyShop::TrySetupKeyShop("map", {*this, &Popup_MapItemSelector::UpdateKeyHud});
    };
    Popup_ConfirmBox::Tell(Localized("Message/Purchase/NotEnoughKey"), {*this, openShop});
}

void Popup_MapItemSelector::UpdateKeyHud() { keyCountText->SetText(std::to_string(Profile().KeyCount())); }

void Popup_MapItemSelector::OnConfirmClick(bool confirm) {
    HideTutorial(ConfirmTutorial);
    Close();
    // The exchange empties onFinish before the call, so one decision cannot be delivered twice.
    // The popup is closed first, so the handler may open other screens.
    std::exchange(onFinish, {})(confirm);
}

void Popup_MapItemSelector::Back() {
    // Contents are not shown before the camera arrives, so there is nothing to leave yet.
    // Afterwards, going back counts as a refusal.
    if (!isUserInteractionPossible) return;
    HideTutorial(ConfirmTutorial);
    GameState::Back();
    std::exchange(onFinish, {})(false);
}

void Popup_MapItemSelector::Describe(Fields& field) {
    GameState::Describe(field);
    field("allContentsParent", allContentsParent);
    field("cancelButtonSceneNode", cancelButtonSceneNode);
    field("confirmButton", confirmButton);
    field("selectablesParent", selectablesParent);
    field("balloonController", balloonController);
    field("keyCountText", keyCountText);
    field.Call("OnConfirmClick", &Popup_MapItemSelector::OnConfirmClick);
}

void MapItemSelectorOpener::OpenAndSetup(MapItem_UserSelect& item, bool showCancel, Delegate<int> onSelect,
                                         Delegate<bool> onDecided) {
    GameManager& screens = *GameManager::Instance();
    // Refusing the former choice runs its handler, which shows the menu. This must therefore
    // happen before the menu is hidden for the new choice.
    if (const Ptr<Popup_MapItemSelector> open = screens.GetPopup<Popup_MapItemSelector>()) open->OnConfirmClick(false);
    const Ptr<MainMenu> menu = MainMenu::Instance();
    if (menu) menu->Hide();
    // The menu is tested again when the player decides, as it may have gone by then. It is shown
    // before onDecided, so the caller's handler runs with the menu back.
    const auto decide = [menu = Ref<MainMenu>(menu.Get()), onDecided](bool isConfirmed) {
        if (menu) menu->Show();
        onDecided(isConfirmed);
    };
    screens.OpenPopup<Popup_MapItemSelector>(item, showCancel, std::move(onSelect), Delegate<bool>(item, decide));
}
