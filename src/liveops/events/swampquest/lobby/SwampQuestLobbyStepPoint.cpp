/*
 * Picks a point in the water beside a stone, left or right with even odds, and describes the
 * stone's fields.
 */
#include "liveops/events/swampquest/lobby/SwampQuestLobbyStepPoint.h"

#include "kit/Random.h"
#include "kit/ValueType.h"

namespace SwampQuest {

const Named<SwampQuestLobbyStepPoint, Base> named("SwampQuestLobbyStepPoint");

Vector2 SwampQuestLobbyStepPoint::GetRandomWaterPoint() const {
    const Node& side = Random::Shared().Unit() > 0.5 ? *leftWaterPoint : *rightWaterPoint;
    // The side's position is relative to the container, so adding Place() turns it into
    // coordinates of the stone's parent.
    return Place() + side.Position().Flat();
}

void SwampQuestLobbyStepPoint::Describe(Fields& field) {
    Base::Describe(field);
    field("leaf", leaf);
    field("looks", looks);
    field("avatarContainer", avatarContainer);
    field("leftWaterPoint", leftWaterPoint);
    field("rightWaterPoint", rightWaterPoint);
}

}  // namespace SwampQuest
