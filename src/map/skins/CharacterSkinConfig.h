#pragma once

#include <string>
#include <vector>

#include "foundation/platform/ResourceAssets.h"
#include "map/people/CharacterName.h"

// A character's art in other clothes. Where an asset is empty, the art stays as it was.
struct CharactersMoldesAssetsConfig {
    ResourceSceneNodeAsset characterRigboneMoldeAsset;  // the portrait
    ResourceSceneNodeAsset characterMeshMoldeAsset;     // the figure on the map

    void Describe(Fields& field);
};

// Clothes for one character. Some change what others wear, too.
struct CharacterSkinConfig {
    struct ConnectedCharacterMoldeAssetsConfig {
        CharacterName characterName = CharacterName::Brisquel;
        CharactersMoldesAssetsConfig moldesAssetsConfig;

        void Describe(Fields& field);
    };

    std::string uniqueId;  // must differ from all ids of avatars, as both are stored under the same keys
    std::string skinName;  // the term of its name
    CharacterName characterName = CharacterName::Brisquel;
    ResourceSpriteAsset skinIcon;
    ResourceSpriteAsset skinWithCharacterIcon;  // the character in these clothes
    CharactersMoldesAssetsConfig moldesAssetsConfig;
    std::vector<ConnectedCharacterMoldeAssetsConfig> connectedCharactersMoldesAssetsConfig;

    void Describe(Fields& field);
};

// All clothes of the game: assets/configurations/CharacterSkins.json. Each character has the first of his clothes from
// the start.
struct CharacterSkinsSettings {
    std::vector<CharacterSkinConfig> allCharacterSkinsConfigs;

    void Describe(Fields& field);
};
