#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

// None when it cannot be read.
std::optional<std::string> ReadTextFile(const std::filesystem::path& file);

// The JSON files right in a folder, by name; none when there is no such folder.
std::vector<std::filesystem::path> JsonFilesIn(const std::filesystem::path& folder);
