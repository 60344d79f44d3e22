#pragma once

#include <string>
#include <string_view>

// The text as a value in a URL: everything but letters, digits and "-_.~" is percent-encoded.
std::string UrlEncoded(std::string_view text);
