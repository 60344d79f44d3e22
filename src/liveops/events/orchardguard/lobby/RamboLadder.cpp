/*
 * Draws a ladder of steps and animates a score along it. Setup copies one item for each step and
 * must come first, since places and step indices are read from its level. From then on
 * progressValue, the score on show, decides where the cursor, the fill and the guard are. MoveTo
 * counts it towards a target, Climb derives the duration from the distance, and LoseRun chains the
 * fall, the explosion and the guard's walk back.
 */
#include "liveops/events/orchardguard/lobby/RamboLadder.h"

#include <cmath>

#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace Rambo {

const Named<RamboLadder, Base> named("RamboLadder");

void RamboLadder::Setup(const ObjectiveOfferLevel& newLevel, int score) {
    level = newLevel;
    direction = LocalText::IsPersian() ? -1 : 1;
    // The bar is mirrored by its scale, while PlaceOf multiplies by the same sign. Both must
    // agree, or the cursor would part from the end of the fill.
    progressSlider->GetNode().SetScale({direction, 1, 1});
    for (const auto& step : steps) step->GetNode().Destroy();
    steps.clear();
    for (const ObjectiveOfferStep& step : level->steps) {
        Node& item = stepMolde->GetNode().Copy(*stepsList);
        item.SetActive(true);
        item.SetPosition({PlaceOf(float(step.score)), item.Position().y});
        steps.push_back(*item.Get<RamboStepListItem>());
        steps.back()->Setup(step, int(steps.size()) - 1);
    }
    // The score must be set before UpdateSteps, which picks the guard's step from it. The jump
    // then skips the clouds, so a new ladder appears settled.
    ShowProgress(float(score));
    UpdateSteps();
    JumpStepAnimation();
}

float RamboLadder::PlaceOf(float score) const {
    // Places count from the middle: on a list 400 wide, a fraction of 0.75 gives 0.25 * 400 = 100,
    // or -100 when direction is -1.
    return (level->FractionAt(score) - 0.5f) * stepsList->Size().x * direction;
}

void RamboLadder::ShowProgress(float score) {
    progressValue = score;
    progressSlider->SetFillAmount(level->FractionAt(score));
    cursor->SetPosition({PlaceOf(score), cursor->Position().y});
    // While counting, the score has fractions. The bar and cursor use them, but the text is
    // rounded: 2.6 reads "3".
    cursorText->SetText(std::to_string(std::lround(score)));
}

void RamboLadder::UpdateSteps() {
    const int current = GetCurrentStepIndex();
    for (int index = 0; const auto& step : steps) step->ShowGuard(index++ == current);
}

void RamboLadder::JumpStepAnimation() {
    for (const auto& step : steps) step->JumpAnimation();
}

void RamboLadder::ShowBubbles() {
    for (const auto& step : steps) step->ShowBubble();
}

// --- Movements

Routine RamboLadder::MoveTo(int score, float seconds) {
    co_await CountTo(progressValue, float(score), seconds, {*this, &RamboLadder::ShowProgress})
        .SetEase(Ease::InOutSine)
        .Ended();
}

// With a delayFactor of 0.2, going from 7 to 2 takes 0.2 * 5 = 1 second, as does going from 2 to
// 7.
Routine RamboLadder::Climb(int score) { co_await MoveTo(score, delayFactor * std::abs(float(score) - progressValue)); }

Routine RamboLadder::LoseRun(int lostScore) {
    // Taken from lostScore, because the step on show changes once Climb(0) has run.
    const int lostStep = level->GetCurrentStepIndex(float(lostScore));
    co_await Climb(0);
    co_await Seconds(2 * delayFactor);
    // A run lost on the first step has no guard to send back, so only the bar falls.
    if (lostStep < 1) co_return;
    Explode(lostStep);
    co_await WalkBack(lostScore);
    co_await Seconds(3 * delayFactor);
}

void RamboLadder::Explode(int step) {
    Node& explosion = explosionMolde->Copy(*stepsList);
    explosion.SetPosition({steps.at(step)->GetNode().Position().x, explosion.Position().y});
    explosion.SetActive(true);
    explosion.SetScale(0.3f);
    ScaleTo(explosion, 1.1f, 0.25f).SetEase(Ease::OutBack);
    FadeTo(*explosion.Get<Image>(), 0, 0.5f).SetDelay(0.3f);
    explosion.Destroy(3);
    effectAudio->PlayOnce(explosionClip);
}

Routine RamboLadder::WalkBack(int lostScore) {
    const int lostStep = level->GetCurrentStepIndex(float(lostScore));
    for (const auto& step : steps) step->ShowGuard(false);
    // Skips the clouds that ShowGuard(false) has just started, as the walker takes the guard's
    // place at once.
    JumpStepAnimation();
    Node& walker = walkSkeletonGraphic->GetNode();
    walker.SetActive(true);
    walker.SetScale({-direction, 1, 1});
    walker.SetPosition({PlaceOf(float(level->steps.at(lostStep).score)), walker.Position().y});
    walkSkeletonGraphic->Play("walk", {.loop = true});
    // The time follows the lost score, not the distance: with 7 wins and a factor of 0.3 it is 2.1
    // seconds, even if the step lies at 5. The leading :: is needed because the member MoveTo
    // hides the free function.
    co_await ::MoveTo(walker, {PlaceOf(0), walker.Position().y}, walkDelayFactor * float(lostScore))
        .SetEase(Ease::Linear)
        .Ended();
    walker.SetScale({direction, 1, 1});  // he turns around
    walkSkeletonGraphic->Play("idle", {.loop = true});
    co_await Seconds(walkEndDelay);
    walker.SetActive(false);
    // LoseRun has brought the shown score to 0 by now, so the guard returns to the step for 0. The
    // jump leaves no gap after the walker vanishes.
    UpdateSteps();
    JumpStepAnimation();
}

void RamboLadder::Describe(Fields& field) {
    Base::Describe(field);
    field("progressSlider", progressSlider);
    field("cursor", cursor);
    field("cursorText", cursorText);
    field("stepsList", stepsList);
    field("stepMolde", stepMolde);
    field("explosionMolde", explosionMolde);
    field("effectAudio", effectAudio);
    field("explosionClip", explosionClip);
    field("walkSkeletonGraphic", walkSkeletonGraphic);
    field("delayFactor", delayFactor);
    field("walkDelayFactor", walkDelayFactor);
    field("walkEndDelay", walkEndDelay);
}

}  // namespace Rambo
