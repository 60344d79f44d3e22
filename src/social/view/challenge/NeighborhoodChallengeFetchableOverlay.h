#pragma once

#include <vector>

#include "foundation/platform/Base.h"

// A season's decoration, which is downloaded: something over the whole lobby, and something for single rows.
class NeighborhoodChallengeFetchableOverlayConfig : public Base {
  public:
    void Decorate(Node& row, int rank) const;
    void Describe(Fields& field) override;

  private:
    std::vector<Ref<Node>> scoreBoxOverlays;  // by rank, so that the first one is never used
};

// A button that opens a bubble; any touch closes it again.
class NeighborhoodChallengeBubbleButton : public Base {
  public:
    void Open() { content->SetActive(true); }
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override { content->SetActive(false); }

  private:
    Ref<Node> content;  // has a DeactiveOnTouch, which hides it
};
