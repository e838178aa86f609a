/*
 * Plays a short wave file through an AudioSource and checks what the source reports and what the
 * mixer gives out, then tests the mixing of voices and the group volumes by themselves. The clock
 * is stepped by the frames a test runs, 0.1 seconds each, so positions can be worked out
 * beforehand. World, clock and asset folder are shared by the whole program, so the fixture sets
 * them up before each of its tests and clears or restores them afterwards.
 */
#include "Engine/Application.hpp"
#include "Engine/Sound/AudioMixer.hpp"
#include "Engine/Sound/AudioOutput.hpp"
#include "Engine/Sound/AudioSource.hpp"
#include "Engine/Sound/VoiceMixer.hpp"

#include "Engine/Scene/World.hpp"
#include "Engine/Time.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <gtest/gtest.h>

namespace Corvanne {

namespace {

// A wave file with one channel at 22050 samples a second.
std::string MakeWave(double seconds)
{
    // The type of the value decides how many bytes are written: 16u fills four, std::uint16_t(1)
    // two. They keep the machine's own byte order, and a wave file needs the low byte first.
    auto number = [](auto value) { return std::string(reinterpret_cast<const char*>(&value), sizeof value); };
    constexpr std::uint32_t rate = 22050;
    // Counts bytes, two for each sample: 0.5 seconds give 11025 samples and 22050 bytes. The 36
    // added below is the rest of the header after its first 8 bytes.
    auto size = static_cast<std::uint32_t>(seconds * rate) * 2;
    return "RIFF" + number(size + 36) + "WAVEfmt " + number(16u) + number(std::uint16_t(1)) + number(std::uint16_t(1)) +
           number(rate) + number(rate * 2) + number(std::uint16_t(2)) + number(std::uint16_t(16)) + "data" +
           number(size) + std::string(size, '\x11');
}

struct SoundTest : testing::Test {
    std::filesystem::path before = Assets::Folder();
    Core::TemporaryFolder folder;
    // Belongs to the world, so it must not be used after World::Clear.
    AudioSource* source;

    SoundTest()
    {
        ::setenv("SDL_AUDIODRIVER", "dummy", 1);
        Time::Reset();
        Time::UseSteppedClock({});
        World::Start();
        folder.Write("click.wav", MakeWave(0.5));
        folder.Write("noise.wav", "no sound at all");
        Assets::SetFolder(folder.path);
        source = &World::Add(Node::Create("Source")).Add<AudioSource>();
        source->Clip = AssetHandle<AudioClip>::Load("click.wav");
    }
    ~SoundTest() override
    {
        World::Clear();
        FrameLoop::Reset();
        Time::Reset();
        Assets::SetFolder(before);
    }
    void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            FrameLoop::RunFrame(0.1);
    }
};

} // namespace

TEST_F(SoundTest, ASoundEndsByTheClockAndStandsStillWhilePaused)
{
    EXPECT_NEAR(source->Clip->Length(), 0.5, 0.001);
    // Two frames before the pause and two after it make 0.4 seconds, and the ten between them do
    // not count. One more frame reaches 0.5, the end of the clip, and from there UnPause must not
    // start it again.
    source->Play();
    Frames(2);
    source->Pause();
    EXPECT_FALSE(source->IsPlaying());
    Frames(10);
    source->UnPause();
    Frames(2);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_NEAR(source->Position(), 0.4, 0.001);
    Frames(1);
    EXPECT_FALSE(source->IsPlaying());
    source->UnPause();
    EXPECT_FALSE(source->IsPlaying());
    source->Loop = true;
    source->Play();
    // Six frames are 0.6 seconds, which is 0.1 into the second round of the clip.
    Frames(6);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_NEAR(source->Position(), 0.1, 0.001);
    source->GetNode().SetActive(false);
    source->GetNode().SetActive(true);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundTest, OutOfSightEverySoundStandsStillAndThenGoesOn)
{
    // Every sample of click.wav has the same value above zero, so a playing voice cannot give a
    // silent piece by chance.
    auto loudest = [] {
        std::vector<std::int16_t> piece(64);
        AudioOutput::Voices().Mix(piece);
        return std::ranges::max(piece);
    };
    source->Loop = true; // the output plays on, however long a frame takes
    source->Play();
    Frames(2);
    EXPECT_GT(loudest(), 0);
    Application::SetPaused(true);
    Frames(10);
    EXPECT_EQ(loudest(), 0);
    Application::SetPaused(false);
    Frames(2);
    EXPECT_GT(loudest(), 0);
    EXPECT_NEAR(source->Position(), 0.4, 0.001);
}

