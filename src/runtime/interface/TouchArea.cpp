#include "runtime/interface/TouchArea.h"

#include "kit/Type.h"

const Named<TouchArea, Graphic> named("Runtime.TouchArea");
