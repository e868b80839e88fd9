/*
 * Keeps the list of playing and waiting sounds and moves it on by the game's clock. Play resolves
 * a name to a kind, and Start makes a Voice that the list and the returned Sound share. Frame then
 * counts down waits, moves fades, restarts or ends voices and passes the volume to their mixer
 * channels. Music takes the same path, but has its own mute switch and stays out of the history.
 */
#include "engine/sounds/Sound.h"

#include <algorithm>
#include <deque>
#include <optional>
#include <random>

#include "engine/Log.h"
#include "engine/Object.h"
#include "engine/draw/Window.h"
#include "engine/sounds/Mixer.h"
#include "engine/sounds/Sounds.h"

// One sound that is playing, or waits for its start, by the game's clock. The mixer only follows.
struct Voice {
    // The name as it was asked for, which goes into the history, not the name of the kind found.
    std::string group;
    const SoundKind* kind = nullptr;
    // Only compared by address, to stop what a scene started. Null for music, which therefore
    // outlasts scenes.
    const Scene* scene = nullptr;
    // A voice with goesOn plays until it is stopped. One with isOver stays in the list until the
    // next Audio::Frame.
    bool goesOn = false, isMusic = false, isOver = false;
    float wait = 0, age = 0;
    // The volume reaches wanted when fadeLeft runs out; at zero no fade is under way.
    float volume = 1, wanted = 1, fadeLeft = 0;
    std::shared_ptr<Mixer::Channel> channel;

    bool IsMuted() const;
    void Begin();
    void End();
    void Frame(float seconds);
};

constexpr int MOST_AT_ONCE = 5;                 // of one group
static std::vector<std::shared_ptr<Voice>> s_voices;
static std::deque<std::string> s_history;
static bool s_isSoundMuted = false, s_isMusicMuted = false;
static std::string s_playlist;
static Sound s_music;

bool Voice::IsMuted() const { return isMusic ? s_isMusicMuted : s_isSoundMuted; }

// Never the same take twice in a row. The game's own chance is left alone, so that sounds change no play-through.
static int PickTake(const SoundKind& kind) {
    static std::minstd_rand chance;
    static std::map<const SoundKind*, int> last;
    if (kind.takes == 1) return 0;
    int& take = last[&kind];
    // Adding 1 to takes - 1 never makes a full turn: with 4 takes and 1 as the last, the next is
    // 2, 3 or 0. A single take has to return earlier, or this would divide by zero.
    return take = (take + 1 + int(chance() % unsigned(kind.takes - 1))) % kind.takes;
}

// Also starts a voice over, so the old channel must stop first. A muted sound plays at volume 0
// rather than not at all, and can be unmuted halfway.
void Voice::Begin() {
    age = 0;
    if (channel) channel->isStopped = true;
    channel = Mixer::Play(*kind, PickTake(*kind), IsMuted() ? 0 : volume);
}

void Voice::End() {
    isOver = true;
    if (channel) channel->isStopped = true;
}

void Voice::Frame(float seconds) {
    if (wait > 0) {
        // The small tolerance absorbs rounding, so that a delay doesn't last one frame too long.
        if ((wait -= seconds) > 1e-4f) return;
        s_history.push_back(group);
        Begin();
        return;
    }
    age += seconds;
    if (fadeLeft > 0) {
        // Taking a share of what is left makes the fade even: from 1 to 0 in 0.4 seconds, frames
        // of 0.1 give 0.75, 0.5, 0.25 and 0. The cap keeps a long frame from overshooting.
        volume += (wanted - volume) * std::min(seconds / fadeLeft, 1.0f);
        fadeLeft -= seconds;
        if (fadeLeft <= 1e-4f && wanted == 0) return End();
    }
    float left = kind->seconds - age;
    // A loop that is played only once fades out in its last 0.2 seconds instead of breaking off.
    // The check of wanted keeps this from starting again every frame.
    if (kind->loops && !goesOn && left < 0.2f && wanted > 0) {
        wanted = 0;
        fadeLeft = std::max(left, 0.02f);
    } else if (!kind->loops && left <= 1e-4f) {
        // A one-shot kind that goes on begins again here, with another take.
        if (!goesOn) isOver = true;
        else Begin();
    }
    if (channel) channel->volume = IsMuted() ? 0 : volume;
}

void Sound::Stop() { if (voice) voice->End(); }
// A fade to zero also ends the voice, in Voice::Frame. Without a duration that happens at once.
void Sound::FadeTo(float volume, float seconds) {
    if (!IsPlaying()) return;
    if (seconds <= 0) {
        SetVolume(volume);
        if (volume <= 0) Stop();
        return;
    }
    voice->wanted = std::clamp(volume, 0.0f, 1.0f);
    voice->fadeLeft = seconds;
}
void Sound::SetVolume(float volume) {
    if (!voice) return;
    voice->volume = std::clamp(volume, 0.0f, 1.0f);
    // Drops a running fade, which would otherwise pull the volume away again.
    voice->fadeLeft = 0;
}
float Sound::Volume() const { return voice ? voice->volume : 0; }
bool Sound::IsPlaying() const { return voice && !voice->isOver; }

