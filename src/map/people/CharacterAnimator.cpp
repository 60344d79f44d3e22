/*
 * Moves, turns, scales and animates a character on the map and lets him speak. Callers start a
 * walk or a change of size, and Update then works through path and scalesLeft frame by frame until
 * each is empty and its completion is called; the two can run side by side. While he walks, facing
 * turns towards targetFacing, and ShowFacing picks one of two rigs and mirrors it. Clips go to
 * both rigs, so he can turn in the middle of one. TakeOver hands a running walk and scaling to a
 * new figure.
 */
#include "map/people/CharacterAnimator.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <numbers>

#include "kit/ValueType.h"
#include "map/MapLogTag.h"
#include "runtime/interface/Canvas.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Time.h"

const Named<CharacterAnimator, Base> named("CharacterAnimator");

namespace {

constexpr float FadeDuration = 0.3f;

std::string ClipOf(CharacterAnim anim, int index) { return fmt::format("{}{}", NameOf(anim), index); }

// A clip that leads from one state to another plays once and stays at its end.
bool IsLoop(CharacterAnim anim) {
    using enum CharacterAnim;
    // A clip that is not listed here repeats until another is played, so a new transition has to
    // be added.
    constexpr auto once = std::to_array({SitDown, StandUp, Vanish, Mop_Start, Mop_End, Appear, Car_GetIn, Car_GetOff,
                                         Disappear, Reveal, Ground_StandingUp, Ground_SittingDown, Mummy_Appear});
    return std::ranges::find(once, anim) == once.end();
}

// Degrees from the upper right, clockwise as one sees the map.
float Heading(Vector3 by) { return std::atan2(by.x, by.z) * 180 / std::numbers::pi_v<float>; }

std::string WithLineBreaks(std::string text) {
    for (std::size_t at = 0; (at = text.find("\\n", at)) != std::string::npos;) text.replace(at, 2, "\n");
    return text;
}

}  // namespace

void CharacterAnimator::OnCreated() {
    // Taken before any scaling, because SetScale multiplies its factor by this size: a default of
    // 2 with a factor of 1.5 gives 3.
    defaultScale = GetNode().Scale();
    ShowFacing();
}

void CharacterAnimator::Setup(Vector3 startPosition, Vector3 startScale) {
    // No fade: until its first clip, the figure shows everything that it can ever hold.
    Play(CharacterAnim::Idle, 0, 0);
    GetNode().SetWorldPosition(startPosition);
    SetScale(startScale);
    // This changes the speed for good, so a second Setup would apply the factor twice.
    walkSpeed *= speedScale;
}

void CharacterAnimator::Play(CharacterAnim characterAnim, int animIndex, float fade) {
    const std::string clip = ClipOf(characterAnim, animIndex);
    // A rig that lacks the clip keeps playing what it had.
    for (const Ref<Rig>& side : {front, back})
        if (side->HasClip(clip)) side->Play(clip, {.loop = IsLoop(characterAnim), .fade = fade});
}

void CharacterAnimator::BlendAnimation(CharacterAnim characterAnim, int animIndex, Delegate<> onFinish) {
    const bool isSudden = characterAnim == CharacterAnim::Reveal || characterAnim == CharacterAnim::Fishing;
    Play(characterAnim, animIndex, isSudden ? 0 : blendFadeLength);
    if (!onFinish) return;
    const float length = front->LengthOf(ClipOf(characterAnim, animIndex));
    const Completion finished(std::move(onFinish));
    // The front rig's clip sets the time for both sides. A walk is reported after half its clip,
    // but it loops, so the legs go on moving.
    DelayCall(Seconds(characterAnim == CharacterAnim::Walk ? length / 2 : length), [finished] { finished(); });
}

void CharacterAnimator::SetupMove(std::vector<Vector3> positions, Delegate<> onFinish) {
    path = std::move(positions);
    onMoved = Completion(std::move(onFinish));
    if (path.empty()) return onMoved();
    Play(CharacterAnim::Walk, 0, blendFadeLength);
    BeginStep();
}

