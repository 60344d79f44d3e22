#pragma once

#include "kit/Living.h"

// The base of every port through which the rules drive the view. A handler must call each delegate that it is given
// exactly once: either immediately, or between two frames when the animation is over. The delegate's owner is the
// system that waits for the call.
class PresentationHandler : public virtual Living {};
