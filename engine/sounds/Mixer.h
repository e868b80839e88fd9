// What is really heard: mixes rendered sounds for the machine's loudspeaker. Sounds are rendered beside the game when
// they are first wanted, and kept.
#pragma once
#include <atomic>
#include <memory>
#include <vector>

struct SoundKind;

namespace Mixer {
// One sound on its way to the loudspeaker. It begins as soon as it is rendered.
struct Channel {
    std::atomic<float> volume = 1;
    std::atomic<bool> isStopped = false;
private:
    friend struct Desk;
    std::shared_ptr<const std::vector<int16_t>> sound;
    size_t at = 0;
    float heardVolume = -1;                  // follows the wanted one without a click
    bool loops = false;
};

void Open();                                 // in the background; silent when the machine has no sound
void Close();
void SetPaused(bool isPaused);
std::shared_ptr<Channel> Play(const SoundKind& kind, int take, float volume);  // null when nobody listens
void Prepare(const SoundKind& kind);         // will be wanted soon
}
