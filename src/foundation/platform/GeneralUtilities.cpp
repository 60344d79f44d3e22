/*
 * Finds an asset as an ordinary file, copying it out of the package first where needed. The copy
 * is written under a temporary name and renamed when complete, so a file found at the target path
 * is taken as finished.
 */
#include "foundation/platform/GeneralUtilities.h"

#include <SDL2/SDL_rwops.h>
#include <fmt/format.h>
#include <fstream>
#include <memory>

#include "kit/Log.h"
#include "runtime/scene/Runtime.h"

namespace fs = std::filesystem;

namespace {

// Writes the whole file or nothing.
bool Write(const fs::path& target, const void* data, std::size_t size) {
    std::error_code error;
    fs::create_directories(target.parent_path(), error);
    const fs::path beside = target.string() + ".part";
    std::ofstream file(beside, std::ios::binary);
    file.write(static_cast<const char*>(data), static_cast<std::streamsize>(size));
    // Closing writes out what is still buffered, so the check below also notices a failure at the
    // very end, such as a full disk.
    file.close();
    if (file) fs::rename(beside, target, error);
    if (file && !error) return true;
    fs::remove(beside, error);
    return false;
}

}  // namespace

std::optional<fs::path> GeneralUtilities::ExtractStreamingAssetFilePath(std::string_view streamingAssetPath,
                                                                        const fs::path& dataFolder, bool isPacked) {
    const fs::path asset = Runtime::Get().Assets() / streamingAssetPath;
    if (!isPacked) return fs::exists(asset) ? std::optional(asset) : std::nullopt;

    const fs::path target = dataFolder / streamingAssetPath;
    if (fs::exists(target)) return target;
    std::size_t size = 0;
    // SDL can read from inside an Android package, which std::filesystem cannot. The buffer
    // belongs to SDL, so it is released with SDL_free.
    const std::unique_ptr<void, void (*)(void*)> data(SDL_LoadFile(asset.c_str(), &size), SDL_free);
    if (data && Write(target, data.get(), size)) return target;
    LogWarning(fmt::format("{} cannot be copied to {}", asset.string(), target.string()));
    return {};
}
