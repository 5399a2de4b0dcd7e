/*
 * Decodes a WAV or MPEG-4 file held in memory, through FFmpeg, to interleaved 16-bit samples of
 * one rate and number of sides. After create, each read pulls packets from the bytes, decodes a
 * frame, cuts what lies behind the sound's end and converts the rest. An empty result means the
 * end, after which rewind lets reading begin again.
 */
#include "engine/sound/SoundDecoder.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
}

#include <algorithm>
#include <cmath>
#include <cstring>

namespace {

constexpr int ChunkSize = 16384;
// Bytes from outside choose among these alone.
constexpr const char* Codecs = "pcm_u8,pcm_s16le,adpcm_ms,adpcm_ima_wav,aac";
// Frames with a rate outside these two give no samples.
constexpr int LeastRate = 4000;
constexpr int GreatestRate = 192000;

// The file as FFmpeg reads it. Sharing the bytes keeps them alive as long as the decoder; the
// position stays between 0 and their size.
struct Source {
    std::shared_ptr<const std::string> bytes;
    int64_t at = 0;
};

int readSource(void* opaque, uint8_t* buffer, int size)
{
    auto& source = *static_cast<Source*>(opaque);
    // With 2,000 bytes left and 16,384 wanted, it gives 2,000, and the next call reports the end.
    const int64_t count = std::min<int64_t>(size, int64_t(source.bytes->size()) - source.at);
    if (count <= 0) return AVERROR_EOF;
    std::memcpy(buffer, source.bytes->data() + source.at, size_t(count));
    source.at += count;
    return int(count);
}

int64_t seekSource(void* opaque, int64_t offset, int whence)
{
    auto& source = *static_cast<Source*>(opaque);
    const int64_t size = int64_t(source.bytes->size());
    // A question about the size, which must not move the position.
    if (whence & AVSEEK_SIZE) return size;
    // The mask drops flags that FFmpeg may add to the three usual values.
    const int64_t from = (whence & 3) == SEEK_SET ? 0 : (whence & 3) == SEEK_CUR ? source.at : size;
    if (from + offset < 0 || from + offset > size) return AVERROR(EINVAL);
    return source.at = from + offset;
}

// The game's sounds are WAV and MPEG-4 files. Null for anything else.
const AVInputFormat* formatOf(std::string_view bytes)
{
    // A WAV file has "RIFF", four bytes of size, then "WAVE"; cut to 12 bytes, the head must end
    // with it. In MPEG-4 "ftyp" follows a size of four bytes.
    const std::string_view head = bytes.substr(0, 12);
    if (head.starts_with("RIFF") && head.ends_with("WAVE")) return av_find_input_format("wav");
    if (head.find("ftyp") == 4) return av_find_input_format("mov");
    return nullptr;
}

// A file may name others, or addresses.
int openNothing(AVFormatContext*, AVIOContext**, const char*, int, AVDictionary**)
{
    return AVERROR(EACCES);
}

}  // namespace

// The FFmpeg objects of one open file. The input keeps the address of source, so this must not be
// moved; create puts it on the heap.
struct SoundDecoder::Parts {
    Source source;
    AVIOContext* input = nullptr;
    AVFormatContext* container = nullptr;
    AVCodecContext* codec = nullptr;
    SwrContext* converter = swr_alloc();
    AVPacket* packet = av_packet_alloc();
    AVFrame* frame = av_frame_alloc();
    int stream = -1;

    // Also runs when open gave up halfway, as these calls accept null. The container goes before
    // the input it reads from.
    ~Parts()
    {
        av_frame_free(&frame);
        av_packet_free(&packet);
        swr_free(&converter);
        avcodec_free_context(&codec);
        avformat_close_input(&container);
        // Freed through the input, since FFmpeg may have put another buffer in place of the first.
        if (input) av_freep(&input->buffer);
        avio_context_free(&input);
    }

    bool open()
    {
        const AVInputFormat* format = formatOf(*source.bytes);
        if (!format) return false;
        input = avio_alloc_context(static_cast<uint8_t*>(av_malloc(ChunkSize)), ChunkSize, 0, &source,
                                   readSource, nullptr, seekSource);
        // Made by hand, so that the input, the refusal to open other files and the list of codecs
        // hold before the first byte is read.
        container = avformat_alloc_context();
        container->pb = input;
        container->io_open = openNothing;
        // A copy, because FFmpeg frees the string with its context.
        container->codec_whitelist = av_strdup(Codecs);
        if (avformat_open_input(&container, nullptr, format, nullptr) < 0) return false;
        if (avformat_find_stream_info(container, nullptr) < 0) return false;
        const AVCodec* decoder = nullptr;
        stream = av_find_best_stream(container, AVMEDIA_TYPE_AUDIO, -1, -1, &decoder, 0);
        if (stream < 0) return false;
        codec = avcodec_alloc_context3(decoder);
        codec->codec_whitelist = av_strdup(Codecs);
        codec->pkt_timebase = container->streams[stream]->time_base;
        return avcodec_parameters_to_context(codec, container->streams[stream]->codecpar) >= 0 &&
               avcodec_open2(codec, decoder, nullptr) >= 0;
    }