namespace Audio {
struct Found { const SoundKind* kind; bool goesOn; };

static std::optional<Found> Find(std::string name) {
    // What single levels and screens call them.
    static const std::map<std::string, std::string> OTHER_NAMES = {
        {"gen-applause", "applause"}, {"183_dog", "dog-bark"}, {"171_baby_sleep", "baby-sleep"},
        {"Mirsa - Hmm", "hmm"}, {"Mirsa - kikirdeme", "giggle"}};
    if (auto other = OTHER_NAMES.find(name); other != OTHER_NAMES.end()) name = other->second;
    std::optional<bool> goesOn;
    // The ending overrules the kind's own habit: "pour-once" finds "pour" but doesn't go on. Both
    // endings have five characters.
    if (name.ends_with("-loop") || name.ends_with("-once")) {
        goesOn = name.ends_with("-loop");
        name.resize(name.size() - 5);
    }
    auto found = SoundKind::All().find(name);
    if (found == SoundKind::All().end()) return {};
    return Found{&found->second, goesOn.value_or(found->second.loops)};
}

void Open() {
    Mixer::Open();
    // Being static, it subscribes only once, however often Open is called.
    static auto pause = Window::onPause += [](bool isPaused) { Mixer::SetPaused(isPaused); };
    for (auto* group : {"gen-click", "gen-click-close", "gen-pickup"}) Prepare(group);
    for (auto& voice : s_voices)
        if (voice->wait <= 0 && !voice->channel) voice->Begin();  // what plays already
}
void Close() { Mixer::Close(); }

void Reset() {
    // Sounds held elsewhere share these voices, so they must be ended and not just dropped from
    // the list.
    for (auto& voice : s_voices) voice->End();
    s_voices.clear();
    s_history.clear();
    s_playlist.clear();
    s_music = {};
    s_isSoundMuted = s_isMusicMuted = false;
}

void Frame(float realSeconds) {
    auto voices = s_voices;
    for (auto& voice : voices)
        if (!voice->isOver) voice->Frame(realSeconds);
    std::erase_if(s_voices, [](auto& voice) { return voice->isOver; });
    while (s_history.size() > 1000) s_history.pop_front();
}

static Sound Start(const std::string& group, const Found& found, float delay, float volume, const Scene* scene, bool isMusic) {
    // Counted by kind, so other names for it share the limit, and waiting voices count too. New
    // voices go to the back, so the front is the oldest, and it makes way for a sixth.
    std::vector<std::shared_ptr<Voice>> same;
    std::copy_if(s_voices.begin(), s_voices.end(), std::back_inserter(same),
                 [&](auto& voice) { return !voice->isOver && voice->kind == found.kind; });
    if (same.size() >= MOST_AT_ONCE) same.front()->End();

    auto voice = std::make_shared<Voice>();
    voice->group = group;
    voice->kind = found.kind;
    voice->scene = scene;
    voice->goesOn = found.goesOn;
    voice->isMusic = isMusic;
    voice->wait = std::max(delay, 0.0f);
    voice->volume = std::clamp(volume, 0.0f, 1.0f);
    if (delay <= 0) {
        if (!isMusic) s_history.push_back(group);
        voice->Begin();
    }
    s_voices.push_back(voice);
    return {voice};
}

Sound Play(const std::string& group, float delay, float volume) {
    if (group.empty()) return {};
    // Counts before the name is looked up, so an unknown sound is a deed as well, but an empty
    // name isn't.
    ++Scene::deeds;
    auto found = Find(group);
    if (found) return Start(group, *found, delay, volume, Scene::current, false);
    Log::Error("there is no sound '", group, "'");
    return {};
}

void StopAll(const std::string& group) {
    auto found = Find(group);
    for (auto& voice : s_voices)
        if (found && voice->kind == found->kind && !voice->isMusic) voice->End();
}

void StopScene(const Scene& scene) {
    for (auto& voice : s_voices)
        if (voice->scene == &scene) voice->End();
}

bool Exists(const std::string& group) { return Find(group).has_value(); }

std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (auto& [name, kind] : SoundKind::All()) names.push_back(name);
    return names;
}

void Prepare(const std::string& group) {
    if (auto found = Find(group)) Mixer::Prepare(*found->kind);
}

void SetBusMuted(const std::string& bus, bool isMuted) {
    if (bus == "SFX") s_isSoundMuted = isMuted;
    else if (bus == "Music") s_isMusicMuted = isMuted;
    else Log::Error("there is no bus '", bus, "', only SFX and Music");
}

// Asking for the list that is already playing doesn't restart it. Without starts the name is only
// remembered for RestartPlaylists.
void PlayList(const std::string& name, bool starts) {
    auto found = Find(name);
    if (!found || !found->kind->ringsOver) return Log::Error("there is no playlist '", name, "'");
    if (name == s_playlist && s_music.IsPlaying()) return;
    StopPlaylists();
    s_playlist = name;
    if (starts) RestartPlaylists();
}
// The exchange empties s_music first, so the old music fades on its own while a new one may
// already begin.
void StopPlaylists() { std::exchange(s_music, {}).FadeOut(0.4f); }
void RestartPlaylists() {
    StopPlaylists();
    // Find can't come back empty here, since PlayList checks the name before it is kept.
    if (!s_playlist.empty()) s_music = Start(s_playlist, *Find(s_playlist), 0, 1, nullptr, true);
}
std::string CurrentPlaylist() { return s_playlist; }
bool IsMusicPlaying() { return s_music.IsPlaying(); }

// Empties the history, so each start is reported only once.
std::vector<std::string> TakeHistory() {
    std::vector<std::string> names(s_history.begin(), s_history.end());
    s_history.clear();
    return names;
}
}

// An unknown name fails while reading, not when the sound is first played. An empty one is allowed
// and means no sound.
void Reader<SoundGroup>::Read(FieldReader&, const Node& node, SoundGroup& value) {
    value.name = node ? node.Text() : "";
    if (!value.name.empty() && !Audio::Exists(value.name)) node.FailUnknown("sound", value.name, Audio::Names());
    Audio::Prepare(value.name);
}
