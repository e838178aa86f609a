/*
 * Plays sounds through AudioService in a small world whose time moves on by played frames, so
 * fades, clip lifetimes and the reuse of sources can be checked without real waiting. The fixture
 * fills the configuration from the catalog. Whatever the service must see while loading is changed
 * before Start, which builds the container and loads it. After that the tests look at the
 * operations that Play returns, the audio sources in the world, the mixer volumes and the logged
 * errors. The last tests cover the older per-source muting and vibrations, which obey the same
 * player profile.
 */
#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Base/Audio/AudioDisabler.hpp"
#include "Core/Base/Audio/AudioInvoker.hpp"
#include "Core/Base/Audio/AudioTemporaryMuter.hpp"
#include "Core/Base/Config/ConfigHelper.hpp"
#include "Core/Base/Device/VibrationService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Sound/AudioMixer.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

namespace {

using enum PlayOperationExistBehaviour;

// Sounds of the game, played by a stepped clock.
struct AudioServiceTest : CoreTest {
    std::shared_ptr<Container> container = Container::Create();
    AudioConfig& config = container->Bind<AudioConfig>();
    CommonProfile& profile = container->Bind<CommonProfile>();
    AudioService& audio = container->Bind<AudioService>();

    AudioServiceTest()
    {
        Time::UseSteppedClock({});
        World::Start();
        ConfigHelper::PopulateFromCatalogTo(config);
    }
    ~AudioServiceTest() override
    {
        // The members are destroyed only after this body, so configuration, profile and service
        // still exist while the service is disposed and the world cleared.
        audio.Dispose();
        PlayFrames(2);
        World::Clear();
    }
    void Start(ServiceState result = ServiceState::Ready)
    {
        // Changes to the bindings' data that loading depends on must come before this call. The
        // state is read straight after the detached load, so loading has to finish without any
        // frame being played.
        container->Build();
        Detach(audio.LoadAsync({}));
        ASSERT_EQ(audio.State(), result);
    }
    // Both names must exist, because the search results are dereferenced unchecked. The reference
    // points into a vector and doesn't survive an insertion there.
    AudioPropertyContainer& Entry(const std::string& category, const std::string& name)
    {
        auto& sounds =
            std::ranges::find(config.Categories, category, &CategorySettings::Category)->SoundPropertyContainers;
        return *std::ranges::find(sounds, name, &AudioPropertyContainer::Name);
    }
    // Idle sources are included: after all sounds have played out this still finds ten, while
    // SourcesInUse, which counts active nodes only, gives zero.
    static std::vector<AudioSource*> Sources()
    {
        for (auto& root : World::Roots())
            if (root->Name == "AudioService")
                return root->GetAllInChildren<AudioSource>(true);
        return {};
    }
    static long SourcesInUse() { return std::ranges::count_if(Sources(), &Node::IsActive, &Component::GetNode); }
    // One frame is 0.02 seconds, so 3 seconds are 150 frames. Rounding keeps a quotient such as
    // 4.9 / 0.02 from losing a frame when it comes out just below 245.
    static void PlaySeconds(double seconds) { PlayFrames(static_cast<int>(std::lround(seconds / 0.02))); }
};

TEST_F(AudioServiceTest, EverySoundOfTheConfigurationHasItsFile)
{
    EXPECT_GE(config.Categories.size(), 4u);
    for (auto& category : config.Categories)
        for (auto& sound : category.SoundPropertyContainers)
            EXPECT_TRUE(Assets::Exists(sound.Sound.RuntimeKey())) << category.Category << "." << sound.Name;
    for (auto& entry : Utilities::EnumMembers<CommonSounds>())
        EXPECT_FALSE(Entry("CommonSounds", std::string(entry.name)).Sound.IsEmpty()) << entry.name;
    EXPECT_TRUE(errors.empty());
}

TEST_F(AudioServiceTest, ASecondPlayDoesWhatTheSoundWants)
{
    Start();
    SoundId click = CommonSounds::DefaultClick;
    // Only category and name identify a sound; a third part doesn't make it a different one.
    EXPECT_EQ(click, SoundId("CommonSounds.DefaultClick.more"));
    // Restarting and resuming both hand back the running operation. Only StartNew makes a second
    // one, hence two sources in use.
    auto first = audio.Play(click, RestartFromBeginning);
    EXPECT_EQ(audio.Play(click, RestartFromBeginning), first);
    EXPECT_EQ(audio.Play(click, ResumeOrIgnore), first);
    EXPECT_NE(audio.Play(click, StartNew), first);
    EXPECT_EQ(SourcesInUse(), 2);
    PlaySeconds(3);
    EXPECT_EQ(SourcesInUse(), 0) << "played out";
    EXPECT_EQ(first->State, PlayOperationState::Completed);
    // Play throws for an unknown name as well as for an unknown category, while TryPlay answers
    // null.
    EXPECT_THROW(audio.Play("CommonSounds.Nothing"), std::out_of_range);
    EXPECT_THROW(audio.Play("Nothing.DefaultClick"), std::out_of_range);
    EXPECT_EQ(audio.TryPlay("Nothing.DefaultClick"), nullptr);
}

TEST_F(AudioServiceTest, MoreSoundsThanExpectedAllGetASource)
{
    Start();
    EXPECT_EQ(Sources().size(), 10u);
    // Twelve sounds at once need two sources more than the ten at hand. These two are gone again
    // once the sounds have ended.
    for (int i = 0; i < 12; ++i)
        audio.Play(CommonSounds::DefaultClick, StartNew);
    EXPECT_EQ(SourcesInUse(), 12);
    PlaySeconds(3);
    EXPECT_EQ(SourcesInUse(), 0);
    EXPECT_EQ(Sources().size(), 10u);
}

TEST_F(AudioServiceTest, SoundsMayBeEditedWhileTheGameRuns)
{
    Start();
    auto& sounds =
        std::ranges::find(config.Categories, "CommonSounds", &CategorySettings::Category)->SoundPropertyContainers;
    // A copy, not a reference, since the insertion below moves the entries of this vector.
    auto added = Entry("CommonSounds", "LockedClick");
    added.Name = "Added";
    sounds.insert(sounds.begin(), 100, added); // elsewhere in memory
    EXPECT_TRUE(audio.Play(SoundId("CommonSounds", "Added")));
    EXPECT_TRUE(audio.Play(CommonSounds::LockedClick));
    // A sound that was playable a moment ago must now be unknown, so the lookup may not answer
    // from entries it remembered.
    sounds.clear();
    EXPECT_THROW(audio.Play(CommonSounds::LockedClick), std::out_of_range);
}

TEST_F(AudioServiceTest, AClipLivesAsLongAsItIsPlayedAndAWhileLonger)
{
    // Has to be set before the cache and the loader are initialized from this configuration.
    Entry("CommonSounds", "UnlockEffect").KeepInMemory = true;
    AudioConfigsCache configs;
    configs.Initialize(config);
    AudioClipLoader clips;
    clips.Initialize(configs);
    // Passing time alone frees nothing here; the explicit release call drops the clips whose time
    // is up.
    auto waitAndRelease = [&](double seconds) {
        PlaySeconds(seconds);
        clips.ReleaseTemporaryClips();
    };
    // Weak pointers watch the clips without keeping them alive.
    std::weak_ptr passing = clips.Lock(CommonSounds::LockedClick).Share();
    std::weak_ptr kept = clips.Lock(CommonSounds::UnlockEffect).Share();
    // Neither clip has been marked as played yet, so even 20 seconds don't make it expire.
    waitAndRelease(20);
    EXPECT_FALSE(passing.expired());
    clips.MarkPlayed(CommonSounds::LockedClick);
    clips.MarkPlayed(CommonSounds::UnlockEffect);
    waitAndRelease(4.9);
    EXPECT_EQ(clips.Lock(CommonSounds::LockedClick).Share(), passing.lock()) << "the same clip again";
    // Marking again restarts the period. After the next wait 9.8 seconds have passed since the
    // first mark but only 4.9 since this one, so the clip stays; 0.2 more make 5.1 and it goes.
    // The other clip is held by KeepInMemory.
    clips.MarkPlayed(CommonSounds::LockedClick);
    waitAndRelease(4.9);
    EXPECT_FALSE(passing.expired());
    waitAndRelease(0.2);
    EXPECT_TRUE(passing.expired());
    EXPECT_FALSE(kept.expired());
}

TEST_F(AudioServiceTest, OldFilesMaySayPlayOneShotForStartNew)
{
    AudioPropertyContainer sound;
    // The old flag wins over the behaviour that stands beside it, and writing the sound again no
    // longer produces the flag.
    auto old = Utilities::ParseJson(R"({"PlayOneShot": true, "PlayOperationExistBehaviour": "ResumeOrIgnore"})", "old");
    Utilities::JsonReader("old").Read(old, sound);
    EXPECT_EQ(sound.ExistBehaviour, StartNew);
    EXPECT_FALSE(Utilities::JsonWriter().Write(sound).contains("PlayOneShot"));
}

TEST_F(AudioServiceTest, FadesGoOnFromWhereTheLastOneWas)
{
    Entry("LevelBasedMusic", "MainTheme").Provider = {.Loop = true, .FadeInTime = 1, .FadeOutTime = 1};
    Start();
    auto music = audio.Play("LevelBasedMusic.MainTheme");
    // Half of the one-second fade-in has run, so the fade-out starts at half volume and needs 0.5
    // seconds: still going after 0.4, finished after 0.6.
    PlaySeconds(0.5);
    auto fade = music->Stop();
    PlaySeconds(0.4);
    EXPECT_FALSE(fade->IsCompleted());
    EXPECT_EQ(SourcesInUse(), 1);
    PlaySeconds(0.2);
    EXPECT_TRUE(fade->IsCompleted()) << "half a fade-in takes half the time to fade out";
    EXPECT_EQ(SourcesInUse(), 0);
}

TEST_F(AudioServiceTest, APausedCategoryGoesOnWhereItStopped)
{
    Start();
    auto music = audio.Play("LevelBasedMusic.MainTheme");
    PlaySeconds(2);
    auto source = World::FindComponent<AudioSource>();
    auto paused = audio.PauseCategory("LevelBasedMusic");
    // Leaves the pause time to complete before the position is noted; from then on the source must
    // stand still.
    PlaySeconds(1);
    EXPECT_TRUE(paused->IsCompleted());
    auto place = source->Position();
    PlaySeconds(5);
    EXPECT_DOUBLE_EQ(source->Position(), place);
    audio.ResumeCategory("LevelBasedMusic");
    PlaySeconds(1);
    EXPECT_NEAR(source->Position(), place + 1, 0.1);
    EXPECT_TRUE(audio.StopCategory("PimbrelSound")->IsCompleted()) << "nothing to stop";
}

TEST_F(AudioServiceTest, SwitchesOfThePlayerMuteTheMixerAndOverlappingMutesEndTogether)
{
    Start();
    profile.Sounds = AudioState::Muted;
    EXPECT_EQ(AudioMixer::Get("SoundVolume"), -80);
    {
        // The player has muted the sounds, but music still plays, so its volume shows the effect
        // of the two muters. Disposing the first changes nothing while the second lives; the end
        // of the block brings music back to 0 and leaves the player's own switch alone.
        auto first = AudioTemporaryMuter::DisableAudio(profile);
        auto second = AudioTemporaryMuter::DisableAudio(profile);
        EXPECT_EQ(AudioMixer::Get("MusicVolume"), -80);
        first.Dispose();
        EXPECT_EQ(AudioMixer::Get("MusicVolume"), -80);
    }
    EXPECT_EQ(AudioMixer::Get("MusicVolume"), 0);
    EXPECT_EQ(profile.Sounds, AudioState::Muted);
    profile.Sounds = AudioState::Enabled;
    EXPECT_EQ(AudioMixer::Get("SoundVolume"), 0);
}

TEST_F(AudioServiceTest, AMixerThatLacksAGroupIsAnErrorAndTheGameGoesOnInSilence)
{
    TemporaryFolder assets;
    assets.Write("Mixer.json", R"({"Sound": 0})");
    // The asset folder is shared by the whole program, so the shipped one is put back as soon as
    // loading has failed.
    auto shipped = Assets::Folder();
    Assets::SetFolder(assets.path);
    config.AudioMixer = {"Mixer.json"};
    Start(ServiceState::Failed);
    Assets::SetFolder(shipped);
    EXPECT_THAT(errors, testing::Contains(testing::HasSubstr("Mixer.json has no group \"Music\"")));
    // In the failed state a known sound gives null instead of an exception, so callers have to
    // expect a null operation.
    EXPECT_EQ(audio.Play(CommonSounds::DefaultClick), nullptr);
}

TEST_F(AudioServiceTest, SourcesOfOldScenesFollowThePlayersSwitches)
{
    auto& node = World::Add(Node::Create("Old"));
    auto& source = node.Add<AudioSource>();
    node.Add<AudioDisabler>().Channel = AudioDisabler::SoundType::Music;
    // A temporary mute silences the source just like a permanent one, and the source follows later
    // changes of the profile.
    profile.Music = AudioState::TemporaryMuted;
    container->Build();
    node.InjectAll(*container);
    EXPECT_TRUE(source.Mute);
    profile.Music = AudioState::Enabled;
    EXPECT_FALSE(source.Mute);
    EXPECT_THAT(errors, testing::ElementsAre(testing::HasSubstr("Use new AudioService instead")));
}

TEST_F(AudioServiceTest, VibrationsNeedThePlayersSwitchAndADeviceThatCan)
{
    auto& device = container->Bind<SilentHapticDevice>();
    auto& vibration = container->Bind<VibrationService>();
    container->Build();
    Detach(vibration.LoadAsync({}));
    // Two of the five calls reach the device: this one and the vibration of 40 milliseconds, which
    // arrives as 0.04 seconds. None plays nothing, the first Success meets the player's switch
    // turned off, and the last one a device without support.
    vibration.PerformHaptic(HapticType::LightImpact);
    vibration.PerformHaptic(HapticType::None);
    profile.Vibrations = false;
    vibration.PerformHaptic(HapticType::Success);
    profile.Vibrations = true;
    vibration.PerformVibrate(HapticType::Success, 40);
    device.IsSupported = false;
    // Turning the switch off and on again must not bring vibrations back on a device that can't do
    // them.
    profile.Vibrations = false;
    profile.Vibrations = true;
    vibration.PerformHaptic(HapticType::Success);
    ASSERT_EQ(device.Played.size(), 2u);
    EXPECT_EQ(device.Played[0].first, 4);
    EXPECT_EQ(device.Played[1], std::pair(1, 0.04f));
    vibration.Dispose();
}

} // namespace

} // namespace Corvanne::Core
