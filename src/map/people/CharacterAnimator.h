#pragma once

#include <string>
#include <vector>

#include "foundation/base/Completion.h"
#include "foundation/platform/Base.h"
#include "map/people/CharacterAnim.h"
#include "runtime/motion/Rig.h"
#include "shell/framework/LocalText.h"

// A character who stands on the map, walks, does things and speaks. He is drawn from two sides, and each is mirrored
// for the other directions. Every completion call comes once, even if he is removed before.
class CharacterAnimator : public Base {
  public:
    void Setup(Vector3 startPosition, Vector3 startScale);  // called when the map opens

    void BlendAnimation(CharacterAnim characterAnim, int animIndex, Delegate<> onFinish = {});
    void SetupMove(std::vector<Vector3> positions, Delegate<> onFinish);  // walks from one place to the next
    void Stop();                                                          // stops where he is and completes the move
    bool IsOnTheWayTo(Vector3 place) const { return !path.empty() && path.back() == place; }
    // Changes his size in steps, each with its own duration.
    void SetupScale(std::vector<Vector3> scales, std::vector<float> durations, Delegate<> onFinish);
    void ShowBubbleDialogue(const std::string& text, float duration, Delegate<> onFinish);

    void SetPosition(Vector3 position) { GetNode().SetPosition(position); }
    Vector3 GetPosition() const { return GetNode().Position(); }
    void SetScale(Vector3 scale);
    Vector3 GetScale() const { return scaleFactor; }
    void SetRotation(int rotateValue);  // 0 looks to the upper right, 90 to the lower right

    void FaceTheScreen() { characterTransform->SetRotation({}); }  // for popups, where no map's camera looks at him

    void PlayAnimationFromTime(CharacterAnim characterAnim, int animIndex, float time);  // 0 to 1
    float GetCurrentAnimationTime() const;

    void FadeIn();
    void FadeAway();                                // fades out and is removed
    void LookLike(const CharacterAnimator& other);  // takes the other one's place, size and direction
    // Goes on with what the old figure was doing. Used when he has changed his clothes.
    void TakeOver(CharacterAnimator& old);

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void Update() override;

  private:
    void Play(CharacterAnim characterAnim, int animIndex, float fade);
    void BeginStep();
    void Move();
    void Scale();
    void Turn(float towards, float by);
    void ShowFacing();

    Ref<Node> characterTransform;  // the figure itself, without the speech bubble
    Ref<Rig> front, back;          // seen when he looks to the lower and to the upper right
    Ref<Node> bubbleDialogueCanvasSceneNode;
    Ref<Rig> bubble;
    Ref<LocalText> bubbleDialogueText;
    float speedScale = 1;
    float walkSpeed = 3;      // units a second
    float rotateSpeed = 600;  // degrees a second
    float blendFadeLength = 0.2f;

    std::vector<Vector3> path;  // the places that are left
    float stepTime = 0;         // seconds until the next place
    float targetFacing = 0;
    float facing = 90;
    Completion onMoved;

    std::vector<Vector3> scalesLeft;
    std::vector<float> durationsLeft;
    float passedTimeSinceScaling = 0;
    Completion onScaled;

    Vector3 defaultScale{1, 1, 1};
    Vector3 scaleFactor{1, 1, 1};
    int bubbles = 0;  // counted, so that the end of an earlier one does not hide the present one
};
