#include "runtime/storage/AssetFile.h"

namespace {
std::filesystem::path downloaded;
}

void SetDownloadedAssets(std::filesystem::path folder) { downloaded = std::move(folder); }

std::filesystem::path AssetFile(const std::filesystem::path& shipped, std::string_view path) {
    if (!downloaded.empty())
        if (std::filesystem::path file = downloaded / path; std::filesystem::exists(file)) return file;
    return shipped / path;
}
