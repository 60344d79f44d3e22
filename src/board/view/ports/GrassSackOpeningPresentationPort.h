/*
 * Declares the port that times the spread of grass and the opening of an artifact, both from the
 * one propagation rate listed in Describe.
 */
#pragma once

#include "board/mechanics/GrassSackOpeningSystem.h"
#include "foundation/platform/Base.h"

class GrassSackOpeningPresentationPort : public Base, public GrassSackOpeningPort {
  public:
    void ProcessGrassCreatingIn(CellStack& cellStack, int distanceFromOrigin,
                                Delegate<CellStack&> onCompleted) override;
    void ProcessArtifactOpening(ArtifactMainCell& artifact, Delegate<ArtifactMainCell&> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    float propagationRate = 0;  // seconds for each square further out
};
