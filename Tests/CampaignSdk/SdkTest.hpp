/*
 * Gives a test its own run of the SDK: the engine's asset folder and preferences point into the
 * test's data folder, and a local plug-in takes the Android side. A test first writes its files
 * and then starts the SDK; starting also plays the frames that bring the plug-in's callbacks into
 * the game. The destructor puts the shared engine state back.
 */
#pragma once

#include "CampaignSdk/Internal/OrbiskAndroid.hpp"
#include "CampaignSdk/LocalServer/LocalPlugin.hpp"
#include "CampaignSdk/OrbiskManager.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Preferences.hpp"
#include "Engine/Scene/World.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Orbisk {

// A test of the campaign SDK against the local plug-in, whose files the test writes.
struct SdkTest : Core::CoreTest {
    std::shared_ptr<LocalPlugin> plugin = std::make_shared<LocalPlugin>();

    SdkTest()
    {
        Assets::SetFolder(data.path / "Assets");
        Preferences::Open(data.path / "Preferences.json");
        World::Start();
        OrbiskAndroid::UsePlugin(plugin);
    }
    ~SdkTest() override
    {
        // Shut down while the plug-in, the preferences and the world it ran with are still in
        // place.
        OrbiskManager::ShutDown();
        OrbiskAndroid::UsePlugin(nullptr);
        World::Clear();
        Preferences::Open({});
        Assets::SetFolder(_assets);
    }

    void WritePackaged(std::string_view json) const { data.Write("Assets/StreamingAssets/Quellon-GPS.json", json); }
    void WriteOwn(std::string_view json) const { data.Write("Campaigns.json", json); }
    static OrbiskConfig Config() { return {.AppNameGP = "game", .ConfigPathGP = "Quellon-GPS.json"}; }
    void Start()
    {
        OrbiskManager::Initialize(Config());
        Settle();
    }
    // What the plug-in has to tell arrives in the game.
    void Settle() const
    {
        PlayFrames(1);
        plugin->WaitForCallbacks();
        PlayFrames(1);
    }
    const std::filesystem::path& PackagedAssets() const { return _assets; }
    std::string Sent() const { return Utilities::SafeFile::Read(data.path / "Logs/Analytics.jsonl").value_or(""); }

private:
    // Read before the constructor's body moves the asset folder, so the old one can be put back.
    std::filesystem::path _assets = Assets::Folder();
};

} // namespace Corvanne::Orbisk
