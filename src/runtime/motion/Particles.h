#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/Signal.h"
#include "runtime/interface/Graphic.h"
#include "runtime/motion/Curve.h"

// A random number between two limits, picked anew for each particle. In data: [1, 2].
struct ParticleRange {
    float from = 0;
    float to = 0;

    float Pick() const;
    void Describe(Fields& field);
};

// Many short-lived pictures. They go on while their node is inactive, but with `loop` they wait until it is active
// again. Play, Stop and Clear also apply to all particles below the node.
class Particles : public Graphic {
  public:
    Particles() { touchable = false; }

    void Play();
    void Stop();  // no new particles; those that are there live on
    void Clear();
    void Emit(int count);

    bool IsPlaying() const { return playing; }  // new particles appear
    bool IsAlive() const;                       // some particles are left or will still come, here or below
    float Duration() const { return duration; }
    int Count() const { return int(particles.size()); }

    Signal<> Finished;  // the last particle is gone and none will come, here and below

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void Draw(DrawingList& list, const Matrix& world, const Paint& paint) override;

  private:
    struct Particle {
        Vector3 place, speed;
        float angle, spin;
        float size;
        float age, life;
    };
    void Step();
    void Move(float seconds);
    template <class Action>
    void ForAllBelow(Action action) const;

    std::string sprite;  // none: a square
    float duration = 1;
    bool loop = false;
    bool playOnEnabled = true;
    float rate = 10;  // new particles per second
    int burst = 0;    // and this many at once at the beginning of each duration
    int maximum = 200;

    ParticleRange life{1, 1};
    ParticleRange speed{100, 100};
    ParticleRange direction{0, 360};  // degrees
    ParticleRange size{20, 20};
    ParticleRange angle;
    ParticleRange spin;  // degrees a second
    Vector2 area;        // where particles appear, around the node's place
    Vector2 gravity;     // added to the speed in each second
    Curve sizeOverLife;  // both from 0 to 1, the particle's whole life
    Gradient colorOverLife;
    bool inWorld = false;  // particles stay behind when the node moves

    std::vector<Particle> particles;
    double lastNow = 0;
    float time = 0;  // seconds since the beginning of this duration
    float due = 0;   // how much of the next particle is due: it appears at 1
    bool playing = false;
    bool isConnected = false;
    Connection motion;
};