void CharacterAnimator::Stop() {
    if (path.empty()) return;
    path.clear();
    Play(CharacterAnim::Idle, 0, blendFadeLength);
    // The path is cleared and the completion taken out of its member before the call, so a
    // callback can start a new move without having it wiped afterwards.
    std::exchange(onMoved, {})();
}

void CharacterAnimator::BeginStep() {
    const Vector3 way = path.front() - GetNode().WorldPosition();
    stepTime = way.Length() / walkSpeed;
    // Height does not count: a way along +z gives 0, along +x 90. A step that goes straight up, or
    // nowhere, keeps the old direction.
    if (way.x || way.z) targetFacing = Heading(way);
}

void CharacterAnimator::Update() {
    if (!path.empty()) Move();
    if (!scalesLeft.empty()) Scale();
}

// A step ends by time: 6 units at speed 3 take 2 seconds. He is then set exactly onto the place,
// so rounding does not add up. If he gets there slightly early, he waits and goes on turning until
// stepTime runs out. The test for isThere also keeps a zero length out of the division.
void CharacterAnimator::Move() {
    stepTime -= Time::Delta();
    const Vector3 way = path.front() - GetNode().WorldPosition();
    const float step = walkSpeed * Time::Delta();
    const bool isThere = stepTime <= 0 || way.Length() <= step;
    GetNode().SetWorldPosition(isThere ? path.front() : GetNode().WorldPosition() + way * (step / way.Length()));
    Turn(targetFacing, rotateSpeed * Time::Delta());
    if (stepTime > 0) return;
    path.erase(path.begin());
    if (!path.empty()) return BeginStep();
    Play(CharacterAnim::Idle, 0, blendFadeLength);
    std::exchange(onMoved, {})();
}

void CharacterAnimator::Turn(float towards, float by) {
    // The remainder lies between -180 and 180, which is the shorter way round: from 350 to 10 it
    // is 20, not -340. This may take facing past 360, which ShowFacing allows for.
    const float left = std::remainder(towards - facing, 360.f);
    facing += std::clamp(left, -by, by);
    ShowFacing();
}

void CharacterAnimator::SetRotation(int rotateValue) {
    facing = targetFacing = float(rotateValue);
    ShowFacing();
}

void CharacterAnimator::ShowFacing() {
    // Clockwise from the upper right, which is 0.
    const int side = int(std::lround(std::remainder(facing, 360.f) / 90) + 4) % 4;
    const bool looksAway = side == 0 || side == 3;
    front->GetNode().SetActive(!looksAway);
    back->GetNode().SetActive(looksAway);
    const Vector3 scale = characterTransform->Scale();
    characterTransform->SetScale({side >= 2 ? -std::abs(scale.x) : std::abs(scale.x), scale.y, scale.z});
}

void CharacterAnimator::SetupScale(std::vector<Vector3> scales, std::vector<float> durations, Delegate<> onFinish) {
    scalesLeft = std::move(scales);
    durationsLeft = std::move(durations);
    // Each scale needs a duration: missing ones become 0, which Scale finishes in one frame, and
    // surplus ones are dropped.
    durationsLeft.resize(scalesLeft.size());
    passedTimeSinceScaling = 0;
    onScaled = Completion(std::move(onFinish));
    if (scalesLeft.empty()) onScaled();
}

void CharacterAnimator::Scale() {
    passedTimeSinceScaling += Time::Delta();
    const float duration = durationsLeft.front();
    const float part = duration > 0 ? std::min(passedTimeSinceScaling / duration, 1.f) : 1;
    SetScale(Lerp(scaleFactor, scalesLeft.front(), part));
    if (part < 1) return;
    scalesLeft.erase(scalesLeft.begin());
    durationsLeft.erase(durationsLeft.begin());
    passedTimeSinceScaling = 0;
    if (scalesLeft.empty()) std::exchange(onScaled, {})();
}

