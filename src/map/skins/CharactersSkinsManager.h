#pragma once

#include "economy/RewardReceivers.h"
#include "map/skins/CharacterSkinHandlers.h"
#include "map/skins/CharacterSkinsAnalyticsController.h"
#include "ui/rewards/RewardPresentationFactory.h"

// The clothes of all characters: which are offered, which the player owns and which are worn. Every character has his
// first clothes from the start.
class CharactersSkinsManager : public CharacterSkinReceiver, public CharacterSkinIcons {
  public:
    CharactersSkinsManager();
    ~CharactersSkinsManager() override;

    void CollectCharacterSkin(std::string_view characterSkinId) override;  // as a reward: the character puts it on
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
