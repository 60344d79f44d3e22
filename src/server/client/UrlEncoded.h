#pragma once

#include <string>
#include <string_view>

// The text as a value in an address: all but letters, digits and "-_.~" as percent signs and bytes.
std::string UrlEncoded(std::string_view text);
