/*
 * Reads whole files and lists the JSON files of a folder, with an empty result when the file or
 * folder cannot be opened.
 */
#include "board/model/config/TextFile.h"

#include <algorithm>
#include <fstream>
#include <iterator>

std::optional<std::string> ReadTextFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) return {};
    std::string text(std::istreambuf_iterator<char>(stream), {});
    return stream.bad() ? std::nullopt : std::optional(std::move(text));
}

std::vector<std::filesystem::path> JsonFilesIn(const std::filesystem::path& folder) {
    std::vector<std::filesystem::path> files;
    std::error_code missing;
    // With an error code, a missing folder gives the end iterator, so the loop does not run.
    for (const auto& entry : std::filesystem::directory_iterator(folder, missing))
        if (entry.path().extension() == ".json") files.push_back(entry.path());
    // Directory order is unspecified.
    std::ranges::sort(files);
    return files;
}
