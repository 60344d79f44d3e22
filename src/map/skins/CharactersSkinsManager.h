#pragma once

#include "economy/RewardReceivers.h"
#include "map/skins/CharacterSkinHandlers.h"
#include "map/skins/CharacterSkinsAnalyticsController.h"
#include "ui/rewards/RewardPresentationFactory.h"

// All clothes of the people: which can be had, which are the player's and which are worn. Everybody has his first ones
// from the start.
class CharactersSkinsManager : public CharacterSkinReceiver, public CharacterSkinIcons {
  public:
    CharactersSkinsManager();
    ~CharactersSkinsManager() override;

    void CollectCharacterSkin(std::string_view characterSkinId) override;  // a reward: he puts it on
    std::string IconOf(std::string_view characterSkinId) const override;

    AvailableCharacterSkinsHandler available{allCharacterSkins};
    CollectedCharacterSkinsHandler collected{allCharacterSkins};
    CharacterSkinApplier applier{allCharacterSkins};

  private:
    const std::vector<std::unique_ptr<CharacterSkinData>> owned;
    const CharacterSkins allCharacterSkins;
    CharacterSkinsAnalyticsController analytics{allCharacterSkins};
};
inline CharactersSkinsManager& Skins() { return ServiceLocator::Find<CharactersSkinsManager>(); }
