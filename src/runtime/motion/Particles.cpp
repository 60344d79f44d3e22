/*
 * Emits, moves and draws short-lived pictures. Play starts a round and Emit adds particles; Emit
 * also connects Step, which from then on ages and moves the particles, emits those that are due
 * and begins new rounds. Step disconnects itself and raises Finished once nothing is left here or
 * below. Draw only reads the particles, so whatever changes them has to call Redraw.
 */
#include "runtime/motion/Particles.h"

#include <cmath>
#include <numbers>

#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/drawing/DrawingList.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Time.h"

const Named<Particles, Graphic> named("Runtime.Particles");

float ParticleRange::Pick() const { return from + (to - from) * float(Random::Shared().Unit()); }

void ParticleRange::Describe(Fields& field) {
    field("from", from);
    field("to", to);
}

void Particles::Describe(Fields& field) {
    Graphic::Describe(field);
    field("sprite", sprite);
    field("duration", duration);
    field("loop", loop);
    field("playOnEnabled", playOnEnabled);
    field("rate", rate);
    field("burst", burst);
    field("maximum", maximum);
    field("life", life);
    field("speed", speed);
    field("direction", direction);
    field("size", size);
    field("angle", angle);
    field("spin", spin);
    field("area", area);
    field("gravity", gravity);
    field("sizeOverLife", sizeOverLife);
    field("colorOverLife", colorOverLife);
    field("inWorld", inWorld);
}

template <class Action>
void Particles::ForAllBelow(Action action) const {
    // Starts at the children, so that the particles of this node are left out and Play, Stop and
    // Clear do not call themselves.
    for (Node& child : GetNode().Children())
        for (const Ref<Particles>& below : child.FindAll<Particles>(Search::Everything)) action(*below);
}

void Particles::OnEnabled() {
    // A loop that has waited while inactive goes on from where it was instead of starting anew.
    if (playOnEnabled && !playing) Play();
}

void Particles::Play() {
    ForAllBelow([](Particles& below) { below.Play(); });
    playing = true;
    time = due = 0;
    // Needed even if `burst` is 0, because Emit connects Step, and without that nothing would ever
    // appear.
    Emit(burst);
}

void Particles::Stop() {
    ForAllBelow([](Particles& below) { below.Stop(); });
    playing = false;
}

void Particles::Clear() {
    ForAllBelow([](Particles& below) { below.Clear(); });
    particles.clear();
    Redraw();
}

bool Particles::IsAlive() const {
    bool alive = playing || !particles.empty();
    // Reads the fields of those below directly. They may keep this one alive, and its Step
    // connected, long after its own particles are gone.
    if (!alive) ForAllBelow([&alive](const Particles& below) { alive |= below.playing || !below.particles.empty(); });
    return alive;
}

void Particles::Emit(int count) {
    if (!isConnected) {
        motion = Runtime::Get().MotionStep.Connect(*this, &Particles::Step);
        isConnected = true;
        // Otherwise the first step would count all the time since the last connection.
        lastNow = Time::Now();
    }
    particles.reserve(std::size_t(std::max(maximum, 0)));
    const Matrix& world = GetNode().World();
    // What exceeds `maximum` is lost, not put off: with 195 of 200 there, a count of 10 adds 5.
    for (; count > 0 && int(particles.size()) < maximum; --count) {
        Random& random = Random::Shared();
        const float towards = direction.Pick() * std::numbers::pi_v<float> / 180;
        Particle born{};
        born.place = Vector3(random.Range(-0.5f, 0.5f) * area.x, random.Range(-0.5f, 0.5f) * area.y);
        born.speed = Vector3(std::cos(towards), std::sin(towards)) * speed.Pick();
        born.angle = angle.Pick();
        born.spin = spin.Pick();
        born.size = size.Pick();
        born.life = life.Pick();
        // Place, speed and size are converted once, at birth, so later movements of the node do
        // not reach the particle. The size follows the scale of the x axis.
        if (inWorld) {
            born.place = world * born.place;
            born.speed = world.Direction(born.speed);
            born.size *= world.x.Length();
        }
        particles.push_back(born);
    }
    Redraw();
}

void Particles::Step() {
    // `lastNow` is moved on before the return below, so the time spent waiting is not made up for
    // afterwards.
    const float seconds = float(Time::Now() - std::exchange(lastNow, Time::Now()));
    if (playing && loop && !GetNode().IsActiveInTree()) return;
    // Before Emit, so that new particles are first shown at age 0 and at the place of their birth.
    Move(seconds);
    if (playing) {
        time += seconds;
        // The fraction is kept for the next step: a rate of 10 over 0.25 seconds makes 2.5, so 2
        // appear and 0.5 stays due.
        due += rate * seconds;
        const int count = int(due);
        due -= float(count);
        Emit(count);
        if (time >= duration) {
            playing = loop;
            // Keeps what goes beyond the end: 1.1 seconds with a duration of 1 leave 0.1. A
            // duration of 0 would make fmod return no number.
            time = duration > 0 ? std::fmod(time, duration) : 0;
            if (loop) Emit(burst);
        }
    }
    if (IsAlive()) return;
    // All of this comes before Finished, so that a listener can call Play and get a new connection
    // that stays.
    isConnected = false;
    motion.Disconnect();
    Finished.Raise();
}

void Particles::Move(float seconds) {
    if (particles.empty()) return;
    for (Particle& particle : particles) {
        // The speed changes first and the place then uses the new speed: from rest, a gravity of
        // 10 over 0.1 seconds gives a speed of 1 and a way of 0.1.
        particle.speed += Vector3(gravity * seconds);
        particle.place += particle.speed * seconds;
        particle.angle += particle.spin * seconds;
        particle.age += seconds;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });
    Redraw();
}

void Particles::Draw(DrawingList& list, const Matrix& world, const Paint& paint) {
    const Sprite* picture = sprite.empty() ? nullptr : Runtime::Get().Sprites().Find(sprite);
    // Height for a width of 1: a picture of 64 by 32 gives 0.5, and without a picture it is a
    // square.
    const float height = picture && picture->size.x > 0 ? picture->size.y / picture->size.x : 1;
    for (const Particle& particle : particles) {
        const float part = particle.age / particle.life;
        // A curve without keys gives 0, which would hide the particles, so it counts as 1 here. A
        // gradient without keys gives white and needs no such case.
        const float width = particle.size * (sizeOverLife.IsEmpty() ? 1 : sizeOverLife.At(part));
        const Matrix place = Matrix::Placing(particle.place, {0, 0, particle.angle}, {1, 1, 1});
        const Rect rect = Rect::Around({}, {width, width * height});
        Paint own = paint;
        own.color = paint.color * colorOverLife.At(part);
        const Matrix transform = inWorld ? place : world * place;
        // A sprite that is named but not found draws nothing; the plain square is only for an
        // empty name.
        if (picture)
            list.DrawSprite(transform, *picture, rect, own);
        else if (sprite.empty())
            list.DrawRect(transform, rect, own);
    }
}
