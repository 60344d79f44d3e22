/*
 * Animates one participant: it idles, appears, leaps or sinks. Clips of the rig and motions of the
 * node run side by side, and the times in the header fit them together. A leap goes back to idling
 * when its clip ends, whereas sinking ends with the node destroyed.
 */
#include "liveops/events/swampquest/SwampQuestAvatarPresenter.h"

#include "kit/Random.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace SwampQuest {

const Named<SwampQuestAvatarPresenter, Base> named("SwampQuestAvatarPresenter");

void SwampQuestAvatarPresenter::Setup(bool isPlayer, const UserAvatarData& newAvatar) {
    rig->SetSkin(isPlayer ? "player" : "rival");
    avatar->Setup(newAvatar);
    avatar->GetNode().SetParent(*rig->Part("portrait"));
    avatar->GetNode().SetPosition({});
    Rest();
}

// Starts at a random moment of the clip, so that the frogs do not move in step.
void SwampQuestAvatarPresenter::Rest() {
    rig->Play("idle", {.loop = true});
    rig->SetTime(Random::Shared().Range(0.f, rig->LengthOf("idle")));
}

void SwampQuestAvatarPresenter::AppearingAnimation() {
    Node& node = GetNode();
    // Read before the node is moved and shrunk, since the animation returns to these values. The
    // node must therefore be at its final place and scale when this is called.
    const Vector3 place = node.Position(), scale = node.Scale();
    StopMotion(node);
    node.SetPosition(place - Vector3(0, moveDownDistance, 0));
    node.SetScale(0);
    Sequence()
        .Then(MoveTo(node, place, returnDuration).SetEase(Ease::OutBack))
        .Together(ScaleTo(node, scale, returnDuration).SetEase(Ease::OutBack))
        .Then(PunchScale(node, scale * punchStrength, punchScaleDuration, 6, 0.6f));
}

void SwampQuestAvatarPresenter::JumpTo(Vector2 place) {
    StopMotion(GetNode());
    rig->Play("leap", {}, {*this, &SwampQuestAvatarPresenter::Rest});
    // The node waits on the ground for 0.28 seconds and then moves for 0.54, so it lands 0.82
    // seconds after the call.
    MoveTo(GetNode(), Vector3(place), jumpDuration).SetDelay(LeapTime).SetEase(Ease::Linear);
}

void SwampQuestAvatarPresenter::FallToWaterAndDestroy(Vector2 water) {
    StopMotion(GetNode());
    rig->Play("sink", {}, {*this, [this] { GetNode().Destroy(); }});
    // The delay is counted back from the splash: 0.68 - 0.32 = 0.36 seconds, so the fall ends as
    // the frog meets the water. A fallDuration above SplashTime would make it negative.
    MoveTo(GetNode(), Vector3(water), fallDuration).SetDelay(SplashTime - fallDuration).SetEase(Ease::Linear);
}

void SwampQuestAvatarPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("rig", rig);
    field("avatar", avatar);
    field("returnDuration", returnDuration);
    field("moveDownDistance", moveDownDistance);
    field("punchStrength", punchStrength);
    field("punchScaleDuration", punchScaleDuration);
    field("jumpDuration", jumpDuration);
    field("fallDuration", fallDuration);
}

}  // namespace SwampQuest
