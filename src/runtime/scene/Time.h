#pragma once

#include <cstdint>

// Game time is the sum of the frames' times, each multiplied by the scale; real time ignores the scale.
class Time {
  public:
    static constexpr float FixedStep = 0.02f;

    static float Delta() { return delta; }  // of this frame; in FixedUpdate the fixed step
    static float RealDelta() { return realDelta; }
    static double Now() { return now; }
    static double RealNow() { return realNow; }
    static std::int64_t Frame() { return frame; }

    static float Scale() { return scale; }
    static void SetScale(float value);  // 0 (everything stands still) to 8

  private:
    friend class Runtime;
    static void Restart();
    static void Advance(float seconds);

    static inline float delta = 0;
    static inline float realDelta = 0;
    static inline double now = 0;
    static inline double realNow = 0;
    static inline std::int64_t frame = 0;
    static inline float scale = 1;
};
