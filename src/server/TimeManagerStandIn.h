#pragma once

#include "server/TimeManager.h"

using TimeManagerStandIn = TimeManager;
