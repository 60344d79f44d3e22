#pragma once

#include <string_view>

// Whether a link leads to a page of the web: http or https, and a host.
bool IsWebLink(std::string_view link);
