/*
 * Checks sounds at three depths: the samples as they are computed, the sounds as the engine's
 * clock plays them, and the stream that reaches the loudspeaker. Pass runs frames without waiting
 * for them, after which the handles, their volumes and the history tell what happened. The engine
 * and its sounds are shared by all tests, so the fixture resets them before and after each. Only
 * the last test opens an audio device, and as that writes at its own pace, it has to wait in real
 * time.
 */
#include <gtest/gtest.h>

#include <SDL.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/Engine.h"
#include "engine/sounds/Sounds.h"

struct Sounds : testing::Test {
    Sounds() { Engine::Reset(); }
    ~Sounds() override { Engine::Reset(); }
    // Runs 60 frames for each second, rounded to whole frames, so ten seconds are 600 frames and
    // take no such time to run.
    static void Pass(float seconds) {
        for (int frame = 0; frame < int(std::lround(seconds * 60)); ++frame) Engine::Frame(1 / 60.f);
    }
};

// Writes a mono WAV file with 16 bits a sample. The fields follow each other without gaps, so the
// struct can be written as it stands, a header of 44 bytes; this needs a little-endian machine.
static void Save(const std::string& path, const std::vector<int16_t>& samples) {
    struct { char riff[4] = {'R', 'I', 'F', 'F'}; uint32_t size; char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
             uint32_t length = 16; uint16_t kind = 1, channels = 1; uint32_t rate = Synth::RATE, bytes = Synth::RATE * 2;
             uint16_t block = 2, bits = 16; char data[4] = {'d', 'a', 't', 'a'}; uint32_t dataSize; } head;
    head.dataSize = uint32_t(samples.size() * 2);
    // The size leaves out the first 8 bytes of the 44: 1000 samples are 2000 bytes of data, and
    // 2036 here.
    head.size = head.dataSize + 36;
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<char*>(&head), sizeof head);
    file.write(reinterpret_cast<const char*>(samples.data()), head.dataSize);
}

// Nobody listens here, so the numbers have to: loud enough, never too loud, and without a click at either end.
TEST_F(Sounds, AreSound) {
    for (auto& [name, kind] : SoundKind::All()) {
        SCOPED_TRACE(name);
        auto samples = kind.Render(0);
        // Whoever wants to listen names an existing folder in SOUNDS and finds each sound there as
        // a file.
        if (const char* folder = std::getenv("SOUNDS")) Save(std::string(folder) + "/" + name + ".wav", samples);
        ASSERT_EQ(samples.size(), size_t(kind.seconds * Synth::RATE));
        int peak = 0, step = 0;
        double sum = 0;
        for (size_t i = 0; i < samples.size(); ++i) {
            peak = std::max(peak, std::abs(int(samples[i])));
            // The largest jump between neighbours, by which the seam of a loop is measured below.
            if (i) step = std::max(step, std::abs(samples[i] - samples[i - 1]));
            sum += samples[i];
        }
        EXPECT_GT(peak, 2000);
        EXPECT_LT(peak, 28000);
        // The mean has to lie near zero: a wave that sits off centre wastes loudness and clicks
        // when it starts or stops.
        EXPECT_LT(std::abs(sum / double(samples.size())), 100);
        if (kind.loops) {
            // In a loop the last sample is followed by the first, so that jump may be as large as
            // the largest inside. The 200 keeps very smooth sounds from failing over a trifle.
            EXPECT_LE(std::abs(samples.front() - samples.back()), std::max(step, 200)) << "the loop has a seam";
        } else {
            // A sound that plays once starts from silence and ends in it, so both ends must be
            // close to zero.
            EXPECT_LT(std::abs(samples.front()) + std::abs(samples.back()), 400) << "it clicks";
            EXPECT_LE(kind.seconds, 2.5f);
        }
    }
}

TEST_F(Sounds, TakesOfAGroupDiffer) {
    auto& pop = SoundKind::All().at("pop");
    EXPECT_NE(pop.Render(0), pop.Render(1));
    // The same number gives the same samples each time; only another number gives another take.
    EXPECT_EQ(pop.Render(1), pop.Render(1));
}

