#include "liveops/events/seasonpass/Popup_SeasonPassInfo.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

namespace SeasonPass {

const Named<Popup_SeasonPassInfo, GameState> named("Popup_SeasonPassInfo");

void Popup_SeasonPassInfo::Describe(Fields& field) {
    GameState::Describe(field);
    field.Call("OnLinkClick", &Popup_SeasonPassInfo::OnLinkClick);
}

}  // namespace SeasonPass
