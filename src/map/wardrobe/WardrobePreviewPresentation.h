#pragma once

#include "map/people/CharacterAnimator.h"
#include "map/wardrobe/WardrobeElements.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/ScrollView.h"

class CharacterSkinData;

// Shows a character in the clothes that the player looks at. Two buttons or a finger turn the character.
class WardrobePreviewPresentation : public WardrobeElement {
  public:
    void Preview(const CharacterSkinData& skin);  // keeps the pose and the direction of the previous one
    void DestroyCurrentCharacter();

    void Describe(Fields& field) override;

  protected:
    void Start() override;
    void Update() override;

  private:
    void Turn(float degrees);
    void ReachNextSide(float direction);  // unless the press was long enough for it

    Ref<Node> previewParent;
    Ref<Button> rightRotate, leftRotate;
    float rotationSpeed = 220;  // degrees per second
    Ref<ScrollView> rotateScrollRect;
    float scrollRotationSpeed = 0.5f;  // degrees per unit
    Ref<CharacterAnimator> currentPreviewCharacter;
    float facing = 0;
    float turnedByButton = 0;  // degrees since it was pressed
};
