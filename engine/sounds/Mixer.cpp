/*
 * Plays rendered sounds through one SDL audio device and renders them on two worker threads, so
 * the game does not wait. Play puts a channel on the desk and asks Want for its samples; a worker
 * renders what is not there yet and hands it to the channels that wait. SDL calls Mix on a thread
 * of its own, which adds up the channels and drops the finished ones. The one lock guards the
 * lists and flags that these threads share.
 */
#include "engine/sounds/Mixer.h"

#include <SDL.h>

#include <condition_variable>
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <thread>

#include "engine/Log.h"
#include "engine/sounds/Sounds.h"

namespace Mixer {
using Samples = std::shared_ptr<const std::vector<int16_t>>;

struct Desk {
    std::mutex lock;
    std::vector<std::shared_ptr<Channel>> channels;
    std::map<std::pair<std::string, int>, Samples> rendered;
    std::map<std::pair<std::string, int>, std::vector<std::shared_ptr<Channel>>> wanted;  // being rendered, and who waits
    std::deque<std::function<void()>> jobs;
    std::condition_variable hasJob;
    std::vector<std::thread> workers;        // two: a click does not wait until a tune is rendered
    SDL_AudioDeviceID device = 0;
    bool isOpen = false, isHeard = false, isPaused = false;

    ~Desk() { Close(); }
    void Open();
    void Close();
    void Work();
    void OpenDevice();
    void Want(const SoundKind& kind, int take, std::shared_ptr<Channel> channel);
    void Mix(float* out, int count);
    static void MixOne(Channel& channel, float* out, int count);
};
static Desk s_desk;

void Desk::Open() {
    std::lock_guard guard(lock);
    if (isOpen) return;
    isOpen = isHeard = true;
    // Queued as a job, so one worker can be busy finding the device while the other already
    // renders.
    jobs.push_back([this] { OpenDevice(); });
    for (int i = 0; i < 2; ++i) workers.emplace_back([this] { Work(); });
}

void Desk::Close() {
    {
        std::lock_guard guard(lock);
        if (!isOpen) return;
        isOpen = isHeard = false;
        jobs.clear();
        wanted.clear();
        channels.clear();
    }
    // Neither the joining nor the closing of the device may happen under the lock: a worker needs
    // it to leave Work, and SDL waits for a running callback, which needs it in Mix. The device is
    // closed after the joining, when no job can open it any more.
    hasJob.notify_all();
    for (std::thread& worker : workers) worker.join();
    workers.clear();
    if (device) SDL_CloseAudioDevice(device);
    device = 0;
}

void Desk::Work() {
    std::unique_lock guard(lock);
    for (;;) {
        hasJob.wait(guard, [this] { return !isOpen || !jobs.empty(); });
        if (!isOpen) return;
        auto job = std::move(jobs.front());
        jobs.pop_front();
        // Jobs run without the lock, since rendering takes long and Mix would have to wait; a job
        // takes the lock itself for what it shares.
        guard.unlock();
        job();
        guard.lock();
    }
}

// Some machines take a while to find their loudspeaker, and the game should not wait for it.
void Desk::OpenDevice() {
    SDL_AudioSpec wish{};
    wish.freq = Synth::RATE;
    wish.format = AUDIO_F32SYS;
    wish.channels = 1;
    wish.samples = 512;
    wish.userdata = this;
    wish.callback = [](void* desk, uint8_t* out, int bytes) {
        static_cast<Desk*>(desk)->Mix(reinterpret_cast<float*>(out), bytes / int(sizeof(float)));
    };
    // No changes to the format are allowed, so SDL converts where needed and Mix gets
    // single-channel floats at Synth::RATE.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wish, nullptr, 0);
    if (device) return SDL_PauseAudioDevice(device, 0);
    Log::Info("the game is silent: ", SDL_GetError());
    std::lock_guard guard(lock);
    // From here on Play returns null. The waiting channels go too, as no callback would ever move
    // them on.
    isHeard = false;
    channels.clear();
}

// The caller holds the lock. The job keeps a reference to the kind, which must therefore outlive
// it.
void Desk::Want(const SoundKind& kind, int take, std::shared_ptr<Channel> channel) {
    std::pair key(kind.name, take);
    if (channel) channel->loops = kind.loops;
    if (auto found = rendered.find(key); found != rendered.end()) {
        if (channel) channel->sound = found->second;
        return;
    }
    // An entry means that this take is already on its way, so a second request only joins those
    // who wait and nothing is rendered twice.
    auto [waiting, isNew] = wanted.try_emplace(key);
    if (channel) waiting->second.push_back(channel);
    if (!isNew) return;
    auto render = [this, key, &kind] {
        auto sound = std::make_shared<const std::vector<int16_t>>(kind.Render(key.second));
        std::lock_guard guard(lock);
        rendered[key] = sound;
        for (auto& waits : wanted[key]) waits->sound = sound;
        wanted.erase(key);
    };
    // What should be heard now comes before what is only prepared.
    if (channel) jobs.push_front(render);
    else jobs.push_back(render);
    hasJob.notify_one();
}

void Desk::MixOne(Channel& channel, float* out, int count) {
    if (!channel.sound) return;
    // The largest change per sample: going from silence to full volume takes 0.008 seconds, short
    // but without a click.
    constexpr float STEP = 1.0f / (0.008f * Synth::RATE);
    const auto& sound = *channel.sound;
    float volume = channel.isStopped ? 0 : channel.volume.load();
    // A negative value marks a channel not heard yet; it starts at its wanted volume without
    // fading in.
    if (channel.heardVolume < 0) channel.heardVolume = volume;
    for (int i = 0; i < count && channel.at < sound.size(); ++i) {
        channel.heardVolume += std::clamp(volume - channel.heardVolume, -STEP, STEP);
        out[i] += float(sound[channel.at]) / 32768 * channel.heardVolume;
        if (++channel.at == sound.size() && channel.loops) channel.at = 0;
    }
}

// Sums up to 0.7 pass unchanged, and louder ones are bent so that they stay within 1: a sum of 1
// becomes about 0.93. While paused the channels keep their places and silence goes out.
void Desk::Mix(float* out, int count) {
    std::fill_n(out, count, 0.0f);
    std::lock_guard guard(lock);
    if (isPaused) return;
    for (auto& channel : channels) MixOne(*channel, out, count);
    std::erase_if(channels, [](auto& channel) {
        // A stopped channel stays until it has faded to nothing, and one that was never heard goes
        // at once. A loop does not reach its end here, because MixOne has already set it back to
        // 0.
        return (channel->isStopped && channel->heardVolume <= 0) || (channel->sound && channel->at == channel->sound->size());
    });
    // Many at once stay within what the loudspeaker can do.
    for (int i = 0; i < count; ++i)
        if (float over = (std::abs(out[i]) - 0.7f) / 0.3f; over > 0) out[i] = std::copysign(0.7f + 0.3f * std::tanh(over), out[i]);
}

void Open() { s_desk.Open(); }
void Close() { s_desk.Close(); }

void SetPaused(bool isPaused) {
    std::lock_guard guard(s_desk.lock);
    s_desk.isPaused = isPaused;
}

std::shared_ptr<Channel> Play(const SoundKind& kind, int take, float volume) {
    std::lock_guard guard(s_desk.lock);
    if (!s_desk.isHeard) return nullptr;
    auto channel = std::make_shared<Channel>();
    channel->volume = volume;
    s_desk.Want(kind, take, channel);
    s_desk.channels.push_back(channel);
    return channel;
}

void Prepare(const SoundKind& kind) {
    std::lock_guard guard(s_desk.lock);
    if (!s_desk.isHeard) return;
    for (int take = 0; take < kind.takes; ++take) s_desk.Want(kind, take, nullptr);
}
}
