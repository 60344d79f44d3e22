/*
 * Shows one step of the ladder with its text, its guard and the guard's speech bubble. isVisible
 * says whether the guard belongs here. ShowGuard changes it and starts Appear or Disappear,
 * JumpAnimation cuts them short and puts the body straight into the state that isVisible asks for,
 * and ShowBubble does nothing while it is false.
 */
#include "liveops/events/orchardguard/lobby/RamboStepListItem.h"

#include <algorithm>

#include "kit/Random.h"
#include "kit/ValueType.h"
#include "liveops/events/orchardguard/RamboEventMetaData.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"

namespace Rambo {

const Named<RamboStepListItem, Base> named("RamboStepListItem");

void RamboStepListItem::Setup(const ObjectiveOfferStep& step, int newIndex) {
    constexpr int GuardSkins = 5;
    index = newIndex;
    root->SetActive(index > 0);
    text->SetText(step.text);
    // Skins are numbered from 1, and steps after the fifth share the last one: index 0 wears "1",
    // index 7 wears min(8, 5) = "5".
    body->SetSkin(std::to_string(std::min(index + 1, GuardSkins)));
    JumpAnimation();
}

void RamboStepListItem::ShowGuard(bool value) {
    // An unchanged value ends here, so the ladder can call this on all its steps without
    // restarting their animations.
    if (std::exchange(isVisible, value) == value) return;
    StopRoutines();
    // Speak may be among the routines just stopped and can then no longer hide its bubble.
    bubble->SetActive(false);
    StartRoutine(value ? Appear() : Disappear());
}

void RamboStepListItem::JumpAnimation() {
    StopRoutines();
    StopMotion(body->GetNode());
    // A scale motion stopped halfway leaves the body at a partial size, so full size is restored
    // even if it is hidden next.
    body->GetNode().SetScale(1);
    body->GetNode().SetActive(isVisible);
}

Routine RamboStepListItem::Appear() {
    co_await Seconds(appearDelay);
    PlayEffect();
    body->GetNode().SetActive(true);
    body->GetNode().SetScale(0);
    ScaleTo(body->GetNode(), 1, 0.4f).SetEase(Ease::OutBack);
}

Routine RamboStepListItem::Disappear() {
    PlayEffect();
    co_await ScaleTo(body->GetNode(), 0, 0.25f).SetEase(Ease::InBack).Ended();
    body->GetNode().SetActive(false);
}

void RamboStepListItem::PlayEffect() {
    effect->SetActive(true);
    effect->SetScale(0.4f);
    ScaleTo(*effect, 1.3f, 0.45f).SetEase(Ease::OutQuad);
    Image& cloud = *effect->Get<Image>();
    // The previous fade left the cloud transparent. Without a fresh colour the next one would not
    // be seen.
    cloud.SetColor(Color::White);
    FadeTo(cloud, 0, 0.45f).SetEase(Ease::InQuad);
}

void RamboStepListItem::ShowBubble() {
    if (!isVisible) return;
    // An older speech would otherwise reach its own ending and shrink the new bubble too early.
    speech.Stop();
    speech = StartRoutine(Speak());
}

Routine RamboStepListItem::Speak() {
    // Steps past the end of the list share its last entry: with 3 entries, index 5 reads entry 2.
    // This relies on the list having at least one.
    const auto& messages = bubbleMessages.at(std::min<std::size_t>(index, bubbleMessages.size() - 1)).messages;
    bubbleText->SetText(Localized(messages.at(Random::Shared().Index(messages.size()))));
    body->Play("scare");
    body->Queue("idle", 0, {.loop = true});
    StopMotion(*bubble);
    bubble->SetActive(true);
    bubble->SetScale(0);
    ScaleTo(*bubble, 1, 0.25f).SetEase(Ease::OutBack);
    co_await Seconds(2);
    co_await ScaleTo(*bubble, 0, 0.2f).SetEase(Ease::InBack).Ended();
    bubble->SetActive(false);
}

void RamboStepListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("appearDelay", appearDelay);
    field("bubbleMessages", bubbleMessages);
    field("root", root);
    field("text", text);
    field("body", body);
    field("effect", effect);
    field("bubble", bubble);
    field("bubbleText", bubbleText);
    field("coinStart", coinStart);
}

void RamboStepBubble::Describe(Fields& field) { field("messages", messages); }

}  // namespace Rambo
