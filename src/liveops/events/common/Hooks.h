#pragma once

#include "ui/level/HookContainer.h"

// Hangs an event's badge on a popup, at its own priority or the next free one. Two events with the same template may
// run at once, and a container refuses a second item with the same priority.
void HangOn(HookContainer& hooks, HookItem& hook);
