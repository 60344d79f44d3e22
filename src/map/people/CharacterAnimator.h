#pragma once

#include <string>
#include <vector>

#include "foundation/base/Completion.h"
#include "foundation/platform/Base.h"
#include "map/people/CharacterAnim.h"
#include "runtime/motion/Rig.h"
#include "shell/framework/LocalText.h"

// Somebody who stands on the map: walks, does things and speaks. He is drawn from two sides, each of which is mirrored
// for the other half of the directions. Every completion call comes once, also when he is gone before.
class CharacterAnimator : public Base {
  public:
    void Setup(Vector3 startPosition, Vector3 startScale);  // when the map opens

    void BlendAnimation(CharacterAnim characterAnim, int animIndex, Delegate<> onFinish = {});
    void SetupMove(std::vector<Vector3> positions, Delegate<> onFinish);  // from one place to the next
    void Stop();  // where he is; whoever waits for his coming is told
    bool IsOnTheWayTo(Vector3 place) const { return !path.empty() && path.back() == place; }
    // From one size to the next, each in its own time.
    void SetupScale(std::vector<Vector3> scales, std::vector<float> durations, Delegate<> onFinish);
    void ShowBubbleDialogue(const std::string& text, float duration, Delegate<> onFinish);

    void SetPosition(Vector3 position) { GetNode().SetPosition(position); }
    Vector3 GetPosition() const { return GetNode().Position(); }
    void SetScale(Vector3 scale);
    Vector3 GetScale() const { return scaleFactor; }
    void SetRotation(int rotateValue);  // 0 looks to the upper right, 90 to the lower right

    void FaceTheScreen() { characterTransform->SetRotation({}); }  // in a popup, where no map's camera looks at him

    void PlayAnimationFromTime(CharacterAnim characterAnim, int animIndex, float time);  // 0 to 1
    float GetCurrentAnimationTime() const;

    void FadeIn();
    void FadeAway();                                // for good
    void LookLike(const CharacterAnimator& other);  // where he stands
    // Goes on with what the other one was doing: he has changed his clothes.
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

    Ref<Node> characterTransform;  // the figure itself, without his bubble
    Ref<Rig> front, back;          // of one who looks to the lower and to the upper right
    Ref<Node> bubbleDialogueCanvasSceneNode;
    Ref<Rig> bubble;
    Ref<LocalText> bubbleDialogueText;
    float speedScale = 1;
    float walkSpeed = 3;      // units a second
    float rotateSpeed = 600;  // degrees a second
    float blendFadeLength = 0.2f;

    std::vector<Vector3> path;  // what is left of it
    float stepTime = 0;         // until the next place
    float targetFacing = 0;
    float facing = 90;
    Completion onMoved;

    std::vector<Vector3> scalesLeft;
    std::vector<float> durationsLeft;
    float passedTimeSinceScaling = 0;
    Completion onScaled;

    Vector3 defaultScale{1, 1, 1};
    Vector3 scaleFactor{1, 1, 1};
    int bubbles = 0;
};
