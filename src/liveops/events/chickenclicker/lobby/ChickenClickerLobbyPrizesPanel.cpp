#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyPrizesPanel.h"

#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/chickenclicker/NumberUtility.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerPrize.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ChickenClicker {

const Named<ChickenClickerLobbyPrizesPanel, Base> named("ChickenClickerLobbyPrizesPanel");
const Named<ChickenClickerPrizeListItem, Base> namedItem("ChickenClickerPrizeListItem");

void ChickenClickerPrizeListItem::Setup(const ChickenClickerPrizeListItemData& newData) {
    data = newData;
    const ChickenClickerPrizesPanelHandler& prizes = data.farm->PrizesPanel();
    icon->SetSprite(data.prize->icon.resourcePath);
    titleText->SetText(data.prize->title.GetValue());
    countText->SetText(Localized("ChickenClicker/Prizes/Tickets", prizes.CountOf(*data.prize)));
    priceText->SetText(NumberUtility::Simplify(prizes.PriceOf(*data.prize)));
}

void ChickenClickerPrizeListItem::OnOpenClick() {
    const auto setUp = [data = data](Popup_ChickenClickerPrize& popup) { popup.Setup(*data.farm, *data.prize); };
    OpenPopupAsync<Popup_ChickenClickerPrize>("liveops/chickenclicker/Popup_ChickenClickerPrize",
                                              {data.farm->Main(), setUp});
}

void ChickenClickerPrizeListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("icon", icon);
    field("titleText", titleText);
    field("countText", countText);
    field("priceText", priceText);
    field.Call("OnOpenClick", &ChickenClickerPrizeListItem::OnOpenClick);
}

void ChickenClickerLobbyPrizesPanel::Setup(ChickenClickerEventController& newFarm) {
    farm = newFarm;
    Reload();
}

void ChickenClickerLobbyPrizesPanel::Reload() { farm->PrizesPanel().LoadPrizes(); }

void ChickenClickerLobbyPrizesPanel::UpdateData() {
    std::vector<ChickenClickerPrizeListItemData> items;
    for (const ChickenClickerPrize& prize : farm->Data().prizes) items.push_back({farm, prize});
    prizes->Show(*prizeMolde, items, &ChickenClickerPrizeListItem::Setup);
    nothing->SetActive(items.empty());
    loading->SetActive(farm->PrizesPanel().IsLoading());
}

void ChickenClickerLobbyPrizesPanel::Describe(Fields& field) {
    Base::Describe(field);
    field("prizeMolde", prizeMolde);
    field("prizes", prizes);
    field("nothing", nothing);
    field("loading", loading);
    field.Call("Reload", &ChickenClickerLobbyPrizesPanel::Reload);
}

}  // namespace ChickenClicker
