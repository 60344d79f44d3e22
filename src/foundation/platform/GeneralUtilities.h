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

// Gives an asset as a file that other programs can read: itself or, if assets are packed, a copy below `dataFolder`,
// which is made once. The path includes the extension. None when there is no such asset or it could not be copied.
std::optional<std::filesystem::path> ExtractStreamingAssetFilePath(std::string_view streamingAssetPath,
                                                                   const std::filesystem::path& dataFolder,
                                                                   bool isPacked = AssetsArePacked);

}  // namespace GeneralUtilities
