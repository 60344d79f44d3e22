#pragma once

class Runtime;
class Window;

// Plays the game in its window until it quits: tells the runtime what the device does, steps it once for each picture
// of the display, and sleeps while the game is in the background.
void RunInWindow(Window& window, Runtime& runtime);

// Steps less often than the display shows pictures, as on a slow device; 0: as often.
void SetTargetFrameRate(int framesPerSecond);

// A picture that comes later counts as one of this length, so that a stall is no jump.
inline constexpr float LongestFrame = 0.1f;  // seconds

// The time that a frame took, as the game counts it: whole pictures of the display where it is near them, so that
// motion is even, and never more than the longest. What whole pictures leave out is `owed` to the next frames, little
// by little: a phone that is always a little late would play in slow motion.
float FrameTime(double measured, double displayRate, double& owed);
