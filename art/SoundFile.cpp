/*
 * Writes stereo samples, left and right in turn, to a sound file. saveSound tries AAC through
 * FFmpeg for names that end in .m4a and otherwise, or when that fails, writes plain 16 bit WAV.
 * The encoder path sets everything up, feeds the samples frame by frame, then flushes the encoder
 * and closes the file with its trailer.
 */
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <fstream>
#include <memory>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
}

#include "art/Sounds.h"

namespace {

constexpr int Rate = 44100;

bool saveWave(const std::vector<float>& samples, const std::string& file)
{
    std::vector<int16_t> data;
    // Samples are expected within -1 to 1; 32000 keeps them below the 32767 that 16 bits can hold.
    for (float sample : samples) data.push_back(int16_t(std::lround(sample * 32000)));
    uint32_t bytes = uint32_t(2 * data.size());
    // Written to the file as it lies in memory, so order and sizes of the fields are the format.
    // They come to 44 bytes without padding, as each starts at a multiple of its size. rest counts
    // what follows the first 8 bytes: 36 of the head and the data.
    struct {
        char riff[4] = {'R', 'I', 'F', 'F'};
        uint32_t rest;
        char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
        uint32_t formatSize = 16;
        uint16_t plain = 1, channels = 2;
        uint32_t rate = Rate, bytesPerSecond = 4 * Rate;
        uint16_t bytesPerFrame = 4, bits = 16;
        char data[4] = {'d', 'a', 't', 'a'};
        uint32_t dataSize;
    } head{.rest = 36 + bytes, .dataSize = bytes};
    std::ofstream out(file, std::ios::binary);
    out.write(reinterpret_cast<const char*>(&head), sizeof head);
    out.write(reinterpret_cast<const char*>(data.data()), bytes);
    return bool(out);
}

// FFmpeg's free functions want the address of a pointer, so they get that of the local one.
template <class T, void (*Free)(T**)>
struct Freer {
    void operator()(T* object) const { Free(&object); }
};
// The file is closed first, because its handle is kept in the context that is freed next.
struct OutputFreer {
    void operator()(AVFormatContext* output) const
    {
        avio_closep(&output->pb);
        avformat_free_context(output);
    }
};

// False when there is no encoder.
bool saveAac(const std::vector<float>& samples, const std::string& file)
{
    av_log_set_level(AV_LOG_ERROR);
    const AVCodec* codec = avcodec_find_encoder(AV_CODEC_ID_AAC);
    if (!codec) return false;
    AVFormatContext* made = nullptr;
    if (avformat_alloc_output_context2(&made, nullptr, "ipod", file.c_str()) < 0) return false;
    std::unique_ptr<AVFormatContext, OutputFreer> output(made);
    std::unique_ptr<AVCodecContext, Freer<AVCodecContext, avcodec_free_context>> encoder(
        avcodec_alloc_context3(codec));
    encoder->sample_fmt = AV_SAMPLE_FMT_FLTP;
    encoder->sample_rate = Rate;
    encoder->bit_rate = 96000;
    av_channel_layout_default(&encoder->ch_layout, 2);
    // MP4 keeps the encoder's setup in the file's head, not in the packets, and the flag must be
    // set before the encoder is opened. BITEXACT leaves out version marks, so equal samples can
    // give equal files.
    encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER | AV_CODEC_FLAG_BITEXACT;
    output->flags |= AVFMT_FLAG_BITEXACT;
    AVStream* stream = avformat_new_stream(output.get(), nullptr);
    stream->time_base = {1, Rate};
    // Else the file tells the sound's length in milliseconds.
    if (av_opt_set_int(output->priv_data, "movie_timescale", Rate, 0) < 0 ||
        avcodec_open2(encoder.get(), codec, nullptr) < 0 ||
        avcodec_parameters_from_context(stream->codecpar, encoder.get()) < 0 ||
        avio_open(&output->pb, file.c_str(), AVIO_FLAG_WRITE) < 0 ||
        avformat_write_header(output.get(), nullptr) < 0)
        return false;

    std::unique_ptr<AVFrame, Freer<AVFrame, av_frame_free>> frame(av_frame_alloc());
    std::unique_ptr<AVPacket, Freer<AVPacket, av_packet_free>> packet(av_packet_alloc());
    frame->nb_samples = encoder->frame_size;
    frame->format = encoder->sample_fmt;
    av_channel_layout_copy(&frame->ch_layout, &encoder->ch_layout);
    if (av_frame_get_buffer(frame.get(), 0) < 0) return false;
    const size_t step = size_t(encoder->frame_size), frames = samples.size() / 2;
    // Ends from within, after one extra pass. With 2500 frames and a step of 1024 it sends 1024,
    // 1024 and 452, then at 3072 a null frame, which makes the encoder give up what it still
    // holds.
    for (size_t at = 0;; at += step) {
        bool hasMore = at < frames;
        if (hasMore) {
            // The encoder may still refer to the buffer of the last pass, so it must not be
            // overwritten in place.
            if (av_frame_make_writable(frame.get()) < 0) return false;
            // The last one is shorter, so that the file knows where the sound ends.
            const size_t count = std::min(step, frames - at);
            for (size_t i = 0; i < count; ++i)
                for (size_t side = 0; side < 2; ++side)
                    reinterpret_cast<float*>(frame->data[side])[i] = samples[2 * (at + i) + side];
            frame->nb_samples = int(count);
            frame->pts = int64_t(at);
        }
        if (avcodec_send_frame(encoder.get(), hasMore ? frame.get() : nullptr) < 0) return false;
        // A frame may yield no packet or several, so it takes what there is.
        while (avcodec_receive_packet(encoder.get(), packet.get()) == 0) {
            // Writing the header may have changed the stream's time base, so times are converted
            // from the encoder's.
            av_packet_rescale_ts(packet.get(), encoder->time_base, stream->time_base);
            if (av_interleaved_write_frame(output.get(), packet.get()) < 0) return false;
        }
        if (!hasMore) return av_write_trailer(output.get()) == 0;
    }
}

}  // namespace

// If saveAac gives up, even halfway, the WAV is written over it under the same name.
bool saveSound(const std::vector<float>& samples, const std::string& file)
{
    return (file.ends_with(".m4a") && saveAac(samples, file)) || saveWave(samples, file);
}
