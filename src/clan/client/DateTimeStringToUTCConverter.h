#pragma once

#include <string_view>

#include "kit/DateTime.h"

// Messages keep their time as the server wrote it; this is for whoever counts with it.
namespace Clan::DateTimeStringToUTCConverter {

// "Never" for a text that is no time.
inline DateTime ConvertDateTimeToUTC(std::string_view time) {
    DateTime utc;
    DateTime::FromText(time, utc);
    return utc;
}

}  // namespace Clan::DateTimeStringToUTCConverter
