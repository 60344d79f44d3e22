#pragma once

#include "runtime/interface/Control.h"

namespace ButtonEx {

// Also fades the button's canvas group, if it has one, so that its texts and pictures look as usable or unusable as the
// button.
void SetInteractable(Button& button, bool interactable);

}  // namespace ButtonEx
