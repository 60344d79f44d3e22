/*
 * Shows one leaderboard at a time, with a tab for each period of the dice game. Setup copies the
 * tabs and picks one, and every choice goes through SetTab, which either connects the board to
 * that period's scores and loads it, or shows that there is none. Tabs watch the state of their
 * own period in each frame. The main view looks for a running period only while no board is
 * selected, so it does not pull the player away from one he is reading.
 */
#include "liveops/events/pursuit/GameLeaderboardView.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace MissionPursuit {

const Named<GameLeaderboardTabItemView, Base> namedItem("MissionPursuit.GameLeaderboardTabItemView");
const Named<GameLeaderboardPlayerView, Base> namedPlayer("MissionPursuit.GameLeaderboardPlayerView");
const Named<GameLeaderboardView, Base> namedBoard("MissionPursuit.GameLeaderboardView");

// --- A period

void GameLeaderboardTabItemView::Setup(const MissionPursuitGameEvent& newPeriod, int number, Delegate<> newOnSelect) {
    period = newPeriod;
    onSelect = std::move(newOnSelect);
    const std::string& title = period->Data().title;
    // A period without a title is named by its number, which counts from 1.
    titleText->SetText(title.empty() ? Localized("MissionPursuit/Period", number) : title);
    SetVisible(true);
}

void GameLeaderboardTabItemView::Update() {
    const bool isActive = period->IsActive(), isUnlocked = period->IsUnlocked();
    active->SetActive(isActive);
    // Unlocked but not active means that the period is over. Its tab can still be tapped, to look
    // at the old board.
    completed->SetActive(isUnlocked && !isActive);
    locked->SetActive(!isUnlocked);
    button->SetInteractable(isUnlocked);
}

void GameLeaderboardTabItemView::Describe(Fields& field) {
    Base::Describe(field);
    field("titleText", titleText);
    field("selected", selected);
    field("active", active);
    field("completed", completed);
    field("locked", locked);
    field("button", button);
    field.Call("OnClick", &GameLeaderboardTabItemView::OnClick);
}

// --- A row

void GameLeaderboardPlayerView::Show(int rank, const std::string& newPrize) {
    prize = newPrize;
    // Set for other ranks too, so the prize disappears when a row is shown again with a lower
    // place.
    periodPrize->SetActive(rank == 1 && !prize.empty());
}

void GameLeaderboardPlayerView::OnPrizeClick() {
    GameManager::Instance()->OpenPopup<Popup_RewardBubble>(*periodPrize, std::string_view(prize));
}

void GameLeaderboardPlayerView::Describe(Fields& field) {
    Base::Describe(field);
    field("periodPrize", periodPrize);
    field.Call("OnPrizeClick", &GameLeaderboardPlayerView::OnPrizeClick);
}

// --- All of them

// Opens the board on which points count now, or else the one that the player last looked at.
void GameLeaderboardView::Setup(const MissionPursuitProfiler& newStored) {
    stored = newStored;
    periods = MissionPursuitGameEvent::All();
    // A negative stored index becomes 0. One that is too large is left as it is, since SetTab
    // checks it.
    auto index = static_cast<std::size_t>(std::max(stored->periods.Get().tabIndex, 0));
    for (std::size_t i = 0; i < periods.size(); ++i) {
        GameLeaderboardTabItemView& item = *tabItemMolde->GetNode().Copy(*tabItems).Get<GameLeaderboardTabItemView>();
        item.GetNode().SetName("period" + std::to_string(i + 1));
        item.Setup(*periods[i], static_cast<int>(i) + 1, {*this, [this, i] { SetTab(i); }});
        // The running period overrules the remembered tab.
        if (periods[i] == MissionPursuitGameEvent::Active()) index = i;
    }
    // Must follow the loop: SetTab reaches for the tab of every period by its index among the
    // children.
    SetTab(index);
    // A single tab needs no scrolling, and the division below would be by 0.
    if (periods.size() < 2) return;
    Layout::Rebuild(*tabItems);
    // The share of the way along the tabs: the third of five gives 2 / 4 = 0.5. A remembered index
    // beyond the end is limited to 1.
    const float place = static_cast<float>(index) / static_cast<float>(periods.size() - 1);
    itemScroll->SetPosition({std::min(place, 1.f), 1});
}

void GameLeaderboardView::SetTab(std::size_t index) {
    // An index out of range and a period that is still locked both lead to no selection.
    selected = index < periods.size() && periods[index]->IsUnlocked() ? periods[index] : nullptr;
    for (std::size_t i = 0; i < periods.size(); ++i)
        tabItems->ChildAt(i).Get<GameLeaderboardTabItemView>()->ShowSelected(selected && i == index);
    noPeriod->SetActive(!selected);
    board->SetVisible(bool(selected));
    remainedTimePresenter->SetVisible(selected && selected->IsActive());
    if (!selected) return;
    // Reached only with a board to show, so a failed choice does not replace the remembered tab.
    stored->periods.Set({.tabIndex = static_cast<int>(index)});
    if (selected->IsActive())
        remainedTimePresenter->StartTimer({*selected, &MissionPursuitGameEvent::GetLeaderboardRemainedTime});
    nothing->SetText(Localized(selected->IsActive() ? emptyTerm : "MissionPursuit/Period/Over"));
    EventScore& score = selected->score;
    // The callbacks refer to the score inside the selected period. Choosing another tab sets up
    // the board again with that period's own score.
    board->Setup({.places = {score, [&score] { return BoardPlaces(score.Players(), score.Ranking()); }},
                  .load = {score, &EventScore::Load},
                  .complete = {*this, &GameLeaderboardView::CompleteRow}});
    board->Load();
}

void GameLeaderboardView::Update() {
    if (selected) return;
    const auto running = std::ranges::find(periods, MissionPursuitGameEvent::Active());
    // SetTab may still refuse the period; then nothing is selected and the next frame tries again.
    if (running != periods.end()) SetTab(running - periods.begin());
}

void GameLeaderboardView::Load() {
    if (selected) board->Load();
}

void GameLeaderboardView::CompleteRow(EventBoardRow& row, const BoardPlace& place) const {
    // Relies on a selected period: SetTab hands this method to the board only after its check for
    // none.
    row.GetNode().Get<GameLeaderboardPlayerView>()->Show(place.rank, selected->Data().prize);
}

void GameLeaderboardView::Describe(Fields& field) {
    Base::Describe(field);
    field("itemScroll", itemScroll);
    field("tabItems", tabItems);
    field("tabItemMolde", tabItemMolde);
    field("remainedTimePresenter", remainedTimePresenter);
    field("board", board);
    field("nothing", nothing);
    field("emptyTerm", emptyTerm);
    field("noPeriod", noPeriod);
}

}  // namespace MissionPursuit
