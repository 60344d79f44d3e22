/*
 * Turns a ring of map places into one smooth closed curve and moves a pet along it by distance.
 * The curve is built once on creation. The follower stores the distance travelled, so after a jump
 * to a random spot the walk in Update goes on from there.
 */
#include "map/pets/PetPath.h"

#include <cmath>

#include "kit/Random.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"

const Named<PetPath, Base> namedPath("PetPath");
const Named<PetPathFollower, Base> namedFollower("PetPathFollower");

void PetPath::OnCreated() {
    const auto at = [this](std::size_t index) {
        const Vector2 place = places[index % places.size()];
        return Vector3(place.x, 0, place.y);
    };
    std::vector<BezierStep> steps;
    const std::size_t count = places.size();
    for (std::size_t i = 0; i < count; ++i) {
        // Adding count - 1 steps one place back without the unsigned index going below zero: with
        // 4 places, i = 0 takes places 3, 0, 1 and 2.
        const Vector3 before = at(i + count - 1), from = at(i), to = at(i + 1), after = at(i + 2);
        // At each place, the path runs parallel to the line between the places before and after it.
        steps.push_back({from + (to - before) * (1 / 6.f), to - (after - from) * (1 / 6.f), to});
    }
    if (count > 0) path.Set(at(0), steps);
}

float PetPath::PartAt(float distance) const {
    const float part = Length() > 0 ? distance / Length() : 0;
    // Floor also wraps negative distances: a length of 10 and a distance of -2 give -0.2 - (-1) =
    // 0.8.
    return part - std::floor(part);
}

void PetPath::Describe(Fields& field) {
    Base::Describe(field);
    field("places", places);
}

void PetPathFollower::MovePetToRandomPosition() {
    if (path) MovePetToPositionAtPath(Random::Shared().Range(0.f, path->Length()));
}

void PetPathFollower::MovePetToPositionAtPath(float distance) {
    if (!path) return;
    traveledDistance = distance;
    parentTransform->SetWorldPosition(path->PointAtDistance(distance));
    const Vector3 direction = path->DirectionAtDistance(distance);
    const bool goesRight = (direction.x + direction.z) * (moveSpeed < 0 ? -1 : 1) > 0;  // as the camera sees it
    const Vector3 scale = picture->Scale();
    // Taking abs first drops the mirroring of the last call, so the picture keeps its size and
    // does not flip back and forth every frame.
    picture->SetScale({goesRight ? -std::abs(scale.x) : std::abs(scale.x), scale.y, scale.z});
}

void PetPathFollower::Update() {
    if (path && moveSpeed != 0) MovePetToPositionAtPath(traveledDistance + moveSpeed * Time::Delta());
}

void PetPathFollower::Describe(Fields& field) {
    Base::Describe(field);
    field("parentTransform", parentTransform);
    field("picture", picture);
    field("moveSpeed", moveSpeed);
}
