#include "runtime/sound/SoundClip.h"

#include <sndfile.h>
#include <stdexcept>

void SoundReader::Close::operator()(sf_private_tag* open) const { sf_close(open); }

SoundReader::SoundReader(const std::filesystem::path& path) {
    SF_INFO info{};
    file.reset(sf_open(path.c_str(), SFM_READ, &info));
    if (!file) throw std::runtime_error(sf_strerror(nullptr));
    if (info.channels > 2) throw std::runtime_error("more than two channels");
    if (info.frames <= 0) throw std::runtime_error("empty");
    channels = info.channels;
    rate = info.samplerate;
    frames = info.frames;
}

std::vector<std::int16_t> SoundReader::Read(std::int64_t count, bool loop) {
    std::vector<std::int16_t> samples(std::size_t(count * channels));
    std::int64_t done = 0;
    bool isAtStart = false;  // a damaged file may give nothing even there
    while (done < count) {
        const std::int64_t read = sf_readf_short(file.get(), samples.data() + done * channels, count - done);
        done += read;
        if (read <= 0 && (!loop || isAtStart || sf_seek(file.get(), 0, SEEK_SET) != 0)) break;
        isAtStart = read <= 0;
    }
    samples.resize(std::size_t(done * channels));
    return samples;
}

void SoundReader::GoTo(float seconds) { sf_seek(file.get(), sf_count_t(seconds * float(rate)), SEEK_SET); }
