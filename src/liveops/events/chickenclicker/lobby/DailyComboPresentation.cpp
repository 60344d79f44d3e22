/*
 * Shows the farms of the day's combination in the lobby, with the time left, the reward and the
 * state of the claim. Setup stores the controller and measures the room for the farms, and
 * UpdateData redraws everything from the handlers, so it must come after Setup. A tap on a farm
 * gives a hint with its title, and the claim button only opens the popup with the cards, where the
 * claiming itself is done.
 */
#include "liveops/events/chickenclicker/lobby/DailyComboPresentation.h"

#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/chickenclicker/lobby/Lists.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerDailyCombo.h"
#include "shell/framework/Localization.h"
#include "ui/rewards/Popup_RewardBubble.h"
#include "ui/widgets/ShrinkToWidth.h"

namespace ChickenClicker {

const Named<DailyComboPresentation, Base> named("DailyComboPresentation");
const Named<ChickenClickerDailyComboListItem, Base> namedChickenClickerDailyComboListItem(
    "ChickenClickerDailyComboListItem");

void ChickenClickerDailyComboListItem::Setup(const ChickenClickerMinePanelHandler::ComboItem& item) {
    // Kept for the hint, since the item is not stored and OnBubbleClick runs later.
    farmTitle = item.farm.title.GetValue();
    icon->SetSprite(item.farm.icon.resourcePath);
    icon->SetGrey(!item.isFound);
    found->SetActive(item.isFound);
}

void ChickenClickerDailyComboListItem::OnBubbleClick() {
    GameManager::Instance()->OpenPopup<Popup_RewardBubble>(GetNode(),
                                                           Localized("ChickenClicker/DailyCombo/Hint", farmTitle));
}

void ChickenClickerDailyComboListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("icon", icon);
    field("found", found);
    field.Call("OnBubbleClick", &ChickenClickerDailyComboListItem::OnBubbleClick);
}

void DailyComboPresentation::Setup(ChickenClickerEventController& newEvent) {
    event = newEvent;
    // Measured once, before UpdateData first fills the row, so that each later fit is made against
    // the same room.
    itemsWidth = items->Size().x;
}

void DailyComboPresentation::UpdateData() {
    const ChickenClickerDailyComboHandler& cards = event->DailyCombo();
    // Rows from the last update are used again, and spare ones are switched off. With four farms
    // yesterday and three today, the fourth row is hidden.
    LoadItems(*comboMolde, *items, event->MinePanel().GetDailyComboItems(),
              [](ChickenClickerDailyComboListItem& row, const auto& item) { row.Setup(item); });
    items->SetScale(1);  // the day before may have had more farms
    ShrinkToWidth(*items, itemsWidth);
    leftTimeText->SetText(ClockText(std::chrono::seconds(event->Main().DayLeft())));
    rewardText->SetText(
        Localized("ChickenClicker/DailyCombo/Reward", GroupedText(std::int64_t(event->Data().dailyCombo.reward))));
    // Two questions give three looks: not all found shows the claim node with a dead button, found
    // adds the shine and a live button, and claimed swaps the claim node for the claimed one.
    claimButton->SetInteractable(cards.CanClaimDailyCombo());
    shine->SetActive(cards.CanClaimDailyCombo());
    claim->SetActive(!cards.IsClaimed());
    claimed->SetActive(cards.IsClaimed());
}

// OpenIfFound checks the claim again, so a tap that comes after the state has changed opens
// nothing.
void DailyComboPresentation::OnClaimClick() { Popup_ChickenClickerDailyCombo::OpenIfFound(*event); }

void DailyComboPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("comboMolde", comboMolde);
    field("items", items);
    field("leftTimeText", leftTimeText);
    field("rewardText", rewardText);
    field("claimButton", claimButton);
    field("shine", shine);
    field("claim", claim);
    field("claimed", claimed);
    field.Call("OnClaimClick", &DailyComboPresentation::OnClaimClick);
}

}  // namespace ChickenClicker
