/*
 * Names both popup types, the second based on the first.
 */
#include "clan/screens/ClanPopup.h"

namespace Clan {

const Named<ClanPopup, GameState> named("ClanPopup");
const Named<Popup_ClanWaiting, ClanPopup> namedWaiting("Popup_ClanWaiting");

}  // namespace Clan
