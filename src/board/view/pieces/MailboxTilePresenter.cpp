/*
 * Shows a mailbox as a chain of clips that may lag behind the rules. Each reported change becomes
 * a request from the last planned state to the current one; the requests play in order, and each
 * ends in the idle clip of its target. A consumed letter announces itself to its goal first and
 * flies there when its request plays. For the last letter, the sending is kept until the hit
 * animation of the destroyed mailbox queues the final change.
 */
#include "board/view/pieces/MailboxTilePresenter.h"

#include <algorithm>
#include <fmt/format.h>

#include "board/model/kinds/Mailbox.h"
#include "board/view/hud/GoalTargetGatheringPresentationHandlerImp.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Scenes.h"

const Named<MailboxLetterPresenter, Base> namedMailboxLetterPresenter(
    "Zoror3.Presentation.Gameplay.Tiles.MailboxLetterPresenter");
const Named<MailboxTilePresenter, TilePresenter> namedMailboxTilePresenter(
    "Zoror3.Presentation.Gameplay.Tiles.MailboxTilePresenter");

MailboxVisualState MailboxVisualState::From(const Mailbox& mailbox) {
    return {mailbox.LockLevel(), mailbox.RemainingLetters(), mailbox.IsOpen()};
}

// Empty wins over locked, and locked over open. With letters inside, lock level 2 gives "6"; an
// unlocked open box with 5 letters gives "3", the fullest picture.
std::string IdleClipFor(const MailboxVisualState& state) {
    constexpr int closed = 4;
    if (state.RemainingLetters < 1) return "0";
    if (state.LockLevel > 0) return std::to_string(closed + state.LockLevel);
    return std::to_string(state.IsOpen ? std::min(state.RemainingLetters, 3) : closed);
}

void MailboxLetterPresenter::ShowOutgoingLetter(int consumedLetterNumber) {
    letterRigbone->Play(fmt::format("0{}", std::min(consumedLetterNumber, 3)));
}

void MailboxLetterPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("letterRigbone", letterRigbone);
}

void MailboxTilePresenter::InternalSetup() {
    transitionQueue.clear();
    isTransitionPlaying = false;
    sendFinalLetter = {};
    plannedState = MailboxVisualState::From(*As<Mailbox>(GetTile()));
    PlayIdle(plannedState);
}

void MailboxTilePresenter::PlayIdle(const MailboxVisualState& state) {
    const std::string clip = IdleClipFor(state);
    GetRig()->Play(clip, {.loop = clip != "0"});
}

void MailboxTilePresenter::EnqueueCurrentState(Delegate<> onLetterRemoved, Delegate<> onCompleted) {
    const MailboxVisualState current = MailboxVisualState::From(*As<Mailbox>(GetTile()));
    transitionQueue.push_back({plannedState, current, std::move(onLetterRemoved), std::move(onCompleted)});
    // The next request starts from here, even if this one has not been shown yet.
    plannedState = current;
    if (!isTransitionPlaying) PlayNextTransition();
}

void MailboxTilePresenter::PlayNextTransition() {
    constexpr float LetterReleaseAnimationTime = 0.8f;
    if (transitionQueue.empty()) return;
    isTransitionPlaying = true;
    const TransitionRequest request = std::move(transitionQueue.front());
    transitionQueue.pop_front();
    // The flag is cleared before onCompleted, because that may enqueue a change and start it. The
    // check afterwards then avoids starting a second one on top.
    const auto complete = [this, target = request.Target, onCompleted = request.OnCompleted] {
        PlayIdle(target);
        isTransitionPlaying = false;
        onCompleted();
        if (!isTransitionPlaying) PlayNextTransition();
    };
    const std::string clip = fmt::format("{}_{}", IdleClipFor(request.Source), IdleClipFor(request.Target));
    if (GetRig()->HasClip(clip)) {
        GetRig()->Play(clip, {}, {*this, complete});
        DelayCall(Seconds(LetterReleaseAnimationTime), request.OnLetterRemoved);
    } else {
        // Without a clip nothing is waited for: the letter leaves and the request ends within this
        // call, which then goes on with the queue.
        request.OnLetterRemoved();
        complete();
    }
}

void MailboxTilePresenter::AnimateLetterConsumption(const MailboxLetter& consumedLetter) {
    const int remaining = As<Mailbox>(GetTile())->RemainingLetters();
    // The letter is already out of the model, so adding 1 restores its number: with none remaining
    // it is 1, the last letter.
    const Delegate<> send = PrepareSendingToGoal(consumedLetter, remaining + 1);
    if (GetTile().IsDestroyed())
        sendFinalLetter = send;
    else
        EnqueueCurrentState(send);
}

void MailboxTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    ShowHitEffects();
    // The exchange empties the stored sending, so the last letter is sent once. onCompleted waits
    // until the requests queued earlier have played too.
    if (GetTile().IsDestroyed()) return EnqueueCurrentState(std::exchange(sendFinalLetter, {}), std::move(onCompleted));
    // Finishes a punch that still runs, so that the new one does not start from a scale in
    // between.
    StopMotion(GetNode(), Ending::Completing);
    PunchScale(GetNode(), {0.1f, 0.1f, 0}, hitPunchDuration, 6, 0.5f).OnComplete(std::move(onCompleted));
}

Delegate<> MailboxTilePresenter::PrepareSendingToGoal(const MailboxLetter& letter, int consumedLetterNumber) {
    const auto gathering = Scenes::Find<GoalTargetGatheringPresentationHandlerImp>();
    // The goal is told now, as the letter's turn in the queue may come much later.
    const Ptr<GoalPresenter> goal = gathering ? gathering->Expect(letter) : nullptr;
    if (!goal) return {};
    return {*gathering, [this, goal, consumedLetterNumber, &gathering = *gathering] {
                constexpr Vector3 GoalAnimationOffset{0, 100, 0};
                Node& copy = gathering.SendCopy(*goal, letterMolde->GetNode(), GoalAnimationOffset);
                copy.Get<MailboxLetterPresenter>()->ShowOutgoingLetter(consumedLetterNumber);
            }};
}

void MailboxTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("hitPunchDuration", hitPunchDuration);
    field("letterMolde", letterMolde);
}
