/*
 * Presents sand by its remaining levels. InternalSetup shows a heap for levels above one and picks
 * an animation for the tile buried below, if its class is listed. A hit that leaves sand pops the
 * heap; the hit that uses up the last level also plays the buried item's exit clip. The choice
 * made in setup is kept for that last hit.
 */
#include <algorithm>

#include "board/engine/QueryUtilities.h"
#include "board/model/kinds/Obstacles.h"
#include "board/view/PieceDetail.h"
#include "board/view/TilePresenter.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

// The last layer of sand lies flat; with more layers there is a heap on it. Some of the pieces buried below stick out.
class BaseSandTilePresenter : public TilePresenter {
  public:
    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    std::vector<PieceDetail> Details() const override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    struct StuckOutItemAnimationInfo {
        void Describe(Fields& field);

        // Compared with the type's short name, so it must match that exactly, without a namespace
        // path.
        std::string itemType;  // the tile's class
        std::string idleAnimation;
        std::string destroyAnimation;
    };
    void ShowStuckOutItem();

    Ref<Rig> overlaySkeletonGraphic;
    Ref<Rig> stuckOutItemSkeletonGraphic;
    std::vector<std::string> overlayIdleAnimations;  // from the second level on
    std::vector<std::string> overlayPopAnimations;   // by the level that is left after the hit
    std::vector<StuckOutItemAnimationInfo> stuckOutItemAnimationInfos;
    // Points into the vector above, so that vector must not grow or be replaced while this is in
    // use. Null when nothing sticks out.
    const StuckOutItemAnimationInfo* currentStuckOutItemAnimationInfo = nullptr;
};

const Named<BaseSandTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.BaseSandTilePresenter");

}  // namespace

void BaseSandTilePresenter::InternalSetup() {
    const int level = GetTile().CurrentLevel();
    overlaySkeletonGraphic->GetNode().SetActive(level > 1);
    // Level 2 uses entry 0 and level 3 uses entry 1. Level 1 has no heap and so no entry; a level
    // beyond the list makes at() throw.
    if (level > 1) overlaySkeletonGraphic->Play(overlayIdleAnimations.at(std::size_t(level - 2)));
    ShowStuckOutItem();
}

void BaseSandTilePresenter::ShowStuckOutItem() {
    // Cleared first, so that a repeated setup doesn't keep the item of an earlier tile when
    // nothing fitting lies below.
    currentStuckOutItemAnimationInfo = nullptr;
    if (const Ptr<Tile> buried = QueryUtilities::TileBelowOf(GetTile())) {
        const auto info = std::ranges::find(stuckOutItemAnimationInfos, TypeOf(*buried).ShortName(),
                                            &StuckOutItemAnimationInfo::itemType);
        if (info != stuckOutItemAnimationInfos.end()) currentStuckOutItemAnimationInfo = &*info;
    }
    // Hides the graphic when there is no match, which covers both an empty place below and a class
    // that isn't listed.
    stuckOutItemSkeletonGraphic->GetNode().SetActive(currentStuckOutItemAnimationInfo);
    if (currentStuckOutItemAnimationInfo)
        stuckOutItemSkeletonGraphic->Play(currentStuckOutItemAnimationInfo->idleAnimation);
}

std::vector<PieceDetail> BaseSandTilePresenter::Details() const {
    // The gem is drawn for the SandWithGem kind alone, and goes as soon as the tile counts as
    // destroyed.
    if (!As<SandWithGem>(GetTile()) || GetTile().IsDestroyed()) return {};
    return {{.drawing = "board/sand-gem"}};
}

// Expects the level to be lowered already. A hit from 3 to 2 plays pop entry 1, and from 2 to 1
// entry 0. The callback goes to exactly one animation: the heap's while sand is left, otherwise
// the base presenter's.
void BaseSandTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    const int level = GetTile().CurrentLevel();
    if (level > 0) {
        ShowHitEffects();
        return overlaySkeletonGraphic->Play(overlayPopAnimations.at(std::size_t(level - 1)), {},
                                            std::move(onCompleted));
    }
    // Runs beside the base animation and has no callback, so a longer exit clip won't hold up the
    // end of the hit.
    if (currentStuckOutItemAnimationInfo)
        stuckOutItemSkeletonGraphic->Play(currentStuckOutItemAnimationInfo->destroyAnimation);
    TilePresenter::PlayHitAnimation(std::move(onCompleted));
}

void BaseSandTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("overlaySkeletonGraphic", overlaySkeletonGraphic);
    field("stuckOutItemSkeletonGraphic", stuckOutItemSkeletonGraphic);
    field("overlayIdleAnimations", overlayIdleAnimations);
    field("overlayPopAnimations", overlayPopAnimations);
    field("stuckOutItemAnimationInfos", stuckOutItemAnimationInfos);
}

void BaseSandTilePresenter::StuckOutItemAnimationInfo::Describe(Fields& field) {
    field("itemType", itemType);
    field("idleAnimation", idleAnimation);
    field("destroyAnimation", destroyAnimation);
}
