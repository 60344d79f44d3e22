/*
 * Looks for squares that pass a test by starting at a random one and walking through the board's
 * linear order, wrapping at the end. Picking several repeats that search and rejects squares
 * already taken.
 */
#include "board/engine/RandomCellStackChooser.h"

#include <algorithm>

#include "board/engine/GameplayController.h"

RandomCellStackChooser::RandomCellStackChooser(GameplayController& gameplayController)
    : RandomCellStackChooser(gameplayController.GetGameBoard().GetCellStackBoard(), gameplayController.GetRandom()) {}

RandomCellStackChooser::RandomCellStackChooser(const CellStackBoard& cellStackBoard, Random& random)
    : cellStackBoard(cellStackBoard), random(random) {}

Ptr<CellStack> RandomCellStackChooser::ChooseOne(const Validator& validator) {
    const int size = cellStackBoard.Width() * cellStackBoard.Height();
    // Adding size - 1 modulo size steps back by one without going negative: with 9 squares, index
    // 0 leads to 8.
    const int step = isLeftMove ? size - 1 : 1;
    isLeftMove = !isLeftMove;

    int index = random.Range(0, size);
    // Visits each square at most once, so a test that nothing passes ends in null.
    for (int tested = 0; tested < size; ++tested, index = (index + step) % size) {
        const Ptr<CellStack> cellStack = cellStackBoard[cellStackBoard.LinearIndexToPosition(index)];
        if (validator(*cellStack)) return cellStack;
    }
    return nullptr;
}

std::vector<Ptr<CellStack>> RandomCellStackChooser::Choose(int count, const Validator& validator) {
    std::vector<Ptr<CellStack>> chosen;
    for (int i = 0; i < count; ++i) {
        const Ptr<CellStack> next = ChooseOne([&chosen, &validator](CellStack& cellStack) {
            // Squares already chosen are rejected before the caller's test runs on them.
            return std::find(chosen.begin(), chosen.end(), Ptr(cellStack)) == chosen.end() && validator(cellStack);
        });
        if (next) chosen.push_back(next);
    }
    return chosen;
}
