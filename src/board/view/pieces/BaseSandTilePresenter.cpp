#include "board/view/pieces/BaseSandTilePresenter.h"

#include <algorithm>

#include "board/engine/QueryUtilities.h"
#include "board/model/kinds/Obstacles.h"
#include "board/view/PieceDetail.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<BaseSandTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.BaseSandTilePresenter");

void BaseSandTilePresenter::InternalSetup() {
    const int level = GetTile().CurrentLevel();
    overlaySkeletonGraphic->GetNode().SetActive(level > 1);
    if (level > 1) overlaySkeletonGraphic->Play(overlayIdleAnimations.at(std::size_t(level - 2)));
    ShowStuckOutItem();
}

void BaseSandTilePresenter::ShowStuckOutItem() {
    currentStuckOutItemAnimationInfo = nullptr;
    if (const Ptr<Tile> buried = QueryUtilities::TileBelowOf(GetTile())) {
        const auto info = std::ranges::find(stuckOutItemAnimationInfos, TypeOf(*buried).ShortName(),
                                            &StuckOutItemAnimationInfo::itemType);
        if (info != stuckOutItemAnimationInfos.end()) currentStuckOutItemAnimationInfo = &*info;
    }
    stuckOutItemSkeletonGraphic->GetNode().SetActive(currentStuckOutItemAnimationInfo);
    if (currentStuckOutItemAnimationInfo)
        stuckOutItemSkeletonGraphic->Play(currentStuckOutItemAnimationInfo->idleAnimation);
}

std::vector<PieceDetail> BaseSandTilePresenter::Details() const {
    if (!As<SandWithGem>(GetTile()) || GetTile().IsDestroyed()) return {};
    return {{.drawing = "board/sand-gem"}};
}

void BaseSandTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    const int level = GetTile().CurrentLevel();
    if (level > 0) {
        ShowHitEffects();
        return overlaySkeletonGraphic->Play(overlayPopAnimations.at(std::size_t(level - 1)), {},
                                            std::move(onCompleted));
    }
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
