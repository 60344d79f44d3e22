#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

struct sf_private_tag;

// Sound that is read piece by piece, as samples of 16 bits. The samples of both channels alternate.
class SoundFeed {
  public:
    virtual ~SoundFeed() = default;
    virtual int Channels() const = 0;  // 1 or 2
    virtual int Rate() const = 0;
    // The next `count` frames, or as many as are left. If it loops, it goes on from the beginning instead.
    virtual std::vector<std::int16_t> Read(std::int64_t count, bool loop) = 0;
    virtual void GoTo(float seconds) = 0;  // from its beginning
};

// A sound file that is read from its beginning.
class SoundReader : public SoundFeed {
  public:
    // Throws std::runtime_error when it cannot be read.
    explicit SoundReader(const std::filesystem::path& file);

    int Channels() const override { return channels; }
    int Rate() const override { return rate; }
    std::int64_t Frames() const { return frames; }  // samples per channel

    std::vector<std::int16_t> Read(std::int64_t count, bool loop = false) override;
    void GoTo(float seconds) override;

  private:
    struct Close {
        void operator()(sf_private_tag* open) const;
    };
    std::unique_ptr<sf_private_tag, Close> file;
    int channels = 0;
    int rate = 0;
    std::int64_t frames = 0;
};

// A sound by its path below assets/, without extension: "sounds/pop". Short ones stay decoded after they were played.
struct SoundClip {
    std::string path;
    std::filesystem::path file;
    float length = 0;     // seconds
    unsigned buffer = 0;  // OpenAL's; none for long sounds, which are read while they play
};
