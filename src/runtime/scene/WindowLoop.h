#pragma once

class Runtime;
class Window;

// Runs the game in its window until it quits: passes the device's events to the runtime, runs one frame for each
// picture of the display, and sleeps while the game is in the background.
void RunInWindow(Window& window, Runtime& runtime);

// Limits the frame rate, to try the game as on a slow device. 0 means the rate of the display.
void SetTargetFrameRate(int framesPerSecond);

// A frame that took longer counts as this long, so that nothing jumps after a stall.
inline constexpr float LongestFrame = 0.1f;  // seconds

// The time that the game counts for a frame. If the measured time is close to a whole number of display pictures, it is
// rounded to that number, so that motion is even. It is never longer than LongestFrame. What rounding leaves out is
// added to `owed` and made up for little by little in the next frames; otherwise the game would play in slow motion on
// a phone that is always a little late.
float FrameTime(double measured, double displayRate, double& owed);