TEST_F(Sounds, EndByTheClock) {
    Sound meow = Audio::Play("cat-meow"), rain = Audio::Play("rain"), moment = Audio::Play("rain-once");
    Sound laughs = Audio::Play("laugh-loop");
    float length = SoundKind::All().at("cat-meow").seconds;
    // Stops 0.1 seconds short of the end, and the next Pass goes 0.1 seconds beyond it.
    Pass(length - 0.1f);
    EXPECT_TRUE(meow.IsPlaying());
    Pass(0.2f);
    EXPECT_FALSE(meow.IsPlaying());
    Pass(10);
    EXPECT_FALSE(moment.IsPlaying());
    EXPECT_TRUE(rain.IsPlaying());
    EXPECT_TRUE(laughs.IsPlaying());
    rain.Stop();
    EXPECT_FALSE(rain.IsPlaying());
    meow.SetVolume(1);          // harmless by now
    // A handle that never had a sound can be stopped as well.
    Sound().Stop();
}

TEST_F(Sounds, WaitAndFadeInRealTime) {
    // Game time stands still for the whole test, so whatever starts, fades or ends here does so by
    // real time.
    Time::scale = 0;
    Sound late = Audio::Play("thud", 0.5f), wind = Audio::Play("wind");
    Pass(0.4f);
    // Taking the history also empties it, so the later check finds the thud alone. A sound is
    // entered when it starts, not when it is asked for.
    EXPECT_EQ(Audio::TakeHistory(), std::vector<std::string>{"wind"});
    // A sound that still waits for its start counts as playing.
    EXPECT_TRUE(late.IsPlaying());
    wind.FadeTo(0.5f, 1);
    Pass(0.5f);
    EXPECT_EQ(Audio::TakeHistory(), std::vector<std::string>{"thud"});
    // Halfway through the second, the volume is halfway from 1 to 0.5.
    EXPECT_NEAR(wind.Volume(), 0.75f, 0.02f);
    Pass(0.6f);
    EXPECT_FLOAT_EQ(wind.Volume(), 0.5f);
    wind.FadeOut(0.5f);
    Pass(0.4f);
    EXPECT_TRUE(wind.IsPlaying());
    Pass(0.2f);
    // The fade took 0.5 seconds and 0.6 have passed: a sound that has faded out has ended, and
    // does not play on in silence.
    EXPECT_FALSE(wind.IsPlaying());
}

TEST_F(Sounds, StopTogether) {
    std::vector<Sound> many;
    // Five of these may sound together, so the sixth ends the first and leaves the second alone.
    for (int i = 0; i < 6; ++i) many.push_back(Audio::Play("engine"));
    EXPECT_FALSE(many[0].IsPlaying()) << "the oldest gives way";
    EXPECT_TRUE(many[1].IsPlaying());
    Audio::StopAll("engine");
    EXPECT_FALSE(many[5].IsPlaying());

    Scene* level = LoadSceneText("scene: {}");
    Sound outside = Audio::Play("fire"), inside;
    {
        // While busy lives, what is played belongs to the level and ends when that is unloaded.
        // The other fire was started outside and burns on.
        Scene::Busy busy(level);
        inside = Audio::Play("fire");
    }
    UnloadScene(level);
    Pass(0.1f);
    EXPECT_FALSE(inside.IsPlaying());
    EXPECT_TRUE(outside.IsPlaying());
}

TEST_F(Sounds, PlaylistsGoOnAndChange) {
    Audio::RestartPlaylists();
    EXPECT_FALSE(Audio::IsMusicPlaying()) << "none was ever named";
    Audio::PlayList("menu");
    Pass(60);
    EXPECT_TRUE(Audio::IsMusicPlaying());
    Audio::StopPlaylists();
    EXPECT_FALSE(Audio::IsMusicPlaying());
    // With false the playlist is only named; RestartPlaylists is what starts it.
    Audio::PlayList("gameplay", false);
    EXPECT_FALSE(Audio::IsMusicPlaying());
    Audio::RestartPlaylists();
    Pass(1);
    EXPECT_TRUE(Audio::IsMusicPlaying());
    EXPECT_EQ(Audio::CurrentPlaylist(), "gameplay");
    // StopAll is for sounds: the name of a playlist does not stop the music, and the history does
    // not list music either.
    Audio::StopAll("gameplay");
    EXPECT_TRUE(Audio::IsMusicPlaying());
    EXPECT_EQ(Audio::TakeHistory(), std::vector<std::string>{});
}

