/*
 * Gives the clan's log lines a tag type of their own.
 */
#pragma once

#include "foundation/base/DebugPro.h"

namespace Clan {

struct ClanLogTag : LogTag {};

}  // namespace Clan
