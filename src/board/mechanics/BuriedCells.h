#pragma once

#include <vector>

#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Buried.h"

// Discovers things that are buried in the ground as soon as none of their squares is covered any more. They leave the
// floor, and the beads on them are hit. MainCell is the kind of cell that the system looks for.
template <class MainCell>
class BuriedCellDiscoverySystem : public MechanicSystem {
  public:
    void Update(float dt) override {
        for (std::size_t i = buried.size(); i-- > 0;) {
            if (!CanBeDiscovered(*buried[i])) continue;
            Discover(*buried[i]);
            buried.erase(buried.begin() + i);
        }
        SetBusy(!buried.empty());
    }

  protected:
    explicit BuriedCellDiscoverySystem(GameplayController& gameplayController)
        : MechanicSystem(gameplayController), artifactHitData(GetFrameData<ArtifactHitData>()) {
        SleepUnlessWritten(destroyedObjectsData);
        for (CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray) TryAddFrom(cellStack);
    }

    bool HasWork() const override { return !buried.empty(); }
    void TryAddFrom(CellStack& cellStack) {
        const Ptr<MainCell> found = QueryUtilities::FindCell<MainCell>(cellStack);
        if (!found) return;
        buried.push_back(found);
        SetBusy(true);
    }

  private:
    static bool IsOnTop(const Cell& cell) { return &cell.Parent()->Top() == &cell; }
    static bool CanBeDiscovered(const MainCell& cell) {
        if (!IsOnTop(cell)) return false;
        for (const SlaveCell& slave : cell.Slaves())
            if (!IsOnTop(slave)) return false;
        return true;
    }

    void Discover(MainCell& cell) {
        Uncover(cell);
        for (SlaveCell& slave : cell.Slaves()) Uncover(slave);
    }
    void Uncover(Cell& cell) {
        CellStack& cellStack = *cell.Parent();
        if (cellStack.Stack().size() > 1) cellStack.Pop();  // a square never loses its last layer
        destructionData.cellsToDestroy.push_back(cell);
        artifactHitData.cellStackToHitIfColored.push_back(cellStack);
    }

    ArtifactHitData& artifactHitData;
    std::vector<Ptr<MainCell>> buried;
};
