#include "runtime/film/MediaReader.h"

#include <stdexcept>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

void MediaReader::Free::operator()(AVFormatContext* file) const { avformat_close_input(&file); }
void MediaReader::Free::operator()(AVCodecContext* one) const { avcodec_free_context(&one); }
void MediaReader::Free::operator()(AVFrame* one) const { av_frame_free(&one); }
void MediaReader::Free::operator()(AVPacket* one) const { av_packet_free(&one); }

MediaReader::MediaReader(const std::filesystem::path& file, Kind kind)
    : frame(av_frame_alloc()), packet(av_packet_alloc()) {
    av_log_set_level(AV_LOG_ERROR);
    AVFormatContext* opened = nullptr;
    if (avformat_open_input(&opened, file.c_str(), nullptr, nullptr) < 0) throw std::runtime_error("it cannot be read");
    container.reset(opened);
    if (avformat_find_stream_info(opened, nullptr) < 0) throw std::runtime_error("it is not a film");

    const AVMediaType type = kind == Kind::Pictures ? AVMEDIA_TYPE_VIDEO : AVMEDIA_TYPE_AUDIO;
    const AVCodec* codec = nullptr;
    const int index = av_find_best_stream(opened, type, -1, -1, &codec, 0);
    if (index < 0) throw std::runtime_error(kind == Kind::Pictures ? "it has no pictures" : "it has no sound");
    stream = opened->streams[index];
    for (unsigned other = 0; other < opened->nb_streams; ++other)
        if (int(other) != index) opened->streams[other]->discard = AVDISCARD_ALL;

    decoder.reset(avcodec_alloc_context3(codec));
    if (avcodec_parameters_to_context(decoder.get(), stream->codecpar) < 0 ||
        avcodec_open2(decoder.get(), codec, nullptr) < 0)
        throw std::runtime_error("it cannot be decoded");
}

double MediaReader::Length() const { return double(container->duration) / AV_TIME_BASE; }
double MediaReader::FrameRate() const { return av_q2d(stream->avg_frame_rate); }
bool MediaReader::HasSound() const {
    return av_find_best_stream(container.get(), AVMEDIA_TYPE_AUDIO, -1, -1, nullptr, 0) >= 0;
}

const AVFrame* MediaReader::Next() {
    for (;;) {
        const int received = avcodec_receive_frame(decoder.get(), frame.get());
        if (received == 0) return frame.get();
        if (received != AVERROR(EAGAIN)) return nullptr;
        const bool isAtTheEnd = av_read_frame(container.get(), packet.get()) < 0;
        if (isAtTheEnd)
            avcodec_send_packet(decoder.get(), nullptr);
        else if (packet->stream_index == stream->index)
            avcodec_send_packet(decoder.get(), packet.get());
        av_packet_unref(packet.get());
    }
}

double MediaReader::TimeOf(const AVFrame& one) const {
    const std::int64_t start = stream->start_time == AV_NOPTS_VALUE ? 0 : stream->start_time;
    return double(one.best_effort_timestamp - start) * av_q2d(stream->time_base);
}

void MediaReader::Seek(double seconds) {
    const std::int64_t start = stream->start_time == AV_NOPTS_VALUE ? 0 : stream->start_time;
    const auto place = start + std::int64_t(seconds / av_q2d(stream->time_base));
    av_seek_frame(container.get(), stream->index, place, AVSEEK_FLAG_BACKWARD);
    avcodec_flush_buffers(decoder.get());
}
