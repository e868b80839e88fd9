// Sounds by group name. A group picks one of its sounds at random and knows its bus, loop and loudness; the table is in
// Sounds.cpp.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/Fields.h"

class Scene;
struct Voice;

// One playing sound. Harmless when it has ended.
class Sound {
public:
    void Stop();
    void FadeTo(float volume, float seconds);   // 0 stops it at the end
    void FadeOut(float seconds) { FadeTo(0, seconds); }
    void SetVolume(float volume);
    bool IsPlaying() const;
    std::shared_ptr<Voice> voice;
};

namespace Audio {
void Open();                                    // silent when the machine has no sound
void Close();
Sound Play(const std::string& group, float delay = 0, float volume = 1);
void StopAll(const std::string& group);
void StopScene(const Scene& scene);             // its voices end with it
void SetBusMuted(const std::string& bus, bool isMuted);  // "Sounds", "Music"
bool Exists(const std::string& group);
std::vector<std::string> Names();

void PlayList(const std::string& name);         // changes the playing tune
void StopPlaylists();
void RestartPlaylists();
std::string CurrentPlaylist();

// What was started since the last call, for tests; works without a sound device.
std::vector<std::string> TakeHistory();
void Frame(float realSeconds);                  // moves voices on where no device does
}

// A field that names a sound group: `sounds: {meowSFX: cat-meow}`.
class SoundGroup {
public:
    std::string name;
    Sound Start() const { return Audio::Play(name); }   // keep the handle to stop it
    void Play(float delay = 0) const { Audio::Play(name, delay); }
    void StopAll() const { Audio::StopAll(name); }
    explicit operator bool() const { return !name.empty(); }
};
template <> inline constexpr bool isThing<SoundGroup> = true;
template <> struct Reader<SoundGroup> { static void Read(FieldReader& reader, const Node& node, SoundGroup& value); };
