/*
 * Picks the sprite for a colour number: 0 gives "events/color-order-pin-blue", while -1 or 7 lies
 * outside the table and hides the node.
 */
#include "liveops/events/colororder/ColorView.h"

#include <array>

namespace ColorOrder {

void ShowColor(Image& pin, int color) {
    constexpr std::array Colors{"blue", "green", "orange", "pink", "purple", "red", "yellow"};
    const bool isKnown = color >= 0 && color < static_cast<int>(Colors.size());
    pin.GetNode().SetActive(isKnown);
    if (isKnown) pin.SetSprite(std::string("events/color-order-pin-") + Colors[color]);
}

}  // namespace ColorOrder
