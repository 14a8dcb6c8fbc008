#include "engine/film/FilmReader.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <cstring>
#include <limits>
#include <memory>
#include <stdexcept>

namespace harvale {
namespace {

constexpr int64_t mostPixels = 4096 * 2304;  // limit, as a damaged file may claim any size
constexpr int leastRate = 4000;              // in Hz: resampling a damaged file's tiny rate would fill the memory

template <auto Free>
struct FreedBy {
    template <class T>
    void operator()(T* thing) const {
        Free(&thing);
    }
};

int Checked(int result) {
    if (result >= 0) return result;
    char text[AV_ERROR_MAX_STRING_SIZE] = "";
    av_strerror(result, text, sizeof text);
    throw std::runtime_error(text);
}

/// The pictures or the sound of a film. Each track opens the file for itself, as pictures and sound are read ahead
/// independently.
class Track {
public:
    Track(const std::string& path, AVMediaType kind) {
        av_log_set_level(AV_LOG_QUIET);
        // Allows only MP4: files of other formats can make the library open further files and addresses.
        const AVInputFormat* mp4 = av_find_input_format("mp4");
        AVFormatContext* opened = nullptr;
        Checked(avformat_open_input(&opened, ("file:" + path).c_str(), mp4, nullptr));
        file.reset(opened);

        const AVCodec* codec = nullptr;
        stream = opened->streams[Checked(av_find_best_stream(opened, kind, -1, -1, &codec, 0))];
        for (unsigned i = 0; i < opened->nb_streams; ++i) {
            if (opened->streams[i] != stream) opened->streams[i]->discard = AVDISCARD_ALL;
        }
        decoder.reset(avcodec_alloc_context3(codec));
        Checked(avcodec_parameters_to_context(decoder.get(), stream->codecpar));
        decoder->max_pixels = mostPixels;
        Checked(avcodec_open2(decoder.get(), codec, nullptr));
    }

    double Seconds() const {
        return file->duration > 0 ? double(file->duration) / AV_TIME_BASE : std::numeric_limits<double>::infinity();
    }

protected:
    /// Decodes the next picture or piece of sound into `frame`. False at the film's end.
    bool Decode() {
        for (;;) {
            const int result = avcodec_receive_frame(decoder.get(), frame.get());
            if (result >= 0) return true;
            if (result == AVERROR_EOF) return false;
            // At the file's end the packet is empty, which makes the decoder return the frames that it still holds.
            av_packet_unref(packet.get());
            av_read_frame(file.get(), packet.get());
            avcodec_send_packet(decoder.get(), packet.get());
        }
    }
    double Second() const { return double(frame->best_effort_timestamp) * av_q2d(stream->time_base); }

    std::unique_ptr<AVFormatContext, FreedBy<avformat_close_input>> file;
    std::unique_ptr<AVCodecContext, FreedBy<avcodec_free_context>> decoder;
    std::unique_ptr<AVPacket, FreedBy<av_packet_free>> packet{av_packet_alloc()};
    std::unique_ptr<AVFrame, FreedBy<av_frame_free>> frame{av_frame_alloc()};
    AVStream* stream = nullptr;
};

class PictureTrack : public Track {
public:
    explicit PictureTrack(const std::string& path) : Track(path, AVMEDIA_TYPE_VIDEO) {}
    ~PictureTrack() { sws_freeContext(scaler); }
    PictureTrack(const PictureTrack&) = delete;

    bool Next(FilmPicture& picture) {
        while (Decode()) {
            if (!Convert(picture.bitmap)) continue;
            const double rate = av_q2d(av_guess_frame_rate(file.get(), stream, frame.get()));
            picture.second = Second();
            picture.endSecond = picture.second + (rate > 0 ? 1 / rate : 0);
            return true;
        }
        return false;
    }

private:
    bool Convert(Bitmap& bitmap) {
        const int width = frame->width, height = frame->height;
        scaler = sws_getCachedContext(scaler, width, height, AVPixelFormat(frame->format), width, height,
                                      AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
        if (!scaler) return false;
        const int* colors = sws_getCoefficients(frame->colorspace);
        sws_setColorspaceDetails(scaler, colors, frame->color_range == AVCOL_RANGE_JPEG, colors, 1, 0, 1 << 16,
                                 1 << 16);

        // The scaler writes whole blocks of pixels, so each row has room for them. Its first row is the top one, a
        // `Bitmap`'s the bottom one.
        const int rowBytes = (width + 31) / 32 * 32 * 4;
        rows.resize(size_t(rowBytes) * height + 64);
        uint8_t* const target[] = {rows.data()};
        if (sws_scale(scaler, frame->data, frame->linesize, 0, height, target, &rowBytes) != height) return false;
        bitmap = Bitmap(width, height);
        for (int y = 0; y < height; ++y) {
            std::memcpy(bitmap.At(0, height - 1 - y), &rows[size_t(rowBytes) * y], size_t(width) * 4);
        }
        return true;
    }

    SwsContext* scaler = nullptr;
    std::vector<uint8_t> rows;
};

class SoundTrack : public Track {
public:
    explicit SoundTrack(const std::string& path) : Track(path, AVMEDIA_TYPE_AUDIO) {}

    bool Next(FilmSound& sound) {
        while (Decode()) {
            if (frame->sample_rate < leastRate) continue;
            av_frame_unref(stereo.get());
            stereo->format = AV_SAMPLE_FMT_FLT;
            stereo->sample_rate = FilmSound::framesPerSecond;
            av_channel_layout_default(&stereo->ch_layout, 2);
            if (swr_convert_frame(resampler.get(), stereo.get(), frame.get()) < 0) continue;
            const auto* samples = reinterpret_cast<const float*>(stereo->data[0]);
            sound = {Second(), {samples, samples + 2 * stereo->nb_samples}};
            return true;
        }
        return false;
    }

private:
    std::unique_ptr<SwrContext, FreedBy<swr_free>> resampler{swr_alloc()};
    std::unique_ptr<AVFrame, FreedBy<av_frame_free>> stereo{av_frame_alloc()};
};

}  // namespace

bool HarvaleOpenFilm(const std::string& path, FilmReader& reader, std::string& problem) {
    try {
        const auto pictures = std::make_shared<PictureTrack>(path);
        reader = {pictures->Seconds(), [pictures](FilmPicture& next) { return pictures->Next(next); }, {}};
    } catch (const std::exception& error) {
        problem = error.what();
        return false;
    }
    try {
        reader.nextSound = [sound = std::make_shared<SoundTrack>(path)](FilmSound& next) { return sound->Next(next); };
    } catch (const std::exception&) {
        // Without a sound track the film plays silently.
    }
    return true;
}

}  // namespace harvale
