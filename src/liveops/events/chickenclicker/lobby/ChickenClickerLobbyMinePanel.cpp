/*
 * Fills the lobby's list of farms, one category at a time, with a tab for each category and the
 * daily combination beside it. Setup stores the controller and prepares the tabs, so it must run
 * before UpdateData or SetTab. Choosing a tab calls SetTab, which records the category and runs
 * UpdateData, and that redraws tabs, list, category lock and combination together. Each row reads
 * level, profit, price and lock from the mine handler and opens the farm's popup when its price is
 * clicked.
 */
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyMinePanel.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/chickenclicker/NumberUtility.h"
#include "liveops/events/chickenclicker/lobby/Lists.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerFarm.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ChickenClicker {

const Named<ChickenClickerLobbyMinePanel, Base> named("ChickenClickerLobbyMinePanel");
const Named<ChickenClickerUnlockConditionPresenter, Base> namedLock("ChickenClickerUnlockConditionPresenter");
const Named<ChickenClickerFarmListItem, Base> namedChickenClickerFarmListItem("ChickenClickerFarmListItem");
const Named<FarmTabButton, Base> namedTab("FarmTabButton");

namespace {

// Count means a level for ReachLevel and a number of friends for InviteFriends. Farm is
// dereferenced for ReachLevel alone, so such a result must carry one. Types without a case give an
// empty text.
std::string WhatOpens(const UnlockConditionResult& result) {
    switch (result.Type) {
        case UnlockConditionType::ReachLevel:
            return Localized("ChickenClicker/Lock/ReachLevel", result.Farm->title.GetValue(), result.Count);
        case UnlockConditionType::InviteFriends:
            return Localized("ChickenClicker/Lock/InviteFriends", result.Count);
        case UnlockConditionType::Converted:
            return Localized("ChickenClicker/Lock/Converted");
        default:
            return "";
    }
}

}  // namespace

void ChickenClickerUnlockConditionPresenter::Setup(const UnlockConditionResult& result) {
    // Switches its own node, so an open condition removes the whole cover, and the text is only
    // worked out while something is locked.
    GetNode().SetActive(result.IsLocked());
    if (result.IsLocked()) conditionText->SetText(WhatOpens(result));
}

void ChickenClickerUnlockConditionPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("conditionText", conditionText);
}

void ChickenClickerFarmListItem::Setup(const ChickenClickerFarmListItemData& newData) {
    data = newData;
    const ChickenClickerMinePanelHandler& mine = data.event->MinePanel();
    const int level = mine.LevelOf(*data.farm);
    icon->SetSprite(data.farm->icon.resourcePath);
    titleText->SetText(data.farm->title.GetValue());
    levelText->SetText(Localized("ChickenClicker/Farm/Level", level));
    profitText->SetText(Localized("ChickenClicker/Lobby/Profit", NumberUtility::Simplify(mine.ProfitOf(*data.farm))));
    // Level 0 means that the farm is not yet owned, and its egg stays grey until level 1.
    profitEgg->SetGrey(level < 1);
    priceText->SetText(NumberUtility::Simplify(mine.PriceOf(*data.farm)));
    notification->SetActive(data.event->DailyCombo().ShouldNotify(*data.farm));
    const UnlockConditionResult condition = mine.EvaluateFarm(*data.farm);
    // The opposite of what the presenter does with the same condition, so a row shows either its
    // details or its lock, never both.
    state->SetActive(!condition.IsLocked());
    unlockCondition->Setup(condition);
}

void ChickenClickerFarmListItem::OnPriceClick() {
    // The popup opens later, and by then the row may have been set up for another farm. The
    // callback therefore carries its own copy of the data and does not refer to the row.
    const auto setUp = [data = data](Popup_ChickenClickerFarm& popup) { popup.Setup(*data.event, *data.farm); };
    OpenPopupAsync<Popup_ChickenClickerFarm>("liveops/chickenclicker/Popup_ChickenClickerFarm",
                                             {data.event->Main(), setUp});
    // Opening the farm counts as having seen it, so its mark is taken away. The row itself is not
    // redrawn here, and its notification node changes with the next Setup.
    data.event->DailyCombo().RemoveNotification(*data.farm);
}

void ChickenClickerFarmListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("icon", icon);
    field("titleText", titleText);
    field("levelText", levelText);
    field("profitText", profitText);
    field("priceText", priceText);
    field("profitEgg", profitEgg);
    field("notification", notification);
    field("state", state);
    field("unlockCondition", unlockCondition);
    field.Call("OnPriceClick", &ChickenClickerFarmListItem::OnPriceClick);
}

void FarmTabButton::Setup(FarmCategory newCategory, const std::string& picture, Delegate<FarmCategory> newOnSelect) {
    category = newCategory;
    onSelect = std::move(newOnSelect);
    icon->SetSprite(picture);
    ShowStars(*stars, category);
}

void FarmTabButton::Show(bool isSelected, bool hasNews) {
    selected->SetActive(isSelected);
    notification->SetActive(hasNews);
}

void FarmTabButton::Describe(Fields& field) {
    Base::Describe(field);
    field("icon", icon);
    field("stars", stars);
    field("selected", selected);
    field("notification", notification);
    field.Call("Select", &FarmTabButton::Select);
}

void ChickenClickerLobbyMinePanel::Setup(ChickenClickerEventController& newEvent) {
    event = newEvent;
    dailyCombo->Setup(*event);
    const std::vector<ChickenClickerFarm>& all = event->Data().farms;
    // The position of a tab is its category's numeric value, so the order of tabs must follow
    // FarmCategory.
    for (int i = 0; const Ref<FarmTabButton>& tab : tabs) {
        const auto category = static_cast<FarmCategory>(i++);
        const auto first = std::ranges::find(all, category, &ChickenClickerFarm::category);
        // A category without farms has no icon to borrow, so its tab is hidden and never set up.
        // Otherwise the first farm of the category in the data lends the tab its picture, even if
        // that farm is hidden from the list.
        tab->SetVisible(first != all.end());
        if (first != all.end())
            tab->Setup(category, first->icon.resourcePath, {*this, &ChickenClickerLobbyMinePanel::SetTab});
    }
}

void ChickenClickerLobbyMinePanel::SetTab(FarmCategory category) {
    shown = category;
    UpdateData();
}

std::vector<ChickenClickerFarmListItemData> ChickenClickerLobbyMinePanel::ItemsOf(FarmCategory category) const {
    std::vector<ChickenClickerFarmListItemData> items;
    for (const ChickenClickerFarm& farm : event->Data().farms)
        if (farm.category == category && !event->MinePanel().IsHidden(farm)) items.push_back({event, farm});
    return items;
}

void ChickenClickerLobbyMinePanel::UpdateData() {
    for (int i = 0; const Ref<FarmTabButton>& tab : tabs) {
        const auto category = static_cast<FarmCategory>(i++);
        const auto isNew = [](const auto& item) { return item.event->DailyCombo().ShouldNotify(*item.farm); };
        // News is looked for in the same filtered items as the list shows, so a hidden farm cannot
        // mark a tab on which the player would find nothing. Every tab is checked, not only the
        // open one.
        tab->Show(category == shown, std::ranges::any_of(ItemsOf(category), isNew));
    }
    farms->Show(*farmMolde, ItemsOf(shown), &ChickenClickerFarmListItem::Setup);
    // Separate from the locks on single farms: this one covers the category as a whole.
    categoryCondition->Setup(event->MinePanel().EvaluateCategory(shown));
    dailyCombo->UpdateData();
}

void ChickenClickerLobbyMinePanel::Describe(Fields& field) {
    Base::Describe(field);
    field("tabs", tabs);
    field("farmMolde", farmMolde);
    field("farms", farms);
    field("categoryCondition", categoryCondition);
    field("dailyCombo", dailyCombo);
}

}  // namespace ChickenClicker
