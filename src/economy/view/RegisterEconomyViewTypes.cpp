/*
 * Adds the life popup to the type registry under its name and binds three reaction names to its
 * methods, so they can be found by text.
 */
#include "economy/view/RegisterEconomyViewTypes.h"

#include "economy/view/Popup_Life.h"
#include "kit/Type.h"
#include "runtime/templates/Reaction.h"

void RegisterEconomyViewTypes(Types& types) {
    types.Add<Popup_Life, GameState>("Popup_Life");
    Reactions::Add("OnBuyButtonClick", &Popup_Life::OnBuyButtonClick);
    Reactions::Add("GetLifeByWatchingVideoAd", &Popup_Life::GetLifeByWatchingVideoAd);
    Reactions::Add("GetLifeByShare", &Popup_Life::GetLifeByShare);
}
