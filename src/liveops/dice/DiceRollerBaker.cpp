/*
 * Simulates a throw with Bullet and records the pose of each die after every step. Bake() throws
 * up to five times and keeps the throw with the most dice lying flat. Only then are the faces
 * renumbered, so the wanted values never influence the motion. Each throw gets a Tray of its own,
 * and chance comes only from the given Random.
 */
#include "liveops/dice/DiceRollerBaker.h"

#include <algorithm>
#include <btBulletDynamicsCommon.h>
#include <cmath>
#include <memory>

#include "kit/Random.h"

namespace {

constexpr int MaxThrows = 5;  // until all dice lie flat

constexpr float Gravity = 30;
constexpr float MaxAngularVelocity = 14;
constexpr float Force = 6;   // the strongest push upwards at the start
constexpr float Torque = 3;  // the strongest spin at the start
constexpr float Height = 3;  // at which the hand lets go

// How strongly a die is turned to lie flat, by the seconds since the throw. At first it rolls freely.
float CorrectionStrength(float time) { return 90 * std::clamp(time - 0.6f, 0.f, 1.f); }

// Points outside the sphere are dropped, not pulled in, so that the places are spread evenly.
btVector3 InSphere(Random& random, float radius) {
    for (;;) {
        const btVector3 place(random.Range(-1.f, 1.f), random.Range(-1.f, 1.f), random.Range(-1.f, 1.f));
        if (place.length2() <= 1) return place * radius;
    }
}

btQuaternion AnyRotation(Random& random) {
    for (;;) {
        const btQuaternion turn(random.Range(-1.f, 1.f), random.Range(-1.f, 1.f), random.Range(-1.f, 1.f),
                                random.Range(-1.f, 1.f));
        // Normalising a very short quaternion would magnify its rounding errors, and those longer
        // than 1 would make some rotations likelier than others.
        if (turn.length2() > 0.01f && turn.length2() <= 1) return turn.normalized();
    }
}

DiceVector ToDice(const btVector3& from) { return {float(from.x()), float(from.y()), float(from.z())}; }

// A tray with its dice, for one throw.
class Tray {
  public:
    Tray(const DiceRollerBakeOptions& options, Random& random) : options(options) {
        world.setGravity({0, -Gravity, 0});
        AddWall({0, 1, 0}, 0);
        for (const float side : {-1.f, 1.f}) {
            // The normals point into the tray. With a width of 7, the two planes stand at x = -3.5
            // and x = 3.5.
            AddWall({side, 0, 0}, -options.width / 2);
            AddWall({0, 0, side}, -options.depth / 2);
        }
        for (std::size_t i = 0; i < options.dices.size(); ++i) AddDice(random);
    }
    ~Tray() {
        // The world does not own the bodies and outlives them, so they have to leave it first.
        for (const auto& body : bodies) world.removeRigidBody(body.get());
    }
    Tray(const Tray&) = delete;

    void Advance(float time) {
        for (const Body& dice : dices) {
            ApplyCorrectionTorque(*dice, time);
            const btVector3& turning = dice->getAngularVelocity();
            if (turning.length() > MaxAngularVelocity)
                dice->setAngularVelocity(turning.normalized() * MaxAngularVelocity);
        }
        // With 0 substeps Bullet makes a single step of exactly deltaTime, which gives one frame
        // per call. It then clears the torques, so they must be applied anew before each step.
        world.stepSimulation(options.deltaTime, 0);
    }
    DicePose PoseOf(std::size_t dice) const {
        const btTransform& place = dices[dice]->getWorldTransform();
        const btMatrix3x3& turn = place.getBasis();
        return {ToDice(place.getOrigin()),
                {ToDice(turn.getColumn(0)), ToDice(turn.getColumn(1)), ToDice(turn.getColumn(2))}};
    }

  private:
    using Body = std::shared_ptr<btRigidBody>;

    Body Add(btScalar mass, btCollisionShape& shape) {
        btVector3 inertia(0, 0, 0);
        if (mass > 0) shape.calculateLocalInertia(mass, inertia);
        btRigidBody::btRigidBodyConstructionInfo info(mass, nullptr, &shape, inertia);
        info.m_friction = 0.6f;
        // Bullet multiplies the values of the two bodies that touch, so 0.45 * 0.45 leaves a
        // bounce of about 0.2.
        info.m_restitution = 0.45f;
        bodies.push_back(std::make_shared<btRigidBody>(info));
        world.addRigidBody(bodies.back().get());
        return bodies.back();
    }
    void AddWall(const btVector3& normal, float distance) {
        walls.push_back(std::make_unique<btStaticPlaneShape>(normal, distance));
        Add(0, *walls.back());
    }
    void AddDice(Random& random) {
        const Body dice = Add(1, cube);
        dice->setWorldTransform(btTransform(AnyRotation(random), FreePlace(random)));
        // Otherwise Bullet could put a slow die to sleep while it is still tilted, and the
        // correction would no longer move it.
        dice->setActivationState(DISABLE_DEACTIVATION);
        dice->applyCentralImpulse({0, random.Range(0.f, Force), 0});
        dice->applyTorqueImpulse(InSphere(random, Torque));
        dices.push_back(dice);
    }
    // A place above the tray where no other die is. The more dice there are, the higher it may be.
    btVector3 FreePlace(Random& random) const {
        // The diagonal through a die. Centres that far apart cannot let two dice overlap, however
        // they are turned. With a width of 7, a centre stays within 2.63 of the middle, and half a
        // diagonal more, 0.87, just reaches the wall at 3.5.
        const float diagonal = std::sqrt(3.f);
        // Each failed try raises the height, so a free place is found in the end even with many
        // dice.
        for (float height = Height;; height += 0.1f) {
            const btVector3 any = InSphere(random, 1);
            const btVector3 place(any.x() * (options.width - diagonal) / 2, height + any.y(),
                                  any.z() * (options.depth - diagonal) / 2);
            const auto isTooNear = [&place, diagonal](const Body& other) {
                return other->getWorldTransform().getOrigin().distance(place) < diagonal;
            };
            if (std::ranges::none_of(dices, isTooNear)) return place;
        }
    }
    // Turns the top face of a die upwards. The larger the angle that is missing, the stronger the acceleration.
    static void ApplyCorrectionTorque(btRigidBody& dice, float time) {
        const btMatrix3x3& turn = dice.getWorldTransform().getBasis();
        const int axis = turn.getRow(1).absolute().maxAxis();  // the die's axis that is nearest to the vertical
        const btVector3 top = turn.getColumn(axis) * (turn[1][axis] < 0 ? -1 : 1);
        // Rounding can push the cosine slightly above 1, where acos would return NaN.
        const btScalar angle = std::acos(std::min<btScalar>(top.y(), 1));
        // Close to upright, the cross product below is nearly zero and has no reliable direction.
        if (angle <= SIMD_RADS_PER_DEG) return;
        const btVector3 hinge = top.cross({0, 1, 0}).normalized();
        // Dividing by the inverse inertia, which is the same around each axis of a cube, makes
        // angle * strength the angular acceleration. The strength is 0 until 0.6 seconds, 45 at
        // 1.1 and 90 from 1.6 on.
        dice.applyTorque(hinge * (angle * CorrectionStrength(time) / dice.getInvInertiaDiagLocal().x()));
    }

