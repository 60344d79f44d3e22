#pragma once

#include "kit/Delegate.h"
#include "map/wardrobe/WardrobeServerConfigData.h"

class CharacterSkinData;

// What becomes of clothes in the wardrobe. Without a screen.
namespace WardrobeSkinsHandler {

// From now on the player can see and have them.
void AddSkinsToSkinManager(const WardrobeServerConfigData::WardrobeConfig& config);

void HandleSkinSelected(const std::string& skinId);  // worn at once, if they are the player's

// `onPurchaseSuccess` comes once they are the player's, and worn. Who has too few coins is led to the shop, which
// calls `onShopped` after each purchase there.
void HandleSkinPurchaseSelected(const CharacterSkinData& skin, Delegate<> onPurchaseSuccess, Delegate<> onShopped);

}  // namespace WardrobeSkinsHandler
