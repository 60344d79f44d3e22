#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "foundation/platform/Base.h"
#include "map/people/CharacterAnimator.h"
#include "map/people/CharacterName.h"

// Stands for one character on a map. His figure is created when it is first needed.
class CharacterAnimatorWrapper : public Base {
  public:
    CharacterName GetCharacterName() const { return characterName; }

    void SetupAnimator();                           // places him where the story left him, if it did
    Ptr<CharacterAnimator> GetCharacterAnimator();  // null if he has no figure
    void PutCharacterAnimator(Vector3 position);    // without a visible jump: he fades out here and appears there
    void ForceUpdateCharacterAnimator();            // after a change of his clothes
    void RemoveCharacterAnimator();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void ConvertAndDeleteOldSingleMapData();
    Ptr<CharacterAnimator> InstantiateCharacterAnimator();

    CharacterName characterName = CharacterName::Brisquel;
    Ref<CharacterAnimator> characterAnimator;
};

// The characters of the open map, and where the stories left the characters of all maps.
class MapCharactersManager : public virtual Service {
  public:
    void RegisterAnimatorWrapper(CharacterAnimatorWrapper& wrapper) { characterAnimatorWrappers.push_back(wrapper); }
    void SetupCharactersAnimator();
    void ClearCurrentMapCharactersAnimatorWrappers() { characterAnimatorWrappers.clear(); }

    // These return null if the map has no place for him, and the last one if it has several.
    Ptr<CharacterAnimatorWrapper> GetCharacterWrapper(CharacterName characterName) const;
    Ptr<CharacterAnimator> GetCharacter(CharacterName characterName) const;

    void SetCharacterStartPositionAtMap(CharacterName characterName, Vector3 position, std::string_view mapId);
    void SetCharacterStartScaleAtMap(CharacterName characterName, Vector3 scale, std::string_view mapId);
    Vector3 GetCharacterStartPositionAtMap(CharacterName characterName, std::string_view mapId) const;
    Vector3 GetCharacterStartScaleAtMap(CharacterName characterName, std::string_view mapId) const;
    void DeleteStartPositionData(CharacterName characterName, std::string_view mapId);
    void DeleteStartScaleData(CharacterName characterName, std::string_view mapId);
    void ResetCharactersStartPositions();
    void ResetCharactersStartScales();

    static std::string CharacterStartPositionKey(CharacterName characterName, int vectorIndex, std::string_view mapId);
    static std::string CharacterStartScaleKey(CharacterName characterName, int vectorIndex, std::string_view mapId);

  private:
    std::vector<Ref<CharacterAnimatorWrapper>> characterAnimatorWrappers;
};
inline MapCharactersManager& People() { return ServiceLocator::Find<MapCharactersManager>(); }
