/*
 * Keeps the two stored switches for sound and music and passes them on to the audio engine. A
 * setter stores and saves first and applies afterwards, because applying reads the switch back
 * from the store. Music also depends on the mute for advertisements, which lives in memory alone
 * and leaves the stored switch untouched.
 */
#include "game/settings/AudioManager.h"

#include "engine/Log.h"
#include "engine/Store.h"
#include "engine/sounds/Sound.h"

static const char* const SOUND_BUS_NAME = "SFX";
static const char* const SOUND_STATUS_KEY = "com.dravik.soundStatus";
static const char* const MUSIC_STATUS_KEY = "com.dravik.musicStatus";

namespace AudioManager {
static bool s_isMutedByAd = false;

// A switch that was not stored yet counts as on.
static bool IsOn(const char* key) { return !Store::Has(key) || Store::GetInt(key) == 1; }
bool SoundStatus() { return IsOn(SOUND_STATUS_KEY); }
bool MusicStatus() { return IsOn(MUSIC_STATUS_KEY); }

static void ApplySound() {
    Audio::SetBusMuted(SOUND_BUS_NAME, !SoundStatus());
    Log::Info("Sound status updated!: ", SoundStatus() ? "True" : "False");
}

static void ApplyMusic() {
    if (MusicStatus() && !s_isMutedByAd) Audio::RestartPlaylists();
    else Audio::StopPlaylists();
    Log::Info("Music status updated!: ", MusicStatus() ? "True" : "False");
}

void SetSoundStatus(bool isActive) {
    Store::Set(SOUND_STATUS_KEY, int(isActive));
    Store::Save();
    ApplySound();
}

void SetMusicStatus(bool isActive) {
    Store::Set(MUSIC_STATUS_KEY, int(isActive));
    Store::Save();
    ApplyMusic();
}

void Init() {
    ApplySound();
    ApplyMusic();
}

void StartPlaylist(const std::string& playlistName) { Audio::PlayList(playlistName, MusicStatus() && !s_isMutedByAd); }

void ChangeMusicStatusByAdManager(bool isMuted) {
    // Acts on a change alone: a second call with false would otherwise restart playlists that
    // already play.
    if (std::exchange(s_isMutedByAd, isMuted) != isMuted) ApplyMusic();
}
}
