#pragma once

#include <string_view>

#include "kit/DateTime.h"

// Messages keep their time as the server's text. This converts it for code that calculates with it.
namespace Clan::DateTimeStringToUTCConverter {

// The default DateTime if the text is not a time.
inline DateTime ConvertDateTimeToUTC(std::string_view time) {
    DateTime utc;
    DateTime::FromText(time, utc);
    return utc;
}

}  // namespace Clan::DateTimeStringToUTCConverter
