// The player's switches for sound and music. What they say holds for everything that plays.
#pragma once
#include <string>

namespace AudioManager {
inline constexpr const char *MenuPlaylist = "menu", *GameplayPlaylist = "gameplay";

bool SoundStatus();
bool MusicStatus();
void SetSoundStatus(bool isActive);
void SetMusicStatus(bool isActive);
inline void ReverseSoundStatus() { SetSoundStatus(!SoundStatus()); }
inline void ReverseMusicStatus() { SetMusicStatus(!MusicStatus()); }

void Init();                                 // plays as the player left it
void StartPlaylist(const std::string& playlistName);  // silently while music is off
void ChangeMusicStatusByAdManager(bool isMuted);      // for as long as an advertisement plays; the switch stays as it is
}
