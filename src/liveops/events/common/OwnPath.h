#pragma once

#include <string>
#include <string_view>

// The path of an asset that the server names. Only what lies in the event's own folder is the server's to open; for
// anything else it throws, so that the event is not played.
std::string OwnPath(std::string_view folder, const std::string& path);
bool IsOwnPath(std::string_view folder, const std::string& path);  // for what the event can do without
