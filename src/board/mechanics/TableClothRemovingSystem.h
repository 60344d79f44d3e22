#pragma once

#include <vector>

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/TableCloth.h"

class TableClothRemovingSystemPort : public virtual PresentationHandler {
  public:
    // Pulls the cloth off all its squares.
    virtual void Remove(TableClothMainTile& tableCloth, Delegate<> onCompleted) = 0;
};

// Removes each full table cloth as a whole, as soon as all its squares are free.
class TableClothRemovingSystem : public MechanicSystem {
  public:
    explicit TableClothRemovingSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return !tableCloths.empty(); }
    void StartRemoval(TableClothMainTile& tableCloth);
    void Remove(TableClothMainTile& tableCloth);

    Ptr<TableClothRemovingSystemPort> presentationHandler;
    std::vector<Ptr<TableClothMainTile>> tableCloths;  // those whose removal has not started
};
