#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <vector>

// Pixels in memory: rows from the top, each pixel red, green, blue and alpha, with the colours multiplied by alpha.
class Picture {
  public:
    Picture() = default;
    Picture(int width, int height) : width(width), height(height), pixels(std::size_t(width) * height * 4) {}

    // None if the file is missing or not a PNG file; the log says why.
    static std::optional<Picture> Load(const std::filesystem::path& path);
    // The same, but reads only the size and no pixels.
    static std::optional<Picture> LoadSize(const std::filesystem::path& path);
    static std::optional<Picture> FromPng(std::span<const std::byte> file);
    // For pictures from elsewhere: reads PNG, JPEG or WebP, whatever the file is called. None if it cannot be read.
    static std::optional<Picture> LoadAny(const std::filesystem::path& path);
    // False when it could not be written; then no file is left under that name.
    bool Save(const std::filesystem::path& path) const;

    int Width() const { return width; }
    int Height() const { return height; }
    static constexpr int LargestSide = 4096;  // the limit of many phones; keeps hostile files from taking all memory

    std::uint8_t* At(int x, int y) { return &pixels[(std::size_t(y) * width + x) * 4]; }
    const std::uint8_t* At(int x, int y) const { return &pixels[(std::size_t(y) * width + x) * 4]; }

  private:
    void MultiplyAlphaIn();

    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;
};
