#pragma once

#include <optional>

#include "clan/game/ClanContentRefresher.h"
#include "foundation/platform/Base.h"
#include "kit/Question.h"
#include "ui/TextAdapter.h"
#include "ui/widgets/RefreshRequestDetector.h"

namespace Clan {

// Shows what a server has, and meanwhile that it is asked, that there is nothing, or why it said no. Players may try
// again by a button or, where there is a list, by pulling it.
class ClanContentContainer : public Base {
  public:
    struct Content {
        Delegate<OnSuccess, OnFail> refresh;
        Question<bool> isAvailable;  // whether there is anything to show now
        Delegate<Node&> fill;        // makes the rows below that node
        bool keepsRows = false;      // or writes into those of the last time
    };
    void Setup(Content newContent);  // and fetches it at once
    void TryRefreshContent() { refresher->TryRefreshContent(); }

    void Describe(Fields& field) override;

  private:
    void UpdateVisualState();

    Ref<Node> contentParent;
    Ref<Node> refreshingIndicatorWhenHavingContentToShow;
    Ref<Node> refreshingIndicatorWhenNoContentToShow;
    Ref<Node> noContentToShowPresenter;
    Ref<TextAdapter> serverErrorPresenter;
    Ref<Node> retryButton;
    Ref<RefreshRequestDetectorScrollView> refresherRequestDetector;  // of a list
    Content content;
    std::optional<ClanContentRefresher> refresher;
};

// Another row like that one, in its place below `parent`.
template <class Row>
Row& AddRow(const Ref<Row>& molde, Node& parent) {
    Node& row = molde->GetNode().Copy(parent);
    row.SetActive(true);
    return *row.Get<Row>();
}

}  // namespace Clan
