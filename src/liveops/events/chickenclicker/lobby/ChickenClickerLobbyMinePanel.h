/*
 * Declares the farms panel and the pieces it is built from: a cover for locked things, a row for
 * one farm and a tab for one category. The panel owns the choice of category, and tabs report
 * clicks to it through a callback. The cover serves both single rows and the whole category.
 */
#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMinePanelHandler.h"
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyPanel.h"
#include "liveops/events/chickenclicker/lobby/DailyComboPresentation.h"
#include "runtime/interface/Image.h"
#include "ui/widgets/RowList.h"

namespace ChickenClicker {

// Covers something that is still locked, and says what unlocks it.
class ChickenClickerUnlockConditionPresenter : public Base {
  public:
    // May be called again with a new result, and hides or shows the presenter each time.
    void Setup(const UnlockConditionResult& result);

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> conditionText;
};

struct ChickenClickerFarmListItemData {
    Ptr<ChickenClickerEventController> event;
    // Refers to a farm that the event's data owns, and const because rows only read it.
    Ptr<const ChickenClickerFarm> farm;
};

class ChickenClickerFarmListItem : public Base {
  public:
    void Setup(const ChickenClickerFarmListItemData& newData);
    void OnPriceClick();

    void Describe(Fields& field) override;

  private:
    // Kept after Setup because OnPriceClick needs both the event and the farm.
    ChickenClickerFarmListItemData data;
    Ref<Image> icon;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> levelText;
    Ref<TextAdapter> profitText;
    Ref<TextAdapter> priceText;
    Ref<Image> profitEgg;  // grey until the farm is the player's
    Ref<Node> notification;
    Ref<Node> state;  // everything that only an unlocked farm shows
    Ref<ChickenClickerUnlockConditionPresenter> unlockCondition;
};

class FarmTabButton : public Base {
  public:
    void Setup(FarmCategory newCategory, const std::string& picture, Delegate<FarmCategory> newOnSelect);
    // Only changes the marks on the tab, so it can run at each update without repeating Setup.
    void Show(bool isSelected, bool hasNews);
    // Needs Setup first, which sets both the callback and the category it passes.
    void Select() { onSelect(category); }

    void Describe(Fields& field) override;

  private:
    FarmCategory category = FarmCategory::Cat1;
    Delegate<FarmCategory> onSelect;
    Ref<Image> icon;
    Ref<Node> stars;
    Ref<Node> selected;
    Ref<Node> notification;
};

// The farms, by their categories, and beside them the day's combination.
class ChickenClickerLobbyMinePanel : public ChickenClickerLobbyPanel {
  public:
    void Setup(ChickenClickerEventController& newEvent) override;
    void UpdateData() override;
    void SetTab(FarmCategory category);

    void Describe(Fields& field) override;

  private:
    std::vector<ChickenClickerFarmListItemData> ItemsOf(FarmCategory category) const;  // without the hidden ones

    Ptr<ChickenClickerEventController> event;
    // The category open at first, kept across updates until SetTab changes it.
    FarmCategory shown = FarmCategory::Cat1;
    std::vector<Ref<FarmTabButton>> tabs;  // by category
    Ref<ChickenClickerFarmListItem> farmMolde;
    Ref<RowList> farms;
    Ref<ChickenClickerUnlockConditionPresenter> categoryCondition;
    Ref<DailyComboPresentation> dailyCombo;
};

}  // namespace ChickenClicker
