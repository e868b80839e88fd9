// Sounds by group name. A group picks one of its takes at random and knows its loudness and whether it goes on until it is
// stopped; engine/sounds/ has them all. "laugh-loop" repeats a sound that comes once, "rain-once" gives a moment of one that
// goes on. Delays and fades take real time; everything ends when it should without a loudspeaker, too.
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
    float Volume() const;
    bool IsPlaying() const;                     // or waits for its start
    std::shared_ptr<Voice> voice;
};

namespace Audio {
void Open();                                    // silent when the machine has no sound
void Close();
void Reset();                                   // no sound, nothing muted
void Frame(float realSeconds);                  // moves all on

Sound Play(const std::string& group, float delay = 0, float volume = 1);
void StopAll(const std::string& group);
void StopScene(const Scene& scene);             // its voices end with it
bool Exists(const std::string& group);
std::vector<std::string> Names();
void Prepare(const std::string& group);         // will be wanted soon

// Buses are "SFX" and "Music", which is what playlists play. Muted sounds go on unheard.
void SetBusMuted(const std::string& bus, bool isMuted);

// Playlists are "menu" and "gameplay". Naming the one that plays lets it go on.
void PlayList(const std::string& name, bool starts = true);  // false: only once RestartPlaylists says so
void StopPlaylists();
void RestartPlaylists();
std::string CurrentPlaylist();
bool IsMusicPlaying();

std::vector<std::string> TakeHistory();         // the groups heard since the last call, for tests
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
