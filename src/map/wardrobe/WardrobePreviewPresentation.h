#pragma once

#include "map/people/CharacterAnimator.h"
#include "map/wardrobe/WardrobeElements.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/ScrollView.h"

class CharacterSkinData;

// Somebody in clothes that the player looks at, turned by two buttons or a finger.
class WardrobePreviewPresentation : public WardrobeElement {
  public:
    void Preview(const CharacterSkinData& skin);  // in the pose, and from the side, of the one before
    void DestroyCurrentCharacter();

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    void Turn(float degrees);

    Ref<Node> previewParent;
    Ref<Button> rightRotate, leftRotate;
    float rotationSpeed = 220;  // degrees a second
    Ref<ScrollView> rotateScrollRect;
    float scrollRotationSpeed = 0.5f;  // degrees a unit
    Ref<CharacterAnimator> currentPreviewCharacter;
    float facing = 0;
};
