/*
 * Places a figure in the chosen clothes and lets the player turn it. Preview swaps the figure but
 * carries over the animation time and the direction, so only the clothes seem to change. Update
 * turns it while an arrow is held or the swipe still moves, and a click on an arrow completes a
 * short press up to the next side. All turning ends in Turn, which needs a placed figure, so its
 * callers check for one first.
 */
#include "map/wardrobe/WardrobePreviewPresentation.h"

#include <cmath>
#include <utility>

#include "kit/ValueType.h"
#include "map/skins/CharacterSkinData.h"
#include "runtime/scene/Time.h"

const Named<WardrobePreviewPresentation, Base> named("Zoror3.Wardrobe.Presentation.WardrobePreviewPresentation");

namespace {

constexpr float PREVIEW_Y_POSITION = -30;
constexpr float PREVIEW_SCALE = 150;
constexpr float PREVIEW_ROTATION = 90 + 20;  // towards the player, a little to the left

}  // namespace

void WardrobePreviewPresentation::Preview(const CharacterSkinData& skin) {
    // Stops what is left of a swipe, which would otherwise go on turning the new figure.
    rotateScrollRect->SetVelocity({});
    // The time must be read before the old figure is destroyed.
    const float time = currentPreviewCharacter ? currentPreviewCharacter->GetCurrentAnimationTime() : 0;
    if (!currentPreviewCharacter) facing = PREVIEW_ROTATION;
    DestroyCurrentCharacter();
    const Ptr<const Template> figure = skin.Config().moldesAssetsConfig.characterMeshMoldeAsset.Load();
    const Ptr<CharacterAnimator> placed = figure ? figure->Place<CharacterAnimator>(*previewParent) : nullptr;
    if (!placed) return;
    currentPreviewCharacter = *placed;
    placed->FaceTheScreen();
    placed->SetPosition({0, PREVIEW_Y_POSITION, 0});
    placed->GetNode().SetScale(PREVIEW_SCALE);
    // Turns by nothing, just to apply the kept direction to the new figure.
    Turn(0);
    placed->PlayAnimationFromTime(CharacterAnim::Idle, 0, time);
}

void WardrobePreviewPresentation::DestroyCurrentCharacter() {
    if (currentPreviewCharacter) currentPreviewCharacter->GetNode().DestroyNow();
}

void WardrobePreviewPresentation::Start() {
    rightRotate->Clicked.Add({*this, [this] { ReachNextSide(-1); }});
    leftRotate->Clicked.Add({*this, [this] { ReachNextSide(1); }});
}

void WardrobePreviewPresentation::Update() {
    const bool isRight = rightRotate->IsPressed(), isLeft = leftRotate->IsPressed();
    if (!isRight && !isLeft) turnedByButton = 0;
    // Both arrows together hold the figure still, even against a swipe.
    if (!currentPreviewCharacter || (isRight && isLeft)) return;
    const float bySwipe = -rotateScrollRect->Velocity().x * scrollRotationSpeed;
    const float byButton = isRight ? -rotationSpeed : isLeft ? rotationSpeed : 0;
    turnedByButton += byButton * Time::Delta();
    Turn((byButton + bySwipe) * Time::Delta());
}

// Figures are drawn from four sides, so the player would not see the few degrees of a short press.
void WardrobePreviewPresentation::ReachNextSide(float direction) {
    const float turned = std::exchange(turnedByButton, 0.f);
    if (!currentPreviewCharacter) return;
    const float before = turned * direction > 0 ? facing - turned : facing;  // the other arrow may be pressed, too
    // A short press to the left from 110 to 114 has before = 110, which rounds to side 1; the goal
    // is side 2 at 180, so 66 degrees are missing. After a long press from 110 to 210, stored as
    // -150, the goal is -180 and already passed, so nothing is added.
    const float missing = (std::round(before / 90) + direction) * 90 - facing;
    if (missing * direction > 0) Turn(missing);
}

void WardrobePreviewPresentation::Turn(float degrees) {
    // Keeps the direction between -180 and 180: 170 + 20 becomes -170.
    facing = std::remainder(facing + degrees, 360.f);
    currentPreviewCharacter->SetRotation(int(std::lround(facing)));
}

void WardrobePreviewPresentation::Describe(Fields& field) {
    WardrobeElement::Describe(field);
    field("previewParent", previewParent);
    field("rightRotate", rightRotate);
    field("leftRotate", leftRotate);
    field("rotationSpeed", rotationSpeed);
    field("rotateScrollRect", rotateScrollRect);
    field("scrollRotationSpeed", scrollRotationSpeed);
}
