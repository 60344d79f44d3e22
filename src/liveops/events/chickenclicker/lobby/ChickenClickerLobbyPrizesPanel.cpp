/*
 * Lists the raffle's prizes in the lobby and opens a popup for the one the player taps. The
 * panel's Setup stores the controller and asks its prize handler to load; UpdateData then makes a
 * row of each prize in the event data, and runs again after changes. Titles and icons come from
 * the prize itself, counts and prices from the handler. Setup has to come first, because Reload
 * and UpdateData go through the stored controller.
 */
#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"
#include "liveops/events/chickenclicker/NumberUtility.h"
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyPanel.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerPrize.h"
#include "runtime/interface/Image.h"
#include "shell/framework/Localization.h"
#include "ui/TextAdapter.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/widgets/RowList.h"

namespace ChickenClicker {

namespace {

// What a row needs: the prize it shows, and the controller through which it finds the count and
// the price and opens the popup.
struct ChickenClickerPrizeListItemData {
    Ptr<ChickenClickerEventController> event;
    Ptr<const ChickenClickerPrize> prize;
};

class ChickenClickerPrizeListItem : public Base {
  public:
    void Setup(const ChickenClickerPrizeListItemData& newData);
    void OnOpenClick();

    void Describe(Fields& field) override;

  private:
    ChickenClickerPrizeListItemData data;
    Ref<Image> icon;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> countText;
    Ref<TextAdapter> priceText;
};

// The raffle's prizes.
class ChickenClickerLobbyPrizesPanel : public ChickenClickerLobbyPanel {
  public:
    void Setup(ChickenClickerEventController& newEvent) override;
    void UpdateData() override;
    void Reload();

    void Describe(Fields& field) override;

  private:
    Ptr<ChickenClickerEventController> event;
    Ref<ChickenClickerPrizeListItem> prizeMolde;
    Ref<RowList> prizes;
    Ref<Node> nothing;
    Ref<Node> loading;
};

const Named<ChickenClickerLobbyPrizesPanel, Base> named("ChickenClickerLobbyPrizesPanel");
const Named<ChickenClickerPrizeListItem, Base> namedChickenClickerPrizeListItem("ChickenClickerPrizeListItem");

}  // namespace

void ChickenClickerPrizeListItem::Setup(const ChickenClickerPrizeListItemData& newData) {
    // Kept for OnOpenClick, which takes no arguments and runs long after Setup has returned.
    data = newData;
    const ChickenClickerPrizesPanelHandler& prizes = data.event->PrizesPanel();
    icon->SetSprite(data.prize->icon.resourcePath);
    titleText->SetText(data.prize->title.GetValue());
    countText->SetText(Localized("ChickenClicker/Prizes/Tickets", prizes.CountOf(*data.prize)));
    priceText->SetText(NumberUtility::Simplify(prizes.PriceOf(*data.prize)));
}

void ChickenClickerPrizeListItem::OnOpenClick() {
    // The lambda holds its own copy of data. The popup is set up later, and by then this row may
    // already show another prize.
    const auto setUp = [data = data](Popup_ChickenClickerPrize& popup) { popup.Setup(*data.event, *data.prize); };
    OpenPopupAsync<Popup_ChickenClickerPrize>("liveops/chickenclicker/Popup_ChickenClickerPrize",
                                              {data.event->Main(), setUp});
}

void ChickenClickerPrizeListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("icon", icon);
    field("titleText", titleText);
    field("countText", countText);
    field("priceText", priceText);
    field.Call("OnOpenClick", &ChickenClickerPrizeListItem::OnOpenClick);
}

void ChickenClickerLobbyPrizesPanel::Setup(ChickenClickerEventController& newEvent) {
    event = newEvent;
    Reload();
}

// Asks for the prizes but draws nothing itself; the rows change at the next UpdateData. The
// template can call it too, to load again.
void ChickenClickerLobbyPrizesPanel::Reload() { event->PrizesPanel().LoadPrizes(); }

void ChickenClickerLobbyPrizesPanel::UpdateData() {
    std::vector<ChickenClickerPrizeListItemData> items;
    for (const ChickenClickerPrize& prize : event->Data().prizes) items.push_back({event, prize});
    // Show calls the row's Setup with its item, so a row gets its whole content from there.
    prizes->Show(*prizeMolde, items, &ChickenClickerPrizeListItem::Setup);
    // The two nodes are set independently: with no prizes yet and a load under way, both are on.
    nothing->SetActive(items.empty());
    loading->SetActive(event->PrizesPanel().IsLoading());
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
