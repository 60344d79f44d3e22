#pragma once

#include <string_view>

// Whether the link is that of a web page: http or https, followed by a host.
bool IsWebLink(std::string_view link);
