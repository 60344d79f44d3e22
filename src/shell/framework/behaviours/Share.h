#pragma once

// The share that `part` has of `whole`. 0 of 0 is 0: an empty bar, a cycle without length.
inline float Share(float part, float whole) { return part == 0 ? 0 : part / whole; }
