/*
 * Shows how the event ended, on pages of which one is visible at a time. Setup draws the ranked
 * rewards, passes the content on to the board, pairs each owned ticket with its prize from the
 * event data and opens the first page. SetTab then switches between the pages and is also
 * registered by name for the buttons.
 */
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerFinish.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyLeaderboardPanel.h"
#include "shell/framework/Localization.h"

namespace ChickenClicker {

const Named<Popup_ChickenClickerFinish, GameState> named("Popup_ChickenClickerFinish");
const Named<FinishTicketListItem, Base> namedFinishTicketListItem("FinishTicketListItem");

void FinishTicketListItem::Setup(const FinishTicketListItemData& data) {
    // A ticket without a known prize still gets its row, with a general picture and title. Its
    // code is shown in both cases.
    icon->SetSprite(data.Prize ? data.Prize->icon.resourcePath : unknownPrize);
    titleText->SetText(data.Prize ? data.Prize->title.GetValue() : Localized("ChickenClicker/Finish/Ticket"));
    codeText->SetText(data.Model.Code);
}

void FinishTicketListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("unknownPrize", unknownPrize);
    field("icon", icon);
    field("titleText", titleText);
    field("codeText", codeText);
}

void Popup_ChickenClickerFinish::Setup(const ChickenClickerEventMetaData& data,
                                       const ChickenClickerLeaderboardPanelHandler& leaderboard,
                                       const std::vector<ChickenClickerTicketModel>& owned,
                                       EventBoard::Content content) {
    // This has to be written before the next line moves the content into the board.
    content.complete = ShowRankedRewards(leaderboard);
    board->Setup(std::move(content));
    std::vector<FinishTicketListItem::FinishTicketListItemData> items;
    for (const ChickenClickerTicketModel& ticket : owned) {
        // Tickets and prizes are matched by key. The item refers to the entry in data.prizes and
        // does not copy the prize.
        const auto prize = std::ranges::find(data.prizes, ticket.Key, &ChickenClickerPrize::key);
        items.push_back({ticket, prize == data.prizes.end() ? nullptr : &*prize});
    }
    tickets->Show(*ticketMolde, items, &FinishTicketListItem::Setup);
    noTickets->SetActive(items.empty());
    SetTab(0);
}

void Popup_ChickenClickerFinish::SetTab(int index) {
    // Both lists run in parallel: selected needs at least as many entries as pages, or at()
    // throws. An index out of range hides every page.
    for (int i = 0; i < std::ssize(pages); ++i) {
        pages[i]->SetActive(i == index);
        selected.at(i)->SetActive(i == index);
    }
}

void Popup_ChickenClickerFinish::Describe(Fields& field) {
    GameState::Describe(field);
    field("pages", pages);
    field("selected", selected);
    field("board", board);
    field("ticketMolde", ticketMolde);
    field("tickets", tickets);
    field("noTickets", noTickets);
    field.Call("SetTab", &Popup_ChickenClickerFinish::SetTab);
}

}  // namespace ChickenClicker
