#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>

#include "runtime/film/MediaReader.h"
#include "runtime/sound/SoundClip.h"

struct SwsContext;

// A film file. Gives the picture and the sound at any time of the film.
class Film {
  public:
    // Throws std::runtime_error when it cannot be played.
    explicit Film(const std::filesystem::path& file);

    int Width() const;
    int Height() const;
    double FrameRate() const { return frameRate; }
    std::int64_t FrameCount() const { return frameCount; }  // at least 1
    double Length() const { return double(frameCount) / frameRate; }

    // Writes the picture at that time to `pixels` (red, green, blue, alpha, rows from the top) and returns true, but
    // only if it is a different picture from the last one.
    bool ReadPicture(double seconds, std::uint8_t* pixels);
    // The sound from that time on; none for a silent film.
    std::unique_ptr<SoundFeed> OpenSound(double seconds) const;

  private:
    void Convert(std::uint8_t* pixels);

    struct Free {
        void operator()(SwsContext* converter) const;
    };
    std::filesystem::path file;
    MediaReader pictures;
    double frameRate;
    std::int64_t frameCount;
    const AVFrame* next = nullptr;  // already decoded, but not due yet
    double shown = -1;              // the time of the last picture
    std::unique_ptr<SwsContext, Free> converter;
};
