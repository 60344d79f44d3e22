#pragma once

// How much of the whole a part is. Nothing of nothing is nothing: an empty bar, a cycle without length.
inline float Share(float part, float whole) { return part == 0 ? 0 : part / whole; }
