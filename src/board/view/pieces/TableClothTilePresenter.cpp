/*
 * Shows what each goal of a table cloth still needs. Setup picks the basket for one goal or two,
 * shows the picture of each goal, and listens to the goal's fill so that its counter follows. The
 * basket's lists, the targets and the connections share one index: 0 for the first goal, 1 for the
 * second.
 */
#include "board/view/pieces/TableClothTilePresenter.h"

#include "board/model/kinds/TableCloth.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<BasketInfo, Base> namedBasketInfo("Zoror3.Presentation.Gameplay.Tiles.BasketInfo");
const Named<TableClothTilePresenter, TilePresenter> namedTableClothTilePresenter(
    "Zoror3.Presentation.Gameplay.Tiles.TableClothTilePresenter");

void BasketInfo::Describe(Fields& field) {
    Base::Describe(field);
    field("goalObjects", goalObjects);
    field("counterTexts", counterTexts);
    field("completedVisuals", completedVisuals);
}

void TableClothTilePresenter::InternalSetup() {
    constexpr Vector2 lace{4, 4};
    GetNode().SetSize(GetNode().Size() + lace);
    TableClothMainTile& cloth = *As<TableClothMainTile>(GetTile());
    const bool hasTwoGoals = cloth.secondTarget.isActive;
    currentBasket = hasTwoGoals ? doubleBasket : singleBasket;
    singleBasket->GetNode().SetActive(!hasTwoGoals);
    doubleBasket->GetNode().SetActive(hasTwoGoals);

    TableClothTargetHandler* const targets[] = {&cloth.firstTarget, &cloth.secondTarget};
    // The basket's list sets the number of rounds. It must not hold more than two goal objects, as
    // targets and fillChanges have two places.
    for (std::size_t i = 0; i < currentBasket->goalObjects.size(); ++i) {
        TableClothTargetHandler& target = *targets[i];
        ActivateGoal(i, target);
        UpdateCounter(i, target);
        fillChanges[i] = target.onFillChanged.Connect(*this, [this, i, &target](int) { UpdateCounter(i, target); });
    }
}

void TableClothTilePresenter::ActivateGoal(std::size_t index, const TableClothTargetHandler& target) {
    GoalTypeMoldeDatabase& goalObject = *currentBasket->goalObjects[index];
    // All pictures go dark first, so that none stays on beside the one for this goal type.
    for (Node& other : goalObject.GetNode().Children()) other.SetActive(false);
    goalObject.ActivateObjectFor(target.goalType);
}

void TableClothTilePresenter::UpdateCounter(std::size_t index, const TableClothTargetHandler& target) {
    Play(bounceAnimationClip);
    // A target of 10 with a fill of 7 shows 3. At exactly 0 the number gives way to the completed
    // visual.
    const int remaining = target.targetNumber - target.CurrentFill();
    TextAdapter& counter = *currentBasket->counterTexts.at(index);
    counter.SetText(std::to_string(remaining));
    counter.GetNode().SetActive(remaining != 0);
    currentBasket->completedVisuals.at(index)->SetActive(remaining == 0);
}

const Node& TableClothTilePresenter::GoalTransform(const TableClothTargetHandler& target) const {
    // Goals are told apart by address, so a copy of the first target would be taken for the
    // second.
    const bool isFirst = &target == &As<TableClothMainTile>(GetTile())->firstTarget;
    return currentBasket->goalObjects.at(isFirst ? 0 : 1)->GetNode();
}

void TableClothTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("singleBasket", singleBasket);
    field("doubleBasket", doubleBasket);
    field("bounceAnimationClip", bounceAnimationClip);
    field("removalAnimationClip", removalAnimationClip);
}
