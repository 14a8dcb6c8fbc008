#pragma once
/// Makes small films.

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include <cmath>
#include <string>
#include <vector>

namespace harvale {

class TestTrack {
public:
    TestTrack(AVFormatContext* film, AVCodecID codec, const std::function<void(AVCodecContext&)>& describe)
        : film(film), encoder(avcodec_alloc_context3(avcodec_find_encoder(codec))), frame(av_frame_alloc()) {
        encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        describe(*encoder);
        EXPECT_GE(avcodec_open2(encoder, nullptr, nullptr), 0);
        stream = avformat_new_stream(film, nullptr);
        avcodec_parameters_from_context(stream->codecpar, encoder);
        frame->width = encoder->width;
        frame->height = encoder->height;
        frame->format = encoder->codec_type == AVMEDIA_TYPE_VIDEO ? int(encoder->pix_fmt) : int(encoder->sample_fmt);
        frame->nb_samples = encoder->frame_size;
        frame->sample_rate = encoder->sample_rate;
        frame->ch_layout = encoder->ch_layout;
        av_frame_get_buffer(frame, 0);
    }
    ~TestTrack() {
        av_frame_free(&frame);
        avcodec_free_context(&encoder);
    }

    /// Returns the next frame. Fill it in, then call `Add`.
    AVFrame& Next() {
        av_frame_make_writable(frame);
        return *frame;
    }
    void Add(int64_t time) {
        frame->pts = time;
        Write(frame);
    }
    void End() { Write(nullptr); }

private:
    void Write(const AVFrame* next) {
        avcodec_send_frame(encoder, next);
        AVPacket* packet = av_packet_alloc();
        while (avcodec_receive_packet(encoder, packet) >= 0) {
            if (packet->duration == 0) packet->duration = 1;
            packet->stream_index = stream->index;
            av_packet_rescale_ts(packet, encoder->time_base, stream->time_base);
            av_interleaved_write_frame(film, packet);
        }
        av_packet_free(&packet);
    }

    AVFormatContext* film;
    AVCodecContext* encoder;
    AVFrame* frame;
    AVStream* stream;
};

/// Makes a film of ten pictures a second. `pictures` has the brightness of each one's upper half, from 0 to 255; the
/// lower half is black. A tone sounds during pictures above 127.
inline void MakeFilm(const std::string& path, int width, int height, const std::vector<uint8_t>& pictures) {
    constexpr int rate = 48000;
    AVFormatContext* film = nullptr;
    avformat_alloc_output_context2(&film, nullptr, "mp4", path.c_str());
    {
        TestTrack video(film, AV_CODEC_ID_MPEG4, [&](AVCodecContext& encoder) {
            encoder.width = width;
            encoder.height = height;
            encoder.pix_fmt = AV_PIX_FMT_YUV420P;
            encoder.time_base = {1, 10};
        });
        TestTrack audio(film, AV_CODEC_ID_AAC, [&](AVCodecContext& encoder) {
            encoder.sample_rate = rate;
            encoder.sample_fmt = AV_SAMPLE_FMT_FLTP;
            encoder.time_base = {1, rate};
            av_channel_layout_default(&encoder.ch_layout, 2);
        });
        avio_open(&film->pb, path.c_str(), AVIO_FLAG_WRITE);
        ASSERT_GE(avformat_write_header(film, nullptr), 0);
        int64_t heard = 0;
        for (size_t i = 0; i < pictures.size(); ++i) {
            AVFrame& picture = video.Next();
            memset(picture.data[0], 16, size_t(picture.linesize[0]) * height);
            memset(picture.data[0], 16 + pictures[i] * 219 / 255, size_t(picture.linesize[0]) * (height / 2));
            for (int plane : {1, 2})
                memset(picture.data[plane], 128, size_t(picture.linesize[plane]) * ((height + 1) / 2));
            video.Add(int64_t(i));
            while (heard < int64_t(i + 1) * rate / 10) {
                AVFrame& sound = audio.Next();
                for (int k = 0; k < 2 * sound.nb_samples; ++k) {
                    const int at = k / 2;
                    reinterpret_cast<float*>(sound.data[k % 2])[at] =
                        pictures[i] > 127 ? 0.5F * std::sin(float(heard + at) * 0.1F) : 0;
                }
                audio.Add(heard);
                heard += sound.nb_samples;
            }
        }
        video.End();
        audio.End();
    }
    av_write_trailer(film);
    avio_closep(&film->pb);
    avformat_free_context(film);
}

}  // namespace harvale
