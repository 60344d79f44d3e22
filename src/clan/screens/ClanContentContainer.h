#pragma once

#include <optional>

#include "clan/game/ClanContentRefresher.h"
#include "foundation/platform/Base.h"
#include "kit/Question.h"
#include "ui/TextAdapter.h"
#include "ui/widgets/RefreshRequestDetector.h"

namespace Clan {

// Shows content from a server, or else that it is being fetched, that there is none, or what went wrong. Players can
// try again with a button or, in a list, by pulling it.
class ClanContentContainer : public Base {
  public:
    struct Content {
        Delegate<OnSuccess, OnFail> refresh;
        Question<bool> isAvailable;  // whether there is anything to show now
        Delegate<Node&> fill;        // makes the rows below that node
        bool keepsRows = false;      // whether `fill` updates the rows that are there
    };
    void Setup(Content newContent);  // and fetches it at once
    void TryRefreshContent() { refresher->TryRefreshContent(); }
    void RefreshAfterChange() { refresher->RefreshAfterChange(); }
    void UpdateVisualState();  // shows what is known now, as each refresh does when it begins and when it ends

    void Describe(Fields& field) override;

  private:
    Ref<Node> contentParent;
    Ref<Node> refreshingIndicatorWhenHavingContentToShow;
    Ref<Node> refreshingIndicatorWhenNoContentToShow;
    Ref<Node> noContentToShowPresenter;
    Ref<TextAdapter> serverErrorPresenter;
    Ref<Node> retryButton;
    Ref<RefreshRequestDetectorScrollView> refresherRequestDetector;  // only in lists
    Content content;
    std::optional<ClanContentRefresher> refresher;
};

// Adds a copy of the row `molde` to `parent`.
template <class Row>
Row& AddRow(const Ref<Row>& molde, Node& parent) {
    Node& row = molde->GetNode().Copy(parent);
    row.SetActive(true);
    return *row.Get<Row>();
}

}  // namespace Clan
