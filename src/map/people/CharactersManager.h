#pragma once

#include <map>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "foundation/platform/ResourceAssets.h"
#include "map/people/CharacterName.h"

// Which templates the people of the stories have: assets/configurations/CharactersManager.json.
struct CharactersManagerSettings {
    struct Art {
        CharacterName characterName = CharacterName::Brisquel;
        ResourceSceneNodeAsset portrait;
        ResourceSceneNodeAsset figure;  // on the map, with a CharacterAnimator
        void Describe(Fields& field);
    };
    std::vector<Art> characters;

    void Describe(Fields& field);
};

// Provides the characters' art for dialogues, maps and booklets. New clothes replace it for the rest of the run.
class CharactersManager : public virtual Service {
  public:
    CharactersManager();

    // These log an error and return null for a character without such a template.
    Ptr<const Template> LoadCharacterRigbone(CharacterName characterName) const;
    Ptr<const Template> LoadCharacterAnimator(CharacterName characterName) const;
    void OverrideCharacterRigboneAsset(CharacterName characterName, const ResourceSceneNodeAsset& portrait);
    void OverrideCharacterMeshAsset(CharacterName characterName, const ResourceSceneNodeAsset& figure);

  private:
    using Resources = std::map<CharacterName, ResourceSceneNodeAsset>;
    static Ptr<const Template> Find(const Resources& resources, CharacterName characterName);

    Resources characterRigboneResources;
    Resources characterMeshResources;
};
