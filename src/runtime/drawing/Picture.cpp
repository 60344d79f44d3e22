/*
 * Reads and writes PNG pictures through libpng. In memory the colours are multiplied by their
 * alpha: FromPng does this once after decoding, and Save undoes it on a copy. Load and LoadSize
 * log why they fail, while FromPng only returns nothing.
 */
#include "runtime/drawing/Picture.h"

#include <cstring>
#include <fmt/format.h>
#include <png.h>

#include "kit/Log.h"
#include "runtime/storage/AssetFile.h"

std::optional<Picture> Picture::Load(const std::filesystem::path& path) {
    const std::optional<std::string> file = ReadFile(path);
    if (!file) {
        LogError(fmt::format("{}: no such picture", path.string()));
        return {};
    }
    std::optional<Picture> picture = FromPng(std::as_bytes(std::span(*file)));
    if (!picture) LogError(fmt::format("{}: not a PNG picture that can be read", path.string()));
    return picture;
}

std::optional<Picture> Picture::LoadSize(const std::filesystem::path& path) {
    png_image image = {};
    image.version = PNG_IMAGE_VERSION;
    const bool isPng = png_image_begin_read_from_file(&image, path.c_str());
    // Releases only libpng's working data, so the width and height can still be read below.
    png_image_free(&image);
    if (!isPng || image.width > LargestSide || image.height > LargestSide) {
        const bool exists = std::filesystem::exists(path);
        LogError(
            fmt::format("{}: {}", path.string(), exists ? "not a PNG picture that can be read" : "no such picture"));
        return {};
    }
    // Has a width and a height but no pixels, which were not decoded.
    Picture size;
    size.width = int(image.width);
    size.height = int(image.height);
    return size;
}

std::optional<Picture> Picture::FromPng(std::span<const std::byte> file) {
    png_image image = {};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) return {};
    // Checked before the pixels are allocated, so a header with huge numbers cannot ask for that
    // much memory.
    if (image.width > LargestSide || image.height > LargestSide) {
        png_image_free(&image);
        return {};
    }
    image.format = PNG_FORMAT_RGBA;
    Picture picture(int(image.width), int(image.height));
    // Releases the image whether it succeeds or not, so no png_image_free follows. The 0 stands
    // for rows without gaps.
    if (!png_image_finish_read(&image, nullptr, picture.pixels.data(), 0, nullptr)) return {};
    picture.MultiplyAlphaIn();
    return picture;
}

void Picture::MultiplyAlphaIn() {
    for (std::size_t i = 0; i < pixels.size(); i += 4) {
        std::uint8_t* pixel = &pixels[i];
        const int alpha = pixel[3];
        if (alpha == 255) continue;
        if (alpha == 0) {
            std::memset(pixel, 0, 4);
            continue;
        }
        // Adding 127 rounds to the nearest number: 200 at an alpha of 128 becomes 100. A second
        // run would darken the colours again.
        for (int part = 0; part < 3; part++) pixel[part] = std::uint8_t((pixel[part] * alpha + 127) / 255);
    }
}

bool Picture::Save(const std::filesystem::path& path) const {
    std::vector<std::uint8_t> plain = pixels;
    for (std::size_t i = 0; i < plain.size(); i += 4) {
        const int alpha = plain[i + 3];
        // There is nothing to divide by. For the others, 100 at an alpha of 128 gives 199, so the
        // rounding can cost a step. A colour brighter than its alpha, such as 200 at 100, would
        // give 510 and is held at 255.
        if (alpha == 0) continue;
        for (int part = 0; part < 3; part++)
            plain[i + part] = std::uint8_t(std::min(255, (plain[i + part] * 255 + alpha / 2) / alpha));
    }
    png_image image = {};
    image.version = PNG_IMAGE_VERSION;
    image.width = unsigned(width);
    image.height = unsigned(height);
    image.format = PNG_FORMAT_RGBA;

    std::error_code error;
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path(), error);
    // The picture is written beside its final place and then renamed, so a failed write leaves an
    // older picture at that path untouched.
    const std::filesystem::path beside = path.string() + ".part";
    if (png_image_write_to_file(&image, beside.c_str(), 0, plain.data(), 0, nullptr)) {
        std::filesystem::rename(beside, path, error);
        if (!error) return true;
    }
    // Reached when either the writing or the renaming fails. An error in making the directories
    // shows up here too, as the file cannot be written then.
    LogError(fmt::format("{}: the picture could not be written", path.string()));
    std::filesystem::remove(beside, error);
    return false;
}
