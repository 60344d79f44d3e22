#pragma once

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Buried.h"
#include "board/model/kinds/GrassSack.h"

class ArtifactDiscoverySystem;
class CellFactory;
class CreationController;

class GrassSackOpeningPort : public virtual PresentationHandler {
  public:
    // Each function calls onCompleted once. Only then is there grass on the square, or an artifact that can be found.
    virtual void ProcessGrassCreatingIn(CellStack& cellStack, int distanceFromOrigin,
                                        Delegate<CellStack&> onCompleted) = 0;
    virtual void ProcessArtifactOpening(ArtifactMainCell& artifact, Delegate<ArtifactMainCell&> onCompleted) = 0;
};

// When a grass sack opens, it hides its artifacts in the ground around it and spreads grass over them: two levels where
// it stood and on the squares next to that, and one level a square further out.
class GrassSackOpeningSystem : public MechanicSystem {
  public:
    explicit GrassSackOpeningSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return IsOnBoard<GrassSackMainTile>(); }

    void CreateArtifact(const GrassSackArtifactData& data);
    bool FitsOnBoard(const GrassSackArtifactData& data) const;

    void CreateGrassAround(IntVector2 sackOrigin);
    void CreateGrassAt(IntVector2 position, IntVector2 sackOrigin, int level);
    void ApplyGrass(CellStack& cellStack, int level);

    CellFactory& cellFactory;
    CreationController& creationController;
    Ptr<ArtifactDiscoverySystem> artifactDiscoverySystem;
    Ptr<GrassSackOpeningPort> grassSackOpeningPort;
};
