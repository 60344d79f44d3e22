#pragma once

#include <vector>

#include "board/model/CompositeTile.h"
#include "board/model/kinds/GrassSackArtifactData.h"

// The third hit opens it. Then it lays artifacts into the ground and spreads grass around it.
class GrassSackMainTile : public CompositeTile {
  public:
    using ArtifactData = GrassSackArtifactData;

    GrassSackMainTile() : CompositeTile(3, Size(2, 2)) {}

    const std::vector<ArtifactData>& ArtifactsData() const { return artifactsData; }
    void AddArtifactData(const ArtifactData& data) { artifactsData.push_back(data); }

  private:
    std::vector<ArtifactData> artifactsData;
};
