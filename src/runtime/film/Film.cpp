/*
 * Decodes a film file into RGBA pictures and 16-bit stereo sound. The two run apart: `Film` reads
 * the pictures with one reader, and each feed from `OpenSound` opens the file again with its own,
 * so neither moves the other's position. For pictures, one is kept decoded ahead in `next`, which
 * is null when there are no more, and is converted once it is due.
 */
#include "runtime/film/Film.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <stdexcept>

#include "kit/Log.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace {

// Seconds. To get farther ahead than this, it is quicker to begin again at a key frame.
constexpr double LongestCatchUp = 1;

// Hands out samples from `ready` and decodes more only when they run short. `GoTo` counts from
// `from`, but `SkipTo` from the beginning of the film: with `from` at 10, GoTo(2) skips to 12.
class FilmSound : public SoundFeed {
  public:
    FilmSound(const std::filesystem::path& file, double from) : sound(file, MediaReader::Kind::Sound), from(from) {
        const AVCodecContext& decoder = sound.Decoder();
        rate = decoder.sample_rate;
        AVChannelLayout given = decoder.ch_layout, stereo{};
        av_channel_layout_default(&stereo, Channels());
        SwrContext* made = nullptr;
        if (swr_alloc_set_opts2(&made, &stereo, AV_SAMPLE_FMT_S16, rate, &given, decoder.sample_fmt, rate, 0, nullptr) <
            0)
            throw std::runtime_error("its sound has an unknown form");
        converter.reset(made);
        if (swr_init(made) < 0) throw std::runtime_error("its sound has an unknown form");
        if (from > 0) SkipTo(from);
    }
    int Channels() const override { return 2; }
    int Rate() const override { return rate; }
    std::vector<std::int16_t> Read(std::int64_t count, bool) override {
        // Each count takes two values, left and right, so 1024 needs 2048. At the end of the file
        // fewer come back, and at last none.
        while (std::ssize(ready) < count * Channels() && Decode(sound.Next())) {
        }
        const auto end = ready.begin() + std::min<std::ptrdiff_t>(count * Channels(), std::ssize(ready));
        std::vector<std::int16_t> samples(ready.begin(), end);
        ready.erase(ready.begin(), end);
        return samples;
    }
    void GoTo(float seconds) override { SkipTo(from + seconds); }

  private:
    struct Free {
        void operator()(SwrContext* one) const { swr_free(&one); }
    };

    bool Decode(const AVFrame* piece) {
        if (!piece) return false;
        const std::size_t before = ready.size();
        // The rate stays the same, so there is room for as many samples as the piece has. What the
        // converter did not fill is cut off again; on an error its result is negative and nothing
        // is added.
        ready.resize(before + std::size_t(piece->nb_samples) * Channels());
        auto* to = reinterpret_cast<std::uint8_t*>(ready.data() + before);
        const int converted = swr_convert(converter.get(), &to, piece->nb_samples,
                                          const_cast<const std::uint8_t**>(piece->extended_data), piece->nb_samples);
        ready.resize(before + std::size_t(std::max(converted, 0)) * Channels());
        return true;
    }
    void SkipTo(double seconds) {
        ready.clear();
        sound.Seek(seconds);
        // Drops pieces that end before the time and keeps the one that reaches it as a whole. With
        // pieces of 0.02 seconds, a skip to 1.05 drops the one from 1.02 and begins with the one
        // from 1.04.
        const AVFrame* piece = sound.Next();
        while (piece && sound.TimeOf(*piece) + double(piece->nb_samples) / rate < seconds) piece = sound.Next();
        Decode(piece);
    }

    MediaReader sound;
    const double from;
    int rate = 0;
    std::unique_ptr<SwrContext, Free> converter;
    std::vector<std::int16_t> ready;
};

}  // namespace

void Film::Free::operator()(SwsContext* one) const { sws_freeContext(one); }

Film::Film(const std::filesystem::path& path)
    : file(path), pictures(path, MediaReader::Kind::Pictures), frameRate(pictures.FrameRate()) {
    if (!(frameRate > 0) || !(pictures.Length() > 0)) throw std::runtime_error("it has no length");
    frameCount = std::max<std::int64_t>(std::llround(pictures.Length() * frameRate), 1);
    next = pictures.Next();
    if (!next) throw std::runtime_error("it has no pictures");
}

int Film::Width() const { return pictures.Decoder().width; }
int Film::Height() const { return pictures.Decoder().height; }

bool Film::ReadPicture(double seconds, std::uint8_t* pixels) {
    if (seconds < shown || (next && seconds > pictures.TimeOf(*next) + LongestCatchUp)) {
        pictures.Seek(seconds);
        next = pictures.Next();
        // Below 0 no picture counts as shown, so the loop takes the first one after the jump even
        // if it is not due yet.
        shown = -1;
    }
    // A picture is shown until the next one is due, give or take half a frame.
    const double due = seconds + 0.5 / frameRate;
    // At 25 frames a second half a frame is 0.02 seconds, so at 0.99 the picture for 1.00 is due.
    // If several are due, each overwrites `pixels` and the last one stays.
    bool isNew = false;
    while (next && (shown < 0 || pictures.TimeOf(*next) <= due)) {
        shown = pictures.TimeOf(*next);
        Convert(pixels);
        next = pictures.Next();
        isNew = true;
    }
    return isNew;
}

void Film::Convert(std::uint8_t* pixels) {
    const int width = Width(), height = Height();
    // sws_getCachedContext returns the old converter if nothing has changed and frees it
    // otherwise, so it must be released to it first.
    converter.reset(sws_getCachedContext(converter.release(), next->width, next->height, AVPixelFormat(next->format),
                                         width, height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
    const int rowLength = width * 4;
    if (converter) sws_scale(converter.get(), next->data, next->linesize, 0, next->height, &pixels, &rowLength);
}

std::unique_ptr<SoundFeed> Film::OpenSound(double seconds) const {
    if (!pictures.HasSound()) return nullptr;
    try {
        return std::make_unique<FilmSound>(file, seconds);
    } catch (const std::runtime_error& reason) {
        LogWarning(fmt::format("{} plays silently: {}", file.string(), reason.what()));
        return nullptr;
    }
}
