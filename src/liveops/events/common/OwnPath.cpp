#include "liveops/events/common/OwnPath.h"

#include <fmt/format.h>
#include <stdexcept>

bool IsOwnPath(std::string_view folder, const std::string& path) {
    return (path + '/').starts_with(std::string(folder) + '/') && path.find("..") == path.npos;
}

std::string OwnPath(std::string_view folder, const std::string& path) {
    if (!IsOwnPath(folder, path)) throw std::invalid_argument(fmt::format("\"{}\" does not lie in {}", path, folder));
    return path;
}
