#pragma once

#include <string>
#include <vector>

#include "foundation/platform/ResourceAssets.h"
#include "map/people/CharacterName.h"

// Somebody's art in other clothes. What is empty stays as it was.
struct CharactersMoldesAssetsConfig {
    ResourceSceneNodeAsset characterRigboneMoldeAsset;  // the portrait
    ResourceSceneNodeAsset characterMeshMoldeAsset;     // the figure on the map

    void Describe(Fields& field);
};

// Clothes for one of the people. Some dress others, too.
struct CharacterSkinConfig {
    struct ConnectedCharacterMoldeAssetsConfig {
        CharacterName characterName = CharacterName::Brisquel;
        CharactersMoldesAssetsConfig moldesAssetsConfig;

        void Describe(Fields& field);
    };

    std::string uniqueId;  // never that of an avatar: both are stored under the same keys
    std::string skinName;  // the term of its name
    CharacterName characterName = CharacterName::Brisquel;
    ResourceSpriteAsset skinIcon;
    ResourceSpriteAsset skinWithCharacterIcon;  // worn
    CharactersMoldesAssetsConfig moldesAssetsConfig;
    std::vector<ConnectedCharacterMoldeAssetsConfig> connectedCharactersMoldesAssetsConfig;

    void Describe(Fields& field);
};

// All clothes of the game: assets/configurations/CharacterSkins.json. The first ones of everybody are those that he has
// from the start.
struct CharacterSkinsSettings {
    std::vector<CharacterSkinConfig> allCharacterSkinsConfigs;

    void Describe(Fields& field);
};
