#pragma once

#include <string>
#include <string_view>

// Returns the path of an asset that the server has named. The server may only name assets in the event's own folder.
// For any other path this throws, so that the event is not played.
std::string OwnPath(std::string_view folder, const std::string& path);
bool IsOwnPath(std::string_view folder, const std::string& path);  // for assets that the event can do without
