#pragma once

#include "kit/Delegate.h"
#include "map/wardrobe/WardrobeServerConfigData.h"

class CharacterSkinData;

// Offers, puts on and sells the clothes of the wardrobe, without any screen.
namespace WardrobeSkinsHandler {

// Makes the configured clothes available to the player.
void AddSkinsToSkinManager(const WardrobeServerConfigData::WardrobeConfig& config);

void HandleSkinSelected(const std::string& skinId);  // puts them on, if the player owns them

// `onPurchaseSuccess` is called once the player owns the clothes and the character wears them. A player with too few
// coins is led to the shop, which calls `onShopped` after each purchase there.
void HandleSkinPurchaseSelected(const CharacterSkinData& skin, Delegate<> onPurchaseSuccess, Delegate<> onShopped);

}  // namespace WardrobeSkinsHandler
