/*
 * Decodes an Ogg Vorbis recording into a Wave. An SDL audio stream turns its channels into one and
 * its samples into floats at RATE, and changes the speed on the way.
 */
#include <SDL.h>
#include <vorbis/vorbisfile.h>

#include <memory>

#include "engine/Log.h"
#include "engine/sounds/Synth.h"

namespace Synth {
Wave Recorded(const char* name, float from, float speed) {
    Wave wave;
    OggVorbis_File file;
    std::string path = std::string(RECORDINGS "/") + name + ".ogg";
    if (ov_fopen(path.c_str(), &file) != 0) {
        Log::Error("the recording ", path, " can't be read");
        return wave;
    }
    std::unique_ptr<OggVorbis_File, decltype(&ov_clear)> closes(&file, ov_clear);
    auto [channels, rate] = std::pair(ov_info(&file, -1)->channels, float(ov_info(&file, -1)->rate));
    // The speed is a pretended source rate: a 44100 Hz file at speed 2 is announced as 88200, so
    // it lasts half as long and sounds an octave higher.
    std::unique_ptr<SDL_AudioStream, decltype(&SDL_FreeAudioStream)> stream(
        SDL_NewAudioStream(AUDIO_S16SYS, uint8_t(channels), int(rate * speed * TakeSpeed()), AUDIO_F32SYS, 1, RATE),
        SDL_FreeAudioStream);
    ov_pcm_seek(&file, int64_t(from * rate));
    int size = int(wave.samples.size() * sizeof(float)), count = 0, part = 0;
    char buffer[4096];
    // Ends when the wave can be filled, or at the end of the file or an error.
    while (SDL_AudioStreamAvailable(stream.get()) < size &&
           (count = int(ov_read(&file, buffer, sizeof buffer, SDL_BYTEORDER == SDL_BIG_ENDIAN, 2, 1, &part))) > 0)
        SDL_AudioStreamPut(stream.get(), buffer, count);
    SDL_AudioStreamFlush(stream.get());
    SDL_AudioStreamGet(stream.get(), wave.samples.data(), size);
    return wave;
}
}
