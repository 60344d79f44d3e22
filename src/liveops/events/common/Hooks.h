#pragma once

#include "ui/level/HookContainer.h"

// Hangs an event's badge on a popup, at its priority or next to others that have the same one: two events of one look
// may run at once, and a container refuses the second.
void HangOn(HookContainer& hooks, HookItem& hook);
