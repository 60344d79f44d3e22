#include "liveops/events/league/LeagueLevelView.h"

#include <fmt/format.h>

#include "board/view/BoardPresenterNew.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "kit/ValueType.h"
#include "liveops/events/league/ObjectiveLeagueEventController.h"
#include "runtime/motion/Tween.h"

namespace ObjectiveLeague {

const Named<LeagueCollectEffect, Base> named("LeagueCollectEffect");

void LeagueCollectEffect::Setup(int count) {
    if (countText) countText->SetText(fmt::format("+{}", count));
    GetNode().SetScale(0.4f);
    ScaleTo(GetNode(), 1, 0.25f).SetEase(Ease::OutBack);
    MoveTo(GetNode(), {0, 70, 0}, lifeTime).SetRelative();
    ScaleTo(GetNode(), 0, 0.2f).SetDelay(lifeTime - 0.2f);
    GetNode().Destroy(lifeTime);
}

void LeagueCollectEffect::Describe(Fields& field) {
    Base::Describe(field);
    field("lifeTime", lifeTime);
    field("countText", countText, {.optional = true});
}

LeagueLevelView::LeagueLevelView(ObjectiveLeagueEventController& league)
    : league(league),
      credited(league.Data().Look().makeReward()),
      counted(league.Count().Counted.Connect(*this, &LeagueLevelView::OnCounted)) {}

// Shows nothing for a piece that can no longer be seen.
void LeagueLevelView::OnCounted(const Tile& tile, int points) {
    if (!league.IsCounting() || !tile.Parent()) return;
    const Ptr<TileStackPresenter> view = tile.Parent()->GetComponentFromEnd<TileStackPresenter>();
    if (!view || !view->Shows(*tile.Parent())) return;
    Node& board = view->GetNode().FindAbove<BoardPresenterNew>()->PostTileAttachmentContainer();
    const auto show = [place = view->GetNode().WorldPosition(), points](Node& effect) {
        effect.SetWorldPosition(place);
        effect.Find<LeagueCollectEffect>()->Setup(points);
    };
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(league.Look("CollectEffect"), board,
                                                                      {board, show});
}

void LeagueLevelView::OnWinSetUp(const PopupWinSetupEvent& setUp) {
    if (!league.Credited()) return;
    credited->count = *league.Credited();
    Popup_WinBase& popup = setUp.winPopup;
    const auto add = [this, &popup](Node& row) {
        BaseRewardPresentation& presentation = *row.Find<BaseRewardPresentation>();
        presentation.Setup(*credited);
        popup.AddRewardPresentationAtBottom(presentation, 0);
    };
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(league.Look("WinReward"), popup.GetNode(),
                                                                      {popup, add});
}

}  // namespace ObjectiveLeague
