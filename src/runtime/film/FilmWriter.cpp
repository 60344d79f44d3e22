#include "runtime/film/FilmWriter.h"

#include <algorithm>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/drawing/Picture.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

namespace {

void Require(bool isDone, std::string_view problem, std::string_view detail = {}) {
    if (!isDone) throw std::runtime_error("The film cannot be written: " + std::string(problem).append(detail));
}

struct Free {
    void operator()(AVCodecContext* one) const { avcodec_free_context(&one); }
    void operator()(AVFrame* one) const { av_frame_free(&one); }
    void operator()(AVPacket* one) const { av_packet_free(&one); }
    void operator()(SwsContext* one) const { sws_freeContext(one); }
    void operator()(AVFormatContext* one) const {
        if (one->pb) avio_closep(&one->pb);
        avformat_free_context(one);
    }
};

}  // namespace

struct FilmWriter::Parts {
    struct Track {
        std::unique_ptr<AVCodecContext, Free> encoder;
        std::unique_ptr<AVFrame, Free> frame;
        AVStream* stream = nullptr;
        std::int64_t next = 0;  // the time of the next frame, in the encoder's units
    };

    void Open(Track& track, const char* codec) {
        track.stream = avformat_new_stream(container.get(), nullptr);
        Require(track.stream && avcodec_open2(track.encoder.get(), nullptr, nullptr) >= 0,
                "the encoder cannot be opened: ", codec);
        avcodec_parameters_from_context(track.stream->codecpar, track.encoder.get());
        track.stream->time_base = track.encoder->time_base;
        track.frame.reset(av_frame_alloc());
    }
    void Encode(Track& track, const AVFrame* frame) {
        Require(avcodec_send_frame(track.encoder.get(), frame) >= 0,
                "the encoder refuses a picture or a piece of sound");
        while (avcodec_receive_packet(track.encoder.get(), packet.get()) >= 0) {
            av_packet_rescale_ts(packet.get(), track.encoder->time_base, track.stream->time_base);
            packet->stream_index = track.stream->index;
            Require(av_interleaved_write_frame(container.get(), packet.get()) >= 0, "the disk may be full");
        }
    }

    std::unique_ptr<AVFormatContext, Free> container;
    std::unique_ptr<AVPacket, Free> packet{av_packet_alloc()};
    Track pictures, sound;
    std::unique_ptr<SwsContext, Free> converter;
    std::vector<float> waiting;  // samples that do not fill a piece of sound yet
};

FilmWriter::FilmWriter(const std::filesystem::path& file, const Form& form) : parts(std::make_unique<Parts>()) {
    av_log_set_level(AV_LOG_ERROR);
    AVFormatContext* made = nullptr;
    avformat_alloc_output_context2(&made, nullptr, "webm", file.c_str());
    parts->container.reset(made);

    const auto makeEncoder = [](const char* name) {
        const AVCodec* codec = avcodec_find_encoder_by_name(name);
        Require(codec, "there is no encoder ", name);
        return std::unique_ptr<AVCodecContext, Free>(avcodec_alloc_context3(codec));
    };
    parts->pictures.encoder = makeEncoder("libvpx");
    AVCodecContext& pictures = *parts->pictures.encoder;
    pictures.width = form.width;
    pictures.height = form.height;
    pictures.time_base = {1, form.frameRate};
    pictures.framerate = {form.frameRate, 1};
    pictures.pix_fmt = AV_PIX_FMT_YUV420P;
    pictures.bit_rate = std::int64_t(form.kilobits) * 1000;
    pictures.gop_size = form.frameRate * 2;
    pictures.thread_count = 4;
    av_opt_set(pictures.priv_data, "deadline", "good", 0);
    av_opt_set(pictures.priv_data, "cpu-used", "5", 0);
    parts->Open(parts->pictures, "libvpx");
    AVFrame& picture = *parts->pictures.frame;
    picture.width = form.width;
    picture.height = form.height;
    picture.format = pictures.pix_fmt;
    Require(av_frame_get_buffer(&picture, 0) >= 0, "there is not enough memory");

    if (form.soundRate > 0) {
        parts->sound.encoder = makeEncoder("libvorbis");
        AVCodecContext& sound = *parts->sound.encoder;
        sound.sample_rate = form.soundRate;
        sound.time_base = {1, form.soundRate};
        sound.sample_fmt = AV_SAMPLE_FMT_FLTP;
        av_channel_layout_default(&sound.ch_layout, 2);
        sound.bit_rate = 112000;
        parts->Open(parts->sound, "libvorbis");
        AVFrame& piece = *parts->sound.frame;
        piece.nb_samples = sound.frame_size;
        piece.format = sound.sample_fmt;
        piece.sample_rate = sound.sample_rate;
        av_channel_layout_default(&piece.ch_layout, 2);
        Require(av_frame_get_buffer(&piece, 0) >= 0, "there is not enough memory");
    }
    Require(avio_open(&made->pb, file.c_str(), AVIO_FLAG_WRITE) >= 0, "no file can be made at ", file.c_str());
    Require(avformat_write_header(made, nullptr) >= 0, "its header is refused");
}

FilmWriter::~FilmWriter() = default;

void FilmWriter::AddPicture(const Picture& picture) {
    AVFrame& frame = *parts->pictures.frame;
    Require(av_frame_make_writable(&frame) >= 0, "there is not enough memory");
    parts->converter.reset(sws_getCachedContext(parts->converter.release(), picture.Width(), picture.Height(),
                                                AV_PIX_FMT_RGBA, frame.width, frame.height, AV_PIX_FMT_YUV420P,
                                                SWS_BICUBIC, nullptr, nullptr, nullptr));
    const std::uint8_t* pixels = picture.At(0, 0);
    const int rowLength = picture.Width() * 4;
    sws_scale(parts->converter.get(), &pixels, &rowLength, 0, picture.Height(), frame.data, frame.linesize);
    frame.pts = parts->pictures.next++;
    parts->Encode(parts->pictures, &frame);
}

void FilmWriter::AddSound(std::span<const float> samples) {
    std::vector<float>& waiting = parts->waiting;
    waiting.insert(waiting.end(), samples.begin(), samples.end());
    AVFrame& piece = *parts->sound.frame;
    const auto whole = std::size_t(piece.nb_samples) * 2;
    std::size_t done = 0;
    for (; waiting.size() - done >= whole; done += whole) {
        Require(av_frame_make_writable(&piece) >= 0, "there is not enough memory");
        for (std::size_t i = 0; i < whole; ++i) reinterpret_cast<float*>(piece.data[i % 2])[i / 2] = waiting[done + i];
        piece.pts = parts->sound.next;
        parts->sound.next += piece.nb_samples;
        parts->Encode(parts->sound, &piece);
    }
    waiting.erase(waiting.begin(), waiting.begin() + std::ptrdiff_t(done));
}

void FilmWriter::Finish() {
    parts->Encode(parts->pictures, nullptr);
    if (parts->sound.encoder) parts->Encode(parts->sound, nullptr);
    Require(av_write_trailer(parts->container.get()) >= 0, "its end is refused");
}