TEST_F(SoundTest, FilesThatAreNotSoundsSayWhichTheyAre)
{
    EXPECT_TRUE(AssetHandle<AudioClip>::Load("noise.wav").Error().starts_with("noise.wav: this is not a sound"));
    EXPECT_EQ(AssetHandle<AudioClip>::Load("none.wav").Error(), "There is no asset none.wav");
}

TEST(VoiceMixerTest, VoicesAddUpLoopSlideAndNeverOverflow)
{
    VoiceMixer mixer;
    auto ramp = std::make_shared<AudioClip>(std::vector<std::int16_t>{100, -100, 200, -200, 300, -300});
    auto loud = std::make_shared<AudioClip>(std::vector<std::int16_t>(8, 32000));
    std::vector<std::int16_t> out(8);
    auto looping = mixer.Add(ramp, 1.0 / AudioClip::Rate, true, 1);
    auto once = mixer.Add(ramp, 0, false, 0.5f);
    // A piece of eight values holds four pairs. The looping voice starts one pair in and gives
    // 200, 300, 100, 200; the other gives 50, 100, 150 at half volume and then ends. The sums are
    // 250, 400, 250, 200.
    mixer.Mix(out);
    EXPECT_EQ(out, (std::vector<std::int16_t>{250, -250, 400, -400, 250, -250, 200, -200}));
    mixer.Remove(once);
    looping->volume = 0;
    // The volume slides to its new value across one piece instead of jumping, which would click:
    // 300, 100, 200, 300 are taken at 1, 0.75, 0.5 and 0.25.
    mixer.Mix(out);
    EXPECT_EQ(out, (std::vector<std::int16_t>{300, -300, 75, -75, 100, -100, 75, -75}));
    mixer.Add(loud, 0, false, 1);
    mixer.Add(loud, 0, false, 1);
    // The sum of 64000 does not fit in 16 bits and must stop at 32767; wrapped round it would be
    // negative.
    mixer.Mix(out);
    EXPECT_EQ(out, (std::vector<std::int16_t>(8, 32767)));
}

TEST_F(SoundTest, TheMixersFileSaysHowLoudEachGroupIs)
{
    folder.Write("Mixer.json", R"({"Sound": 0, "Music": -20})");
    AudioMixer::Use("Mixer.json");
    // The file gives decibels, so -20 becomes 10 to the power of -20/20, or 0.1.
    EXPECT_FLOAT_EQ(AudioMixer::Factor("Music"), 0.1f);
    EXPECT_TRUE(AudioMixer::Set("MusicVolume", 20));
    EXPECT_EQ(AudioMixer::Factor("Music"), 1);
    AudioMixer::Set("MusicVolume", AudioMixer::Silence);
    EXPECT_EQ(AudioMixer::Factor("Music"), 0);
    EXPECT_EQ(AudioMixer::Factor("Sound"), 1);
    EXPECT_FALSE(AudioMixer::Set("SpeechVolume", 0));
    // This file names no Music, so finding that group afterwards shows that a file that fails
    // leaves the earlier groups in place.
    folder.Write("Mixer.json", R"({"Sound": "loud"})");
    EXPECT_THROW(AudioMixer::Use("Mixer.json"), Utilities::JsonError);
    EXPECT_TRUE(AudioMixer::HasGroup("Music"));
}

} // namespace Corvanne
