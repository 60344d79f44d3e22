#pragma once

#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/motion/BezierPath.h"

// A closed path over the map, which leads smoothly through all its places.
class PetPath : public Base {
  public:
    float Length() const { return path.Length(); }
    // A distance beyond the end, or below 0, continues around the path.
    Vector3 PointAtDistance(float distance) const { return path.At(PartAt(distance)); }
    Vector3 DirectionAtDistance(float distance) const { return path.DirectionAt(PartAt(distance)); }

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    float PartAt(float distance) const;

    std::vector<Vector2> places;  // x and z of the world
    BezierPath path;
};

// Walks along a path.
class PetPathFollower : public Base {
  public:
    void SetPath(const PetPath& newPath) { path = newPath; }
    float Speed() const { return moveSpeed; }
    void SetSpeed(float speed) { moveSpeed = speed; }  // units a second; a negative one walks back
    void MovePetToRandomPosition();
    void MovePetToPositionAtPath(float distance);

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    Ref<Node> parentTransform;  // the pet
    Ref<Node> picture;          // looks to the left
    Ref<const PetPath> path;
    float moveSpeed = 0;
    float traveledDistance = 0;
};
