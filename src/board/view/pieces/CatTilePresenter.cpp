/*
 * Plays the cat's looping idle and walking clips and its single strike, each picked by direction
 * from the table in animationsData. Each of these calls goes through LookTo, which finds the
 * entry, turns the cat and hands back the names. A direction without an entry throws before a clip
 * starts.
 */
#include "board/view/pieces/CatTilePresenter.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "board/view/TileStackPresenter.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<CatTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.CatTilePresenter");

void CatTilePresenter::PlayIdle(Direction direction) {
    GetRig()->Play(LookTo(direction).idleAnimationName, {.loop = true});
}

void CatTilePresenter::PlayMoveAnimation(Direction direction) {
    Node& stack = Owner().GetNode();
    // Moves the node of the whole stack, not just the cat's own. With 5 siblings the index becomes
    // 4, the last place. The stack's node must have a parent here.
    stack.SetIndex(stack.Parent()->ChildCount() - 1);  // in front of what it passes
    GetRig()->Play(LookTo(direction).moveAnimationName, {.loop = true});
}

void CatTilePresenter::PlayAttackAnimation(Direction direction, Delegate<> onHit, Delegate<> onCompleted) {
    const DirectionalAnimationData& data = LookTo(direction);
    // Connected before the clip starts, so that an early event is not missed. The lambda outlives
    // this call, so it keeps its own copies of the event name and of onHit.
    events = GetRig()->EventHappened.Connect(*this, [hitEvent = data.hitEvent, onHit](const std::string& event) {
        if (event == hitEvent) onHit();
    });
    GetRig()->Play(data.attackAnimation, {}, std::move(onCompleted));
}

const CatTilePresenter::DirectionalAnimationData& CatTilePresenter::LookTo(Direction direction) {
    const auto data = std::ranges::find(animationsData, direction, &DirectionalAnimationData::direction);
    // Checked before Turn, so a missing direction leaves the cat facing as it did.
    if (data == animationsData.end())
        throw std::invalid_argument(fmt::format("The cat has no animations for {}", NameOf(direction)));
    Turn(direction);
    return *data;
}

void CatTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("animationsData", animationsData);
}

void CatTilePresenter::DirectionalAnimationData::Describe(Fields& field) {
    field("direction", direction);
    field("idleAnimationName", idleAnimationName);
    field("moveAnimationName", moveAnimationName);
    field("attackAnimation", attackAnimation);
    field("hitEvent", hitEvent);
}