TEST_F(Sounds, WrongNamesAreSaid) {
    // Counted from here, as the log may hold errors already. The misspelt sound, the sound given
    // as a playlist and the unknown bus add one each.
    int errors = Log::ErrorCount();
    EXPECT_FALSE(Audio::Play("cat-meoww").IsPlaying());
    Audio::PlayList("cat-meow");
    Audio::SetBusMuted("Noise", true);
    EXPECT_EQ(Log::ErrorCount(), errors + 3);

    FieldReader reader(nullptr, {});
    EXPECT_EQ(ReadValue<SoundGroup>(reader, Node::Parse("cat-purr", "test")).name, "cat-purr");
    // The tilde is YAML's null: it gives an empty group and is no error.
    EXPECT_FALSE(ReadValue<SoundGroup>(reader, Node::Parse("~", "test")));
    try {
        ReadValue<SoundGroup>(reader, Node::Parse("cat-pur", "test"));
        FAIL();
    } catch (const SceneError& error) {
        // The wrong name lacks the second r, so "cat-purr" can only be in the message as a
        // suggestion.
        EXPECT_NE(std::string(error.what()).find("cat-purr"), std::string::npos) << error.what();
    }
}

// Through a loudspeaker that writes down what it hears.
TEST_F(Sounds, ReachTheLoudspeaker) {
    // The process number keeps two runs at the same time from writing to one file.
    auto heard = std::filesystem::temp_directory_path() / ("heard-" + std::to_string(::getpid()));
    // SDL looks at these variables when the device is opened, so they have to be set before
    // Audio::Open. The disk driver writes the samples to the file instead of playing them.
    SDL_setenv("SDL_AUDIODRIVER", "disk", 1);
    SDL_setenv("SDL_DISKAUDIOFILE", heard.c_str(), 1);
    SDL_setenv("SDL_DISKAUDIODELAY", "1", 1);
    Audio::SetBusMuted("Music", true);
    Audio::PlayList("menu");
    Audio::Open();
    Sound bell = Audio::Play("alarm-bell");
    // Reads the last 4410 samples. While the file is still too short it returns -1, which counts
    // neither as loud nor as silent.
    auto loudest = [&] {        // of what came last
        std::ifstream file(heard, std::ios::binary);
        std::vector<float> samples(4410);
        file.seekg(-long(samples.size() * sizeof(float)), std::ios::end);
        if (!file.read(reinterpret_cast<char*>(samples.data()), long(samples.size() * sizeof(float)))) return -1.0f;
        float most = 0;
        for (float sample : samples) most = std::max(most, std::abs(sample));
        return most;
    };
    // Asks every 10 milliseconds, for about a minute at most, and stops at the first yes, so a
    // slow machine only takes longer.
    auto comes = [&](auto condition) {
        for (int tries = 0; tries < 6000; ++tries) {
            if (condition()) return true;
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return false;
    };
    EXPECT_TRUE(comes([&] { return loudest() > 0.05f; }));
    bell.Stop();
    // Exactly zero, although the playlist is running: the muted music adds nothing at all to the
    // stream.
    EXPECT_TRUE(comes([&] { return loudest() == 0; }));
    Audio::SetBusMuted("Music", false);
    // No engine frames run here, so Audio::Frame is called by hand to carry the changed bus over
    // to the music.
    EXPECT_TRUE(comes([&] { Audio::Frame(0.01f); return loudest() > 0.01f; })) << "muted music went on unheard";
    Audio::SetBusMuted("Music", true);
    EXPECT_TRUE(comes([&] { Audio::Frame(0.01f); return loudest() == 0; }));
    Audio::Close();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    std::filesystem::remove(heard);
}
