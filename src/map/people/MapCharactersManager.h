#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "foundation/platform/Base.h"
#include "map/people/CharacterAnimator.h"
#include "map/people/CharacterName.h"

// The place of one of the people on a map. His figure is made when it is first needed.
class CharacterAnimatorWrapper : public Base {
  public:
    CharacterName GetCharacterName() const { return characterName; }

    void SetupAnimator();                           // puts him where the story has left him; nowhere, if it has not
    Ptr<CharacterAnimator> GetCharacterAnimator();  // none when he has no picture
    void PutCharacterAnimator(Vector3 position);    // without a leap: he fades here and appears there
    void ForceUpdateCharacterAnimator();            // his clothes are others now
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

// The people of the open map, and where the stories have left those of all maps.
class MapCharactersManager : public virtual Service {
  public:
    void RegisterAnimatorWrapper(CharacterAnimatorWrapper& wrapper) { characterAnimatorWrappers.push_back(wrapper); }
    void SetupCharactersAnimator();
    void ClearCurrentMapCharactersAnimatorWrappers() { characterAnimatorWrappers.clear(); }

    // None when the map has no place for him.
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
