/*
 * Hands the contents of a turn out to the row of boxes. ShowBoxes starts the turn, Pick fixes the
 * chosen box and reports it, and then one of the two opening methods runs. They use selectedBox
 * unchecked, so a box must have been picked first.
 */
#include "liveops/events/joker/JokerBoxesPresentation.h"

#include <algorithm>

#include "kit/Random.h"
#include "kit/ValueType.h"

namespace Joker {

const Named<JokerBoxesPresentation, Base> named("JokerBoxesPresentation");

void JokerBoxesPresentation::Setup(Delegate<> newOnPicked) {
    onPicked = std::move(newOnPicked);
    for (const auto& box : jokerBoxHolders) box->Setup({*this, &JokerBoxesPresentation::Pick});
}

void JokerBoxesPresentation::ShowBoxes(int stageIndex) {
    selectedBox = {};
    showedBoxes.clear();
    for (const auto& box : jokerBoxHolders)
        if (box->ShowBox(stageIndex)) showedBoxes.push_back(box);
}

// Only the first tap counts, even if several fingers tap at once.
void JokerBoxesPresentation::Pick(JokerBoxHolder& box) {
    if (selectedBox) return;
    selectedBox = box;
    std::erase_if(showedBoxes, [&](const auto& other) { return other.Get() == &box; });
    onPicked();
}

void JokerBoxesPresentation::OpenBoxesOnWin(const OpenedBoxes& opened) {
    selectedBox->OpenBoxWithReward(*opened.found);
    std::vector<Ref<JokerBoxHolder>> left = showedBoxes;
    for (const auto& other : opened.others) {
        const auto box = left.begin() + std::ptrdiff_t(Random::Shared().Index(left.size()));
        (*box)->OpenBoxWithReward(*other);
        left.erase(box);
    }
    // With 4 boxes and an offer of 3, a win leaves 3 boxes for 2 rewards, so one shows the joker.
    // With 3 boxes, because one sits out, nothing is left over.
    if (!left.empty()) left.front()->OpenBoxWithJoker();
}

// Takes its argument by value, because a coroutine's reference parameters may dangle once it has
// been suspended.
Routine JokerBoxesPresentation::OpenBoxesOnLose(OpenedBoxes opened) {
    selectedBox->OpenBoxWithJoker();
    for (std::size_t i = 0; i < std::min(showedBoxes.size(), opened.others.size()); ++i)
        showedBoxes[i]->OpenBoxWithReward(*opened.others[i]);
    co_await Seconds(1.6f);
    // The picked box is not in this list, so it alone stays open for ShowOff.
    for (const auto& box : showedBoxes) box->CloseBox();
    co_await Seconds(0.75f);
    selectedBox->ShowOff();
}

void JokerBoxesPresentation::CloseBoxes() {
    for (const auto& box : jokerBoxHolders) box->CloseBox();
}

void JokerBoxesPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("jokerBoxHolders", jokerBoxHolders);
}

}  // namespace Joker
