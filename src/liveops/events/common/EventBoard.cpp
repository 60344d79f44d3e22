#include "liveops/events/common/EventBoard.h"

#include <algorithm>
#include <cmath>

#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

const Named<EventBoard, Base> named("EventBoard");

namespace {

// A board lags behind, so it may still rank the player among those without points when he has earned his first ones.
// He is then shown above all of them.
void LiftFirstPoints(std::vector<BoardPlace>& places) {
    const auto pointless = std::ranges::find(places, 0, &BoardPlace::score);
    const auto mine = std::find_if(pointless, places.end(), [](const BoardPlace& place) { return place.isMine; });
    if (mine == places.end() || mine->score <= 0) return;
    if (const int before = mine->rank; before > 0) {
        mine->rank = pointless->rank;
        for (auto other = pointless; other != places.end(); ++other)
            if (other != mine && other->rank <= before) ++other->rank;
    }
    std::rotate(pointless, mine, mine + 1);
}

}  // namespace

void EventBoard::Setup(Content newContent) {
    content = std::move(newContent);
    pulling->Setup({*this, &EventBoard::Load});
    scrolled = scroll->Moved.Connect(*this, [this](Vector2) { PlaceOwnRow(); });
    Show();
}

void EventBoard::Load() {
    ++requests;
    ShowState();
    content.load({*this, &EventBoard::OnLoaded});
}

void EventBoard::OnLoaded(ServerRequestingResult result) {
    --requests;
    lastResult = result;
    Show();
}

void EventBoard::Show() {
    BoardPlaces places = content.places();
    const bool isListed = std::ranges::any_of(places.all, &BoardPlace::isMine);
    // If a board could not be loaded, it says so instead.
    const bool isAlone = places.all.empty() && lastResult == ServerRequestingResult::Success;
    if (places.mine && !isListed && (!ownRowStays || isAlone)) places.all.push_back(*places.mine);
    LiftFirstPoints(places.all);
    lines.assign(places.all.begin(), places.all.end());
    const auto mine = std::ranges::find(places.all, true, &BoardPlace::isMine);
    ownLine = mine == places.all.end() ? -1 : int(mine - places.all.begin());
    if (ownLine >= 0) places.mine = *mine;

    const auto firstWithoutPoints = std::ranges::find(places.all, 0, &BoardPlace::score);
    if (partsPointless && firstWithoutPoints != places.all.end() && rowMolde->HasDivider()) {
        const int place = int(firstWithoutPoints - places.all.begin());
        lines.insert(lines.begin() + place, std::nullopt);
        if (ownLine >= place) ++ownLine;
    }

    list->Show(rowMolde->GetNode(), int(lines.size()), {*this, &EventBoard::Fill});
    ownRow->SetVisible(places.mine && (ownRowStays || ownLine >= 0));
    if (places.mine) Write(*places.mine, *ownRow);
    PlaceOwnRow();
    ShowState();
}

void EventBoard::Fill(int line, Node& row) const {
    const std::optional<BoardPlace>& place = lines.at(line);
    EventBoardRow& shown = *row.Get<EventBoardRow>();
    place ? Write(*place, shown) : shown.ShowDivider();
}

void EventBoard::Write(const BoardPlace& place, EventBoardRow& row) const {
    row.Show(place, content.prizeOf);
    content.complete(row, place);
}

// The player's own row covers its counterpart in the list and moves with it, but stops at the edges of the view.
void EventBoard::PlaceOwnRow() {
    if (ownRowStays) return;
    Node& row = ownRow->GetNode();
    const float lowest = std::max(0.f, list->GetNode().Size().y - row.Size().y);
    const float place = std::clamp(list->PlaceOf(ownLine), 0.f, lowest);
    row.SetAnchors({0.5f, 1}, {0.5f, 1});
    row.SetPivot({0.5f, 1});
    row.SetAnchoredPosition({0, -place});
    FadeRowsBelow(place, place == 0 || place == lowest);
}

// Fades out the rows that slide below the player's own row, before half of them is covered. If his row stands at an
// edge, the rows behind it are hidden, so that they do not show beyond it.
void EventBoard::FadeRowsBelow(float ownPlace, bool isAtEdge) {
    const float height = ownRow->GetNode().Size().y;
    const Node& rows = *scroll->Content();
    for (Node& row : rows.Children()) {
        const float distance = -row.AnchoredPosition().y - rows.AnchoredPosition().y - ownPlace;
        const bool isBehind = isAtEdge && (ownPlace == 0 ? distance < 0 : distance > 0);
        const float hidden = isBehind ? 1 : std::max(0.f, 1 - std::abs(distance) / height);
        const Ptr<CanvasGroup> fader = row.Get<CanvasGroup>();
        (fader ? *fader : row.AddScript<CanvasGroup>()).SetAlpha(ownLine < 0 ? 1 : std::max(0.f, 1 - 2.5f * hidden));
    }
}

void EventBoard::ShowState() {
    const bool isEmpty = lines.empty(), isLoading = requests > 0;
    const bool hasFailed = lastResult != ServerRequestingResult::Success;
    loading->SetActive(isLoading && !isEmpty);
    firstLoading->SetActive(isLoading && isEmpty);
    nothing->SetActive(!isLoading && isEmpty && !hasFailed);
    failure->GetNode().SetActive(!isLoading && isEmpty && hasFailed);
    retryButton->SetActive(!isLoading && isEmpty && hasFailed);
    const bool isOffline = lastResult == ServerRequestingResult::InternetNotConnected;
    failure->SetText(Localized(isOffline ? "Message/Network/InternetIsNotConnect" : "Message/Network/ServerError"));
}

void EventBoard::Describe(Fields& field) {
    Base::Describe(field);
    field("ownRowStays", ownRowStays);
    field("partsPointless", partsPointless);
    field("rowMolde", rowMolde);
    field("ownRow", ownRow);
    field("list", list);
    field("scroll", scroll);
    field("pulling", pulling);
    field("loading", loading);
    field("firstLoading", firstLoading);
    field("nothing", nothing);
    field("failure", failure);
    field("retryButton", retryButton);
    field.Call("Load", &EventBoard::Load);
}
