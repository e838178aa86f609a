/*
 * Loads the profile's sections at the start and writes them back as they change. A section asks
 * for a save, which is either done on the spot or noted in _dirty, and LateTick starts the noted
 * writes aside once a frame. Both ways take their text from TextToSave and end in FinishSaving or
 * FailSaving. A failed section stays in _failed until a write of it succeeds, and LateTick tries
 * it again after a pause. Losing focus, pausing, quitting and unloading a module save everything
 * at once.
 */
#include "Core/App/Profile/ProfileService.hpp"

#include "Core/App/Memory/DiskSpaceService.hpp"
#include "Core/App/Modules/ILoadingView.hpp"
#include "Core/App/Modules/IModuleHistory.hpp"
#include "Core/Info/BuildInfo.hpp"
#include "Core/ProfileMoq/ProfileMoqUtils.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/Aside.hpp"
#include "Engine/Flows/Waits.hpp"

#include <fmt/format.h>
#include <limits>

namespace Corvanne::Core {
using Utilities::DateTime;

namespace {

constexpr std::size_t LongestHistory = 50;
// No clock reading reaches infinity, so a retry set to this time doesn't come due.
constexpr double Never = std::numeric_limits<double>::infinity();

} // namespace

std::filesystem::path ProfileService::ProfilesDirectory() { return Application::DataFolder() / "profiles"; }

std::filesystem::path ProfileService::GetSectionPath(std::string_view sectionName, bool temporary)
{
    return ProfileFiles(ProfilesDirectory()).SectionPath(sectionName, temporary);
}

bool ProfileService::IsFileExistsForSection(const ProfileSection& section)
{
    std::error_code error;
    // With an error code the check doesn't throw; a path that can't be examined counts as absent.
    return std::filesystem::exists(GetSectionPath(section.Name()), error);
}

Task<> ProfileService::InitializeAsync(std::stop_token)
{
    // The sections are filled before anything is subscribed, so no event can save one that still
    // has its initial values.
    LoadSections();
    AddDisposer(_module->OnModuleUnloaded().Subscribe([this](auto&) { SaveAll(true); }));
    AddDisposer(Application::Focus().SubscribeChanges([this](bool focus) {
        if (!focus)
            MarkFocusLostAndSave("unfocus");
    }));
    AddDisposer(Application::Paused().SubscribeChanges([this](bool paused) {
        if (paused)
            MarkFocusLostAndSave("paused");
    }));
    AddDisposer(Application::Quitting().Subscribe([this] { MarkFocusLostAndSave("quit"); }));
    return FinishedTask();
}

void ProfileService::Terminate()
{
    // This comes before the state turns to Disabled in the base.
    Aside::Finish(); // the next start may read the files at once
    Service::Terminate();
}

void ProfileService::LoadSections()
{
    std::set<ProfileSection*> created;
    for (auto section : _sections) {
        auto state = _files.Load(*section);
        // Damaged counts as created too, so the section's hook is told that it doesn't hold a
        // fully loaded file.
        if (state != ProfileFiles::State::Loaded)
            created.insert(section);
        if (state == ProfileFiles::State::Damaged)
            LogError(fmt::format("Failed to load {} from file {}", section->Name(),
                                 _files.SectionPath(section->Name()).string()));
    }
    // A default date means that no first start has been recorded yet; a date that was loaded is
    // kept.
    if (_common->FirstOpen == DateTime())
        _common->FirstOpen = Time::UtcNow();
    // Hooks may look at other sections, so all are filled before the first one runs.
    for (auto section : _sections)
        FinishLoading(*section, created.contains(section));
}

void ProfileService::FinishLoading(ProfileSection& section, bool justCreated)
{
    // A failure in one section is logged here and doesn't keep the remaining ones from being
    // finished.
    try {
        section.SectionLoaded(Disposers(), justCreated);
        AddDisposer(section.OnSaveRequested().Subscribe(
            [this](ProfileSection& asking, bool immediately) { Save(asking, immediately); }));
    } catch (...) {
        LogError(fmt::format("{} can't be used: its file stays as it is, and nothing of it is saved", section.Name()));
        LogException(std::current_exception());
    }
}

// Requests that aren't urgent only mark the section, so that several within a frame lead to one
// write.
void ProfileService::Save(ProfileSection& section, bool immediately)
{
    if (IsDisabled(State()))
        return LogError(fmt::format("Can't save {} because State is {}", section.Name(), Utilities::EnumName(State())));
    if (immediately)
        SaveSectionToDisk(section);
    else
        _dirty.insert(&section);
}

void ProfileService::SaveAll(bool immediately)
{
    if (IsDisabled(State()))
        return LogError(fmt::format("Can't save profile because State is {}", Utilities::EnumName(State())));
    if (!_diskSpaceService->IsEnoughDiskSpace())
        return LogError("Can't save profile because memory is not enough");
    for (auto section : _sections)
        Save(*section, immediately);
}

void ProfileService::SaveSectionToDisk(ProfileSection& section)
{
    // It waits for the writes that are under way aside, so the caller is blocked until they and
    // this one are done.
    Aside::Finish(); // an older text must not come after this one
    try {
        auto text = TextToSave(section);
        if (!text)
            return;
        _files.Write(section.Name(), *text);
    } catch (...) {
        // FailSaving reads the current exception, so it has to be called from inside the catch
        // block.
        return FailSaving(section);
    }
    // This stands outside the try block, so an exception from a listener isn't taken for a failed
    // write.
    FinishSaving(section);
}

Task<> ProfileService::SaveSectionAside(ProfileSection& section)
{
    try {
        auto text = TextToSave(section);
        if (!text)
            co_return;
        auto token = Disposers().Token();
        // The task owns copies of the files object, the name and the finished text. It touches
        // neither the section, which may change meanwhile, nor this service, which may stop
        // waiting first.
        co_await WaitFor(Aside::Do([files = _files, name = section.Name(), text] { files.Write(name, *text); }), token);
    } catch (const OperationCancelled&) {
        co_return; // the profile is at its end; the text is written all the same
    } catch (...) {
        FailSaving(section);
        co_return;
    }
    FinishSaving(section);
}

// None while nothing of the section may be written.
std::optional<std::string> ProfileService::TextToSave(ProfileSection& section)
{
    // The mark goes before the listeners run: if one of them asks for another save that can wait,
    // the section is marked afresh and written in a later frame.
    _dirty.erase(&section);
    if (!IsSaveAllowed || !section.OnSectionReady())
        return std::nullopt;
    RecordSaveTime(section);
    // Listeners may still change the section here, since its text is made only after them.
    _sectionWillSave.Publish(section);
    section.MarkSectionWillSave();
    return ProfileFiles::Text(section);
}

void ProfileService::FinishSaving(ProfileSection& section)
{
    _failed.erase(&section);
    // The pause starts afresh only when no section is left that failed; one success among several
    // failures doesn't shorten it.
    if (_failed.empty())
        _retryPause.Reset();
    _sectionDidSave.Publish(section);
    section.MarkSectionDidSave();
}

void ProfileService::FailSaving(ProfileSection& section)
{
    RetryLater(section);
    LogError(fmt::format("Can't save section {}. See details below", section.Name()));
    // Logged twice on purpose: without a text it goes to the log, with one to the crash reporter.
    LogException(std::current_exception());
    LogException(std::current_exception(), "Failed to save section " + section.Name());
}

void ProfileService::RetryLater(ProfileSection& section)
{
    // Sections that fail together wait together.
    if (_failed.empty() || _retryAt == Never)
        _retryAt = Time::UnscaledNow() + static_cast<double>(_retryPause.NextDelay()) / 1000;
    _failed.insert(&section);
}

void ProfileService::Tick()
{
    if (!IsReady(State()))
        return;
    // After some days of play a frame is too short to change a float, so the sum is kept in a finer one.
    if (static_cast<float>(_playTime) != _common->TotalPlayTime)
        _playTime = _common->TotalPlayTime;
    _playTime += Time::UnscaledDelta();
    _common->TotalPlayTime = static_cast<float>(_playTime);
}

void ProfileService::LateTick()
{
    if (!_failed.empty() && Time::UnscaledNow() >= _retryAt) {
        // They stay in _failed as well, until FinishSaving takes them out.
        _dirty.insert(_failed.begin(), _failed.end());
        // Without this the same sections would be marked again in each frame while their writes
        // are still running. The next failure finds Never here and sets a new time.
        _retryAt = Never; // until it is known how these writes end
    }
    if (_dirty.empty())
        return;
    auto dirty = std::exchange(_dirty, {}); // what asks during a write waits for the next frame
    // Going through _sections keeps the writes in the order of the sections, where the set would
    // give the order of their addresses.
    for (auto section : _sections)
        if (dirty.contains(section))
            Detach(SaveSectionAside(*section));
}

void ProfileService::MarkFocusLostAndSave(std::string_view)
{
    // Losing focus, pausing and quitting may come in the same frame; only the first of them saves.
    if (std::exchange(_focusLostFrame, Time::FrameCount()) == Time::FrameCount())
        return;
    _common->PauseTime = Time::UtcNow();
    // Listeners get their chance to update sections before these are turned into text.
    _focusLostBeforeSectionsSave.Publish(*this);
    SaveAll(true);
}

void ProfileService::ClearProfile()
{
    // The order matters: first no new text can be made, then the running writes end, and only then
    // are the files deleted. A write that ended later would bring its file back.
    IsSaveAllowed = false;
    Aside::Finish();
    ProfileMoqUtils::DeleteAllFiles(_files.Folder());
}

void ProfileService::RecordSaveTime(ProfileSection& section)
{
    if (BuildInfo::Type() != BuildType::Development)
        return;
    auto& times = _saveTimeHistory[&section];
    times.push_back(Time::UtcNow());
    if (times.size() > LongestHistory)
        times.erase(times.begin());
}

std::vector<std::pair<std::string, double>> ProfileService::AverageTimesBetweenSaves() const
{
    std::vector<std::pair<std::string, double>> averages;
    for (auto& [section, times] : _saveTimeHistory) {
        // An entry is made together with its first time, so the size is at least 1 and the
        // subtraction can't wrap. Saves at 0, 10 and 40 seconds give 40 / 2 = 20; a single save
        // gives 0.
        auto intervals = static_cast<double>(times.size() - 1);
        averages.emplace_back(section->Name(),
                              intervals > 0 ? (times.back() - times.front()).TotalSeconds() / intervals : 0);
    }
    // The longest average comes first.
    std::ranges::sort(averages, std::ranges::greater(), &std::pair<std::string, double>::second);
    return averages;
}

} // namespace Corvanne::Core
