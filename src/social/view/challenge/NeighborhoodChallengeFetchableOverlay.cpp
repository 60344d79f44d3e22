/*
 * Puts a decoration on a board row by its rank, and registers the two types here under the names
 * by which they are found.
 */
#include "social/view/challenge/NeighborhoodChallengeFetchableOverlay.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<NeighborhoodChallengeFetchableOverlayConfig, Base> namedConfig(
    "Zoror3.NeighborhoodChallengeFetchableOverlays.NeighborhoodChallengeFetchableOverlayConfig");
const Named<NeighborhoodChallengeBubbleButton, Base> namedButton("NeighborhoodChallengeBubbleButton");

void NeighborhoodChallengeFetchableOverlayConfig::Decorate(Node& row, int rank) const {
    // A negative rank becomes a huge number and fails the check below. With three overlays, ranks
    // 0 to 2 get one, while 3 and -1 get none.
    const auto place = static_cast<std::size_t>(rank);
    if (place < scoreBoxOverlays.size()) scoreBoxOverlays[place]->Copy(row).SetActive(true);
}

void NeighborhoodChallengeFetchableOverlayConfig::Describe(Fields& field) {
    Base::Describe(field);
    field("scoreBoxOverlays", scoreBoxOverlays);
}

void NeighborhoodChallengeBubbleButton::Describe(Fields& field) {
    Base::Describe(field);
    field("content", content);
    field.Call("Open", &NeighborhoodChallengeBubbleButton::Open);
}
