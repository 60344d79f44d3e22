#pragma once

#include <filesystem>
#include <optional>
#include <string_view>

namespace GeneralUtilities {

// Whether assets lie in the game's package, where other programs cannot open them.
#ifdef __ANDROID__
inline constexpr bool AssetsArePacked = true;
#else
inline constexpr bool AssetsArePacked = false;
#endif

// An asset, by its path with extension, as a file that others can read: itself, or a copy below `dataFolder`, which is
// made once. None when there is no such asset or it could not be copied.
std::optional<std::filesystem::path> ExtractStreamingAssetFilePath(std::string_view streamingAssetPath,
                                                                   const std::filesystem::path& dataFolder,
                                                                   bool isPacked = AssetsArePacked);

}  // namespace GeneralUtilities
