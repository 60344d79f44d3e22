#include "runtime/storage/AssetFile.h"

#include <fstream>

namespace {
std::filesystem::path downloaded;
}

void SetDownloadedAssets(std::filesystem::path folder) { downloaded = std::move(folder); }

std::filesystem::path AssetFile(const std::filesystem::path& shipped, std::string_view path) {
    if (!downloaded.empty())
        if (std::filesystem::path file = downloaded / path; std::filesystem::exists(file)) return file;
    return shipped / path;
}

std::optional<std::string> ReadFile(const std::filesystem::path& file) {
    std::error_code missing;
    const std::uintmax_t size = std::filesystem::file_size(file, missing);
    if (missing) return {};
    std::ifstream stream(file, std::ios::binary);
    if (!stream) return {};
    std::string content(size, '\0');  // read at once: letter by letter would take a tenth of a picture's loading time
    stream.read(content.data(), std::streamsize(size));
    content.resize(std::size_t(stream.gcount()));
    return content;
}
