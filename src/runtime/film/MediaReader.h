#pragma once

#include <filesystem>
#include <memory>

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVPacket;
struct AVStream;

// The pictures or the sound of a film file, decoded piece by piece.
class MediaReader {
  public:
    enum class Kind { Pictures, Sound };

    // Throws std::runtime_error when there is none of that kind, or none that can be decoded.
    MediaReader(const std::filesystem::path& file, Kind kind);

    const AVCodecContext& Decoder() const { return *decoder; }
    double Length() const;     // seconds, of the whole film
    double FrameRate() const;  // of pictures
    bool HasSound() const;     // in the same file

    // The next picture or piece of sound, valid until the next call; nullptr at the end. Damaged ones are left out.
    const AVFrame* Next();
    double TimeOf(const AVFrame& frame) const;  // seconds from the beginning
    // Goes to the last place before that time from which the file can be decoded.
    void Seek(double seconds);

  private:
    struct Free {
        void operator()(AVFormatContext* file) const;
        void operator()(AVCodecContext* decoder) const;
        void operator()(AVFrame* frame) const;
        void operator()(AVPacket* packet) const;
    };
    std::unique_ptr<AVFormatContext, Free> container;
    std::unique_ptr<AVCodecContext, Free> decoder;
    std::unique_ptr<AVFrame, Free> frame;
    std::unique_ptr<AVPacket, Free> packet;
    AVStream* stream = nullptr;
};
