#include "ui/JoySystem.h"

#include <algorithm>

#include "foundation/base/PersistentTypes.h"

void JoySystem::SetPlayerJoy(bool enjoying) {
    const PersistentInt joyValue("joyValue");
    joyValue.Set(std::max(joyValue.Get(3) + (enjoying ? 1 : -1), 0));
}
