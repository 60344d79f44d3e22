/*
 * Chooses a decoder by a file's first bytes and turns the result into a Picture. PNG goes to
 * FromPng, the bytes FF D8 lead to ReadJpeg, and everything else is offered to ReadWebP. Both
 * readers compare the size with Picture::LargestSide before they allocate, and return a block of
 * RGBA rows without gaps, or null. LoadAny owns that block while it copies it, and multiplies the
 * alpha in last.
 */
#include <algorithm>
#include <csetjmp>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <jpeglib.h>
#include <memory>
#include <webp/decode.h>

#include "runtime/drawing/Picture.h"
#include "runtime/storage/AssetFile.h"

namespace {

// The readers allocate with malloc, so the block has to go back through free and not through
// delete.
struct Freed {
    void operator()(std::uint8_t* pixels) const { std::free(pixels); }
};
using Pixels = std::unique_ptr<std::uint8_t, Freed>;

// If a file is broken, libjpeg leaves with a longjmp, so nothing in ReadJpeg may need a destructor.
struct JpegErrors {
    // Has to stay the first member: LeaveJpeg gets a pointer to it and casts that to the whole
    // JpegErrors.
    jpeg_error_mgr base;
    std::jmp_buf jump;
};
void LeaveJpeg(j_common_ptr info) { std::longjmp(reinterpret_cast<JpegErrors*>(info->err)->jump, 1); }
void SayNothing(j_common_ptr) {}

std::uint8_t* ReadJpeg(const std::uint8_t* file, std::size_t size, int* width, int* height) {
    jpeg_decompress_struct jpeg;
    JpegErrors errors;
    // Volatile because it changes after setjmp; otherwise its value would be indeterminate after
    // the jump, and free could get a wrong pointer.
    std::uint8_t* volatile pixels = nullptr;
    jpeg.err = jpeg_std_error(&errors.base);
    errors.base.error_exit = LeaveJpeg;
    errors.base.output_message = SayNothing;
    // Zero on the first pass and 1 when LeaveJpeg jumps back here, so every failure below ends in
    // this one cleanup.
    if (setjmp(errors.jump)) {
        jpeg_destroy_decompress(&jpeg);
        std::free(pixels);
        return nullptr;
    }
    jpeg_create_decompress(&jpeg);
    jpeg_mem_src(&jpeg, file, size);
    jpeg_read_header(&jpeg, TRUE);
    if (jpeg.image_width > Picture::LargestSide || jpeg.image_height > Picture::LargestSide)
        LeaveJpeg(j_common_ptr(&jpeg));
    // An extension of libjpeg-turbo: it writes four bytes a pixel with an alpha of 255, which is
    // why the stride is four times the width.
    jpeg.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&jpeg);
    const std::size_t stride = std::size_t(jpeg.output_width) * 4;
    pixels = static_cast<std::uint8_t*>(std::malloc(stride * jpeg.output_height));
    if (!pixels) LeaveJpeg(j_common_ptr(&jpeg));
    while (jpeg.output_scanline < jpeg.output_height) {
        JSAMPROW row = pixels + stride * jpeg.output_scanline;
        jpeg_read_scanlines(&jpeg, &row, 1);
    }
    *width = int(jpeg.output_width);
    *height = int(jpeg.output_height);
    jpeg_finish_decompress(&jpeg);
    jpeg_destroy_decompress(&jpeg);
    return pixels;
}

std::uint8_t* ReadWebP(const std::uint8_t* file, std::size_t size, int* width, int* height) {
    if (!WebPGetInfo(file, size, width, height)) return nullptr;
    if (*width > Picture::LargestSide || *height > Picture::LargestSide) return nullptr;
    const std::size_t stride = std::size_t(*width) * 4;
    const std::size_t bytes = stride * std::size_t(*height);
    auto* pixels = static_cast<std::uint8_t*>(std::malloc(bytes));
    if (pixels && WebPDecodeRGBAInto(file, size, pixels, bytes, int(stride))) return pixels;
    std::free(pixels);
    return nullptr;
}

}  // namespace

std::optional<Picture> Picture::LoadAny(const std::filesystem::path& path) {
    const std::string file = ReadFile(path).value_or("");
    if (file.starts_with("\x89PNG")) return FromPng(std::as_bytes(std::span(file)));
    int width = 0;
    int height = 0;
    const auto* bytes = reinterpret_cast<const std::uint8_t*>(file.data());
    const auto read = file.starts_with("\xff\xd8") ? ReadJpeg : ReadWebP;
    const Pixels pixels(read(bytes, file.size(), &width, &height));
    if (!pixels) return {};
    Picture picture(width, height);
    std::copy_n(pixels.get(), picture.pixels.size(), picture.pixels.begin());
    picture.MultiplyAlphaIn();
    return picture;
}
