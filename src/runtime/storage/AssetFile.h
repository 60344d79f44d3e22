#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// Assets that were downloaded lie under the same paths as those that came with the game, and are found before them.
void SetDownloadedAssets(std::filesystem::path folder);  // an empty path means that there are none

// Where an asset lies, by its path with extension. It may not exist.
std::filesystem::path AssetFile(const std::filesystem::path& shipped, std::string_view path);

// The whole content of a file; none if there is no such file.
std::optional<std::string> ReadFile(const std::filesystem::path& file);