void CharacterAnimator::SetScale(Vector3 scale) {
    scaleFactor = scale;
    GetNode().SetScale(scaleFactor * defaultScale);
}

void CharacterAnimator::ShowBubbleDialogue(const std::string& text, float duration, Delegate<> onFinish) {
    if (text.empty())
        DebugPro::LogError<MapLogTag>("Trying to show a dialogue box with an empty string | CharacterName: " +
                                      GetNode().Name());
    bubbleDialogueCanvasSceneNode->SetActive(true);
    bubble->Play("Appear");
    bubbleDialogueText->SetText(WithLineBreaks(text));
    const Completion finished(std::move(onFinish));
    // If a second bubble opens while the first still waits, the first one's call finds bubbles
    // higher and leaves it open, but still reports its own end.
    DelayCall(Seconds(duration), [this, finished, shown = ++bubbles] {
        if (shown == bubbles) bubble->Play("Hide");
        finished();
    });
}

void CharacterAnimator::PlayAnimationFromTime(CharacterAnim characterAnim, int animIndex, float time) {
    Play(characterAnim, animIndex, 0);
    const float length = front->LengthOf(ClipOf(characterAnim, animIndex));
    for (const Ref<Rig>& side : {front, back}) side->SetTime(time * length);
}

float CharacterAnimator::GetCurrentAnimationTime() const {
    const float length = front->LengthOf(front->PlayingClip());
    // The share of the clip that has passed, as PlayAnimationFromTime takes it: 0.5 seconds into a
    // clip of 2 seconds give 0.25.
    return length > 0 ? front->Time() / length : 0;
}

void CharacterAnimator::FadeIn() {
    CanvasGroup& group = *GetNode().Get<CanvasGroup>();
    group.SetAlpha(0);
    FadeTo(group, 1, FadeDuration);
}

void CharacterAnimator::FadeAway() {
    FadeTo(*GetNode().Get<CanvasGroup>(), 0, FadeDuration).OnComplete({*this, [this] { GetNode().Destroy(); }});
}

void CharacterAnimator::LookLike(const CharacterAnimator& other) {
    GetNode().SetWorldPosition(other.GetNode().WorldPosition());
    GetNode().SetScale(other.GetNode().Scale());
    scaleFactor = other.scaleFactor;
    facing = targetFacing = other.facing;
    ShowFacing();
    Play(CharacterAnim::Idle, 0, 0);
}

void CharacterAnimator::TakeOver(CharacterAnimator& old) {
    // This has to come first, because LookLike plays Idle and ends the turn; the lines below
    // restore the walk and the target direction. Emptying the old figure's lists and completions
    // leaves it no walk or scaling to carry on or report.
    LookLike(old);
    walkSpeed = old.walkSpeed;
    path = std::exchange(old.path, {});
    stepTime = old.stepTime;
    onMoved = std::exchange(old.onMoved, {});
    scalesLeft = std::exchange(old.scalesLeft, {});
    durationsLeft = std::exchange(old.durationsLeft, {});
    passedTimeSinceScaling = old.passedTimeSinceScaling;
    onScaled = std::exchange(old.onScaled, {});
    targetFacing = old.targetFacing;
    if (!path.empty()) Play(CharacterAnim::Walk, 0, 0);
}

void CharacterAnimator::Describe(Fields& field) {
    Base::Describe(field);
    field("characterTransform", characterTransform);
    field("front", front);
    field("back", back);
    field("bubbleDialogueCanvasSceneNode", bubbleDialogueCanvasSceneNode);
    field("bubble", bubble);
    field("bubbleDialogueText", bubbleDialogueText);
    field("speedScale", speedScale);
    field("walkSpeed", walkSpeed);
    field("rotateSpeed", rotateSpeed);
    field("blendFadeLength", blendFadeLength);
}
