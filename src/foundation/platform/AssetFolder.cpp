#include "foundation/platform/AssetFolder.h"

#include <algorithm>

#include "runtime/storage/AssetFile.h"

std::optional<std::string> AssetFolder::ReadText(std::string_view path) const {
    return ReadFile(root / (std::string(path) + ".json"));
}

std::vector<std::string> AssetFolder::List(std::string_view folder) const {
    std::vector<std::string> paths;
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(root / folder, missing))
        if (entry.path().extension() == ".json")
            paths.push_back((std::filesystem::path(folder) / entry.path().stem()).generic_string());
    std::ranges::sort(paths);
    return paths;
}
