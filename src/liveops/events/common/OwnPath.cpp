#include "liveops/events/common/OwnPath.h"

#include <fmt/format.h>
#include <stdexcept>

std::string OwnPath(std::string_view folder, const std::string& path) {
    if (!(path + '/').starts_with(std::string(folder) + '/') || path.find("..") != path.npos)
        throw std::invalid_argument(fmt::format("\"{}\" does not lie in {}", path, folder));
    return path;
}
