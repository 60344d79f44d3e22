#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/common/EventBoardRow.h"
#include "ui/widgets/RefreshRequestDetector.h"
#include "ui/widgets/RowList.h"

// The board of an event, in its lobby. It shows what was loaded last, and meanwhile that the server is asked; where
// there is nothing to show, why, and a button to try again. Players may also pull the list for a new one.
//
//     board->Setup({.places = {*this, [this] { return BoardPlaces(score.Players(), score.Ranking()); }},
//                   .load = {score, &EventScore::Load},
//                   .prizeOf = {archery, &Archery::PrizeOf}});
//     board->Load();
//
// Its template is Moldes/parts/EventBoard, or EventTeamBoard. The rows are copies of `rowMolde`, as wide as that is.
// The player's own stays in view at the upper or lower edge, or, with `ownRowStays`, where the template has it.
class EventBoard : public Base {
  public:
    struct Content {
        Question<BoardPlaces> places;                     // as loaded last
        Delegate<Delegate<ServerRequestingResult>> load;  // answers once
        Question<RewardList, int> prizeOf = {};           // by rank
        // What an event's rows show besides; it finds its own script on the row.
        Delegate<EventBoardRow&, const BoardPlace&> complete = {};
    };
    void Setup(Content newContent);
    void Load();  // what is there stays in its place meanwhile
    void Show();  // anew, when something has changed without a request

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
    std::vector<std::optional<BoardPlace>> lines;  // none: the divider before those without points
    int ownLine = -1;
    int requests = 0;  // that are under way
    ServerRequestingResult lastResult = ServerRequestingResult::Success;

    bool ownRowStays = false;
    bool partsPointless = true;   // by the divider, if the row has one
    Ref<EventBoardRow> rowMolde;  // inactive
    Ref<EventBoardRow> ownRow;
    Ref<RowList> list;
    Ref<ScrollView> scroll;
    Ref<RefreshRequestDetectorScrollView> pulling;
    Ref<Node> loading;       // there are rows
    Ref<Node> firstLoading;  // there are none yet
    Ref<Node> nothing;       // there are none at all
    Ref<TextAdapter> failure;
    Ref<Node> retryButton;
    Connection scrolled;
};