    // Decodes the next frame. False at the end, and where the file is damaged beyond reading on.
    bool decode()
    {
        int result;
        // EAGAIN means that the decoder needs another packet before it can give a frame.
        while ((result = avcodec_receive_frame(codec, frame)) == AVERROR(EAGAIN)) {
            if (av_read_frame(container, packet) < 0) {
                // Null tells the decoder that no more comes. It gives the frames it still holds
                // and then reports the end, which leaves the loop.
                avcodec_send_packet(codec, nullptr);
                continue;
            }
            if (packet->stream_index == stream) avcodec_send_packet(codec, packet);
            av_packet_unref(packet);
        }
        return result >= 0;
    }

    // What fills up the last packet behind the sound's own end is no part of it.
    void cutEnd()
    {
        const AVStream& from = *container->streams[stream];
        if (from.duration <= 0 || from.start_time == AV_NOPTS_VALUE || frame->pts == AV_NOPTS_VALUE) return;
        // Not in whole numbers: those of a damaged file may be too large to be added.
        const double left = (double(from.start_time) + double(from.duration) - double(frame->pts)) *
                            av_q2d(from.time_base) * frame->sample_rate;
        // With a time base of 1/44100, a start of 0, a duration of 100,000 and a frame at 99,328,
        // 672 of its 1,024 samples stay. A frame wholly behind the end keeps none.
        frame->nb_samples = int(std::clamp<double>(std::round(left), 0, frame->nb_samples));
    }

    std::vector<int16_t> convert()
    {
        if (frame->sample_rate < LeastRate || frame->sample_rate > GreatestRate) return {};
        cutEnd();
        // Some files tell only the number of channels, and the converter needs their layout.
        if (frame->ch_layout.order == AV_CHANNEL_ORDER_UNSPEC)
            av_channel_layout_default(&frame->ch_layout, frame->ch_layout.nb_channels);
        // A single channel is as loud on both sides; the converter would make it softer.
        const int channels = std::min(frame->ch_layout.nb_channels, Sides);
        AVFrame* out = av_frame_alloc();
        out->format = AV_SAMPLE_FMT_S16;
        out->sample_rate = Rate;
        av_channel_layout_default(&out->ch_layout, channels);
        std::vector<int16_t> samples;
        // The first frame sets the converter up. A frame it refuses gives no samples.
        if (swr_convert_frame(converter, out, frame) >= 0) {
            const auto* first = reinterpret_cast<const int16_t*>(out->data[0]);
            // With two sides, the single-channel samples 5 and 7 become 5, 5, 7, 7.
            for (int at = 0; at < out->nb_samples * Sides; ++at)
                samples.push_back(first[channels == Sides ? at : at / Sides]);
        }
        av_frame_free(&out);
        return samples;
    }
};

std::unique_ptr<SoundDecoder> SoundDecoder::create(std::shared_ptr<const std::string> bytes)
{
    av_log_set_level(AV_LOG_QUIET);
    auto parts = std::make_unique<Parts>();
    parts->source.bytes = std::move(bytes);
    if (!parts->open()) return nullptr;
    return std::unique_ptr<SoundDecoder>(new SoundDecoder(std::move(parts)));
}

SoundDecoder::SoundDecoder(std::unique_ptr<Parts> parts) : m_parts(std::move(parts)) {}
SoundDecoder::~SoundDecoder() = default;

std::vector<int16_t> SoundDecoder::read()
{
    // Frames without samples are passed over, so that callers can take an empty result for the
    // end.
    std::vector<int16_t> samples;
    while (samples.empty() && m_parts->decode()) samples = m_parts->convert();
    return samples;
}

void SoundDecoder::rewind()
{
    // Drops what the decoder still holds and lets it take packets again after the end was reached.
    avcodec_flush_buffers(m_parts->codec);
    // The first samples sound only together with the packet that lies before them.
    const int aSecond = m_parts->codec->pkt_timebase.den;
    av_seek_frame(m_parts->container, m_parts->stream, -aSecond, AVSEEK_FLAG_BACKWARD);
}