    const DiceRollerBakeOptions& options;
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    // Uses the four objects declared above it, so it has to be created after them and destroyed
    // before them.
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    btBoxShape cube{btVector3(0.5f, 0.5f, 0.5f)};
    std::vector<std::unique_ptr<btStaticPlaneShape>> walls;
    std::vector<Body> bodies;
    std::vector<Body> dices;
};

DiceRollerBakedData Throw(const DiceRollerBakeOptions& options, Random& random) {
    Tray tray(options, random);
    DiceRollerBakedData thrown{options, std::vector<std::vector<DicePose>>(options.dices.size())};
    for (int step = 0; step < options.steps; ++step) {
        tray.Advance(static_cast<float>(step) * options.deltaTime);
        for (std::size_t i = 0; i < options.dices.size(); ++i) thrown.frames[i].push_back(tray.PoseOf(i));
    }
    return thrown;
}

bool LiesFlat(const DicePose& pose) {
    // The first limit allows a tilt of about 2.6 degrees. The second rules out a die lying on
    // another, whose centre would be at about 1.5.
    return pose.DirectionOf(pose.TopValue())[1] > 0.999f && std::abs(pose.position[1] - 0.5f) < 0.1f;
}

bool LooksLike(const DicePose& pose, const DicePose& other) {
    constexpr float SmallestVisible = 0.02f;  // in edges of a die
    const auto isNear = [](const DiceVector& one, const DiceVector& two) {
        return std::ranges::equal(one, two, [](float a, float b) { return std::abs(a - b) < SmallestVisible; });
    };
    return isNear(pose.position, other.position) && std::ranges::equal(pose.axes, other.axes, isNear);
}

// Numbers the faces of each die so that it comes to rest with its value on top.
void NumberFaces(DiceRollerBakedData& thrown) {
    for (std::size_t i = 0; i < thrown.frames.size(); ++i) {
        const DicePose last = thrown.frames[i].back();
        const int shown = last.TopValue();
        // The same renumbering goes to all frames, so the die moves just as simulated and never
        // changes its numbers on the way. If it ends with 5 on top and should show 2, each frame
        // gets the same half turn.
        for (DicePose& pose : thrown.frames[i]) pose = pose.Renumbered(shown, thrown.options.dices[i]);
    }
}

}  // namespace

const DicePose& DiceRollerBakedData::PoseAt(std::size_t dice, float time) const {
    const std::vector<DicePose>& all = frames.at(dice);
    // Times are rounded down to a frame: with a deltaTime of 0.01, 0.025 seconds give frame 2.
    // Negative times give the first one.
    const auto frame = static_cast<std::size_t>(std::max(time, 0.f) / options.deltaTime);
    return all[std::min(frame, all.size() - 1)];
}

float DiceRollerBakedData::RestsAfter() const {
    std::ptrdiff_t moving = 0;
    for (const std::vector<DicePose>& dice : frames) {
        const auto moves = [&last = dice.back()](const DicePose& pose) { return !LooksLike(pose, last); };
        // Searching from the end, this counts the frames up to the last one that visibly differs
        // from the final pose. If that is frame 119, the count is 120 and the die rests after 1.2
        // seconds. If there is none, the count is 0.
        moving = std::max(moving, dice.rend() - std::find_if(dice.rbegin(), dice.rend(), moves));
    }
    return options.deltaTime * static_cast<float>(moving);
}

DiceRollerBakedData DiceRollerBaker::Bake(const DiceRollerBakeOptions& options, Random& random) {
    DiceRollerBakedData best;
    // Lower than any count, so the first throw is kept even if no die lies flat, and there is
    // always one to number.
    std::ptrdiff_t mostFlat = -1;
    for (int tries = 0; tries < MaxThrows && mostFlat < std::ssize(options.dices); ++tries) {
        DiceRollerBakedData thrown = Throw(options, random);
        const auto flat = std::ranges::count_if(thrown.frames, [](const auto& dice) { return LiesFlat(dice.back()); });
        if (flat <= mostFlat) continue;
        mostFlat = flat;
        best = std::move(thrown);
    }
    NumberFaces(best);
    return best;
}
