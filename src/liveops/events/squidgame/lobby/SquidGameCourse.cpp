/*
 * Shows the player's way through a step as a row of pads between two banks. Show sets the spot to
 * reach and lays the pads, and has to come before Start, which puts the player where he was last
 * seen and begins the Follow routine. Follow compares 'shown' with 'now' again and again, so a
 * later Show is enough to make him move. The last spot is stored, so that old leaps are not
 * repeated.
 */
#include "liveops/events/squidgame/lobby/SquidGameCourse.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace SquidGame {

const Named<SquidGameCourse, Base> named("SquidGameCourse");

namespace {

// Step 2 and place 5 become 2005, so places must stay below 1000.
constexpr int StepFactor = 1000;  // a spot is stored as step * StepFactor + place
constexpr int MaxLeaps = 2;       // that are shown; earlier ones are skipped

constexpr float FullSizeDistance = 58;  // between pads in their full size
constexpr float UpperRow = 26, LowerRow = -46;

}  // namespace

void SquidGameCourse::Show(const Spot& newNow, int boards) {
    now = newNow;
    if (std::ssize(pads) != boards) MakePads(boards);
    PaintPads();
}

// The pads lie in a zigzag. If there are many, they are smaller, and so is the player.
void SquidGameCourse::MakePads(int boards) {
    for (const Ref<Image>& pad : pads) pad->GetNode().DestroyNow();
    pads.clear();
    const float width = padsRoot->Size().x;
    // Leaves a gap at both ends. A width of 600 with 9 boards gives a distance of 60, a scale of
    // about 1.03, and pads from -240 to 240. With 29 boards the distance is 20, so the pads stop
    // at a scale of 0.4 and the player at 0.6.
    const float distance = width / float(boards + 1);
    const float scale = std::clamp(distance / FullSizeDistance, 0.4f, 1.2f);
    player->GetNode().SetScale(std::clamp(scale, 0.6f, 1.f));
    for (int i = 0; i < boards; ++i) {
        Node& pad = padMolde->GetNode().Copy(*padsRoot);
        pad.SetActive(true);
        pad.SetScale(scale);
        pad.SetPosition({distance * float(i + 1) - width / 2, i % 2 ? LowerRow : UpperRow});
        pads.emplace_back(*pad.Get<Image>());
    }
}

void SquidGameCourse::PaintPads() {
    // Places count from 1, because place 0 is the near bank.
    for (int place = 1; const Ref<Image>& pad : pads) {
        const bool isNext = !now.isInWater && place == now.place + 1;
        const bool isSunk = now.isInWater && place == now.place;
        pad->SetSprite(isNext ? nextPad : isSunk ? sunkPad : padMolde->SpritePath());
        pad->SetAlpha(place > now.place + 1 ? 0.55f : 1);
        ++place;
    }
}

// With 9 pads, place 0 is the near bank, 1 to 9 are pads and 10 is the far bank.
Vector3 SquidGameCourse::PositionOf(int place) const {
    if (place <= 0) return nearBank->Position();
    if (place > std::ssize(pads)) return farBank->Position();
    return pads[place - 1]->GetNode().Position();
}

void SquidGameCourse::Start() {
    // A spot stored in another step says nothing about this one, so he starts from the bank.
    const int lastPlace = seen->Get() / StepFactor == now.step ? seen->Get() % StepFactor : 0;
    // If he was last seen on place 1 and is now on 5, he starts from 3 and leaps twice. A last
    // place beyond the present one is kept, so that Follow can show the fall.
    StandAt({now.step, std::clamp(lastPlace, std::max(now.place - MaxLeaps, 0), int(std::ssize(pads)) + 1)});
    StartRoutine(Follow());
}

void SquidGameCourse::StandAt(const Spot& spot) {
    shown = spot;
    player->GetNode().SetPosition(PositionOf(spot.place));
    player->Play("idle", {.loop = true});
    if (spot.place > std::ssize(pads))
        gate->Play("open");
    else
        gate->Rest();
}

// Lets the player leap from pad to pad to his present spot. If he has lost a board or is out, he falls into the water.
Routine SquidGameCourse::Follow() {
    while (true) {
        // Waits before comparing, because 'continue' would otherwise repeat the loop without ever
        // giving up control.
        co_await Seconds(waitBetweenLeaps);
        if (shown == now) continue;
        const bool isOnHisWay = shown.step == now.step && !shown.isInWater;
        if (isOnHisWay && shown.place < now.place) {
            Leap();
            co_await Seconds(player->LengthOf("leap"));
            // Moves on by one pad only, so that the next round takes account of a spot that has
            // changed meanwhile.
            StandAt({shown.step, shown.place + 1});
        } else if (isOnHisWay && (shown.place == now.place || !now.isInWater)) {
            Fall();
            co_await Seconds(player->LengthOf("splash"));
            if (now.isInWater)
                shown = now;  // and he stays there
            else
                StandAt(now);
        } else {
            // Reached when the step has changed, when he comes out of the water, or when he is out
            // on an earlier place. In the last case he is put there dry, and the next round lets
            // him fall.
            StandAt({now.step, now.place});
        }
        // Stores the goal, not the pad just reached, so leaving between two leaps does not bring
        // the rest back.
        seen->Set(now.step * StepFactor + now.place);
    }
}

void SquidGameCourse::Leap() {
    player->Play("leap");
    leapSound->Play(leapDelay);
    // Delay and duration should fit into the "leap" animation, as Follow calls StandAt when that
    // ends.
    MoveTo(player->GetNode(), PositionOf(shown.place + 1), leapDuration).SetDelay(leapDelay);
}

void SquidGameCourse::Fall() {
    player->Play("splash");
    fallSound->Play(leapDelay);
}

void SquidGameCourse::Describe(Fields& field) {
    Base::Describe(field);
    field("padMolde", padMolde);
    field("padsRoot", padsRoot);
    field("nearBank", nearBank);
    field("farBank", farBank);
    field("player", player);
    field("gate", gate);
    field("leapSound", leapSound);
    field("fallSound", fallSound);
    field("nextPad", nextPad);
    field("sunkPad", sunkPad);
    field("leapDelay", leapDelay);
    field("leapDuration", leapDuration);
    field("waitBetweenLeaps", waitBetweenLeaps);
}

}  // namespace SquidGame
