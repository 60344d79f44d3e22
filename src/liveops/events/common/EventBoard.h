#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/common/EventBoardRow.h"
#include "ui/widgets/RefreshRequestDetector.h"
#include "ui/widgets/RowList.h"

// An event's board in its lobby. It shows what was loaded last, and whether it is loading. If there is nothing to show,
// it says why, and after a failure it has a button to try again. Players may also pull the list down to reload it.
//
//     board->Setup({.places = {*this, [this] { return BoardPlaces(score.Players(), score.Ranking()); }},
//                   .load = {score, &EventScore::Load},
//                   .prizeOf = {archery, &Archery::PrizeOf}});
//     board->Load();
//
// Its template is Moldes/parts/EventBoard or Moldes/parts/EventTeamBoard. The rows are copies of `rowMolde` and as wide
// as it is. The player's own row never scrolls out of view but stops at the upper or lower edge. With `ownRowStays` it
// always stands where the template puts it.
class EventBoard : public Base {
  public:
    struct Content {
        Question<BoardPlaces> places;                     // as loaded last
        Delegate<Delegate<ServerRequestingResult>> load;  // calls back once
        Question<RewardList, int> prizeOf = {};           // by rank
        // Fills in what only this event's rows show. The event finds its own script on the row's node.
        Delegate<EventBoardRow&, const BoardPlace&> complete = {};
    };
    void Setup(Content newContent);
    void Load();  // what is shown stays until the answer comes
    void Show();  // draws everything again, after a change without a request

    void Describe(Fields& field) override;

  protected:
    void OnSizeChanged() override { PlaceOwnRow(); }

  private:
    void OnLoaded(ServerRequestingResult result);
    void ShowState();
    void Fill(int line, Node& row) const;
    void Write(const BoardPlace& place, EventBoardRow& row) const;
    void PlaceOwnRow();
    void FadeRowsBelow(float ownPlace, bool isAtEdge);

    Content content;
    std::vector<std::optional<BoardPlace>> lines;  // none: the divider above the players without points
    int ownLine = -1;
    int requests = 0;  // not answered yet
    ServerRequestingResult lastResult = ServerRequestingResult::Success;

    bool ownRowStays = false;
    bool partsPointless = true;   // puts the divider above the players without points, if there is one
    Ref<EventBoardRow> rowMolde;  // inactive
    Ref<EventBoardRow> ownRow;
    Ref<RowList> list;
    Ref<ScrollView> scroll;
    Ref<RefreshRequestDetectorScrollView> pulling;
    Ref<Node> loading;       // while loading, if there are rows
    Ref<Node> firstLoading;  // while loading, if there are no rows yet
    Ref<Node> nothing;       // if the board is empty
    Ref<TextAdapter> failure;
    Ref<Node> retryButton;
    Connection scrolled;
};
