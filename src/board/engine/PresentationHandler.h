#pragma once

#include "kit/Living.h"

// The base of every port through which the rules drive the view. Each call that takes a Delegate answers it exactly
// once: at once, or between two frames when the animation is over. The system that waits is the delegate's owner.
class PresentationHandler : public virtual Living {};
