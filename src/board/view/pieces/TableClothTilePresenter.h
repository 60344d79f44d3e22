#pragma once

#include "board/view/TilePresenter.h"
#include "ui/level/GoalTypeMoldeDatabase.h"

class TableClothTargetHandler;

// What lies on a cloth that has one goal, or two. The first entry of each list belongs to the first goal.
class BasketInfo : public Base {
  public:
    void Describe(Fields& field) override;

    std::vector<Ref<GoalTypeMoldeDatabase>> goalObjects;
    std::vector<Ref<TextAdapter>> counterTexts;
    std::vector<Ref<Node>> completedVisuals;
};

// Shows how much its baskets still need.
class TableClothTilePresenter : public TilePresenter {
  public:
    // Where the pieces that count for this goal fly to.
    const Node& GoalTransform(const TableClothTargetHandler& target) const;
    void PlayRemovelEffect(Delegate<> onCompleted) { Play(removalAnimationClip, std::move(onCompleted)); }

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;

  private:
    void ActivateGoal(std::size_t index, const TableClothTargetHandler& target);
    void UpdateCounter(std::size_t index, const TableClothTargetHandler& target);

    Ref<BasketInfo> singleBasket;
    Ref<BasketInfo> doubleBasket;
    Ref<BasketInfo> currentBasket;
    std::string bounceAnimationClip;
    std::string removalAnimationClip;
    std::array<Connection, 2> fillChanges;
};
