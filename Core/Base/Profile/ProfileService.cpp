#include "Core/Base/Profile/ProfileService.hpp"

#include "Core/Base/Device/DiskSpaceService.hpp"
#include "Core/Base/Modules/ILoadingView.hpp"
#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Base/Profile/ProfileMoqUtils.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/Aside.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Preferences.hpp"

#include <fmt/format.h>
#include <limits>

namespace Corvanne::Core {
using Utilities::DateTime;

namespace {

constexpr std::size_t LongestHistory = 50;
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
    return std::filesystem::exists(GetSectionPath(section.Name()), error);
}

bool ProfileService::Fills(const std::type_info& type) const
{
    return std::ranges::any_of(_sections, [&](auto section) { return FindPart(*section, type) != nullptr; });
}

Task<> ProfileService::InitializeAsync(std::stop_token)
{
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
    Aside::Finish(Aside::Thread::Saving); // the next start may read the files at once
    Service::Terminate();
}

void ProfileService::LoadSections()
{
    for (auto& [name, failure] : _files.Write({})) // what an earlier run could not finish
        LogException(failure);
    std::set<ProfileSection*> created;
    for (auto section : _sections) {
        using enum ProfileFiles::State;
        auto state = _files.Load(*section);
        if (state == New || state == Unreadable)
            created.insert(section);
        if (state != Damaged && state != Unreadable)
            continue;
        _damaged.insert(section);
        LogError(fmt::format("Failed to load {} from file {}", section->Name(),
                             _files.SectionPath(section->Name()).string()));
    }
    // A first start can't lie ahead; then the clock did.
    if (_common->FirstOpen == DateTime() || _common->FirstOpen > Time::UtcNow())
        _common->FirstOpen = Time::UtcNow();
    // Hooks may look at other sections, so all are filled before the first one runs. Most look at the common profile,
    // which has to have today's shape by then.
    FinishLoading(*_common, created.contains(_common));
    for (auto section : _sections)
        if (section != _common)
            FinishLoading(*section, created.contains(section));
}

void ProfileService::FinishLoading(ProfileSection& section, bool justCreated)
{
    try {
        section.SectionLoaded(Disposers(), justCreated);
        AddDisposer(section.OnSaveRequested().Subscribe(
            [this](ProfileSection& asking, bool immediately) { Save(asking, immediately); }));
    } catch (...) {
        LogError(fmt::format("{} can't be used: its file stays as it is, and nothing of it is saved", section.Name()));
        LogException(std::current_exception());
    }
}

void ProfileService::Save(ProfileSection& section, bool immediately)
{
    if (IsDisabled(State()))
        return LogError(fmt::format("Can't save {} because State is {}", section.Name(), Utilities::EnumName(State())));
    _dirty.insert(&section);
    if (immediately)
        SaveNow();
}

void ProfileService::SaveAll(bool immediately)
{
    if (IsDisabled(State()))
        return LogError(fmt::format("Can't save profile because State is {}", Utilities::EnumName(State())));
    if (_diskSpaceService->IsEnoughDiskSpace()) {
        _dirty.insert(_sections.begin(), _sections.end());
    } else {
        LogError("Can't save profile because memory is not enough");
        _dirty.insert(_failed.begin(), _failed.end()); // the player may not wait for their next try
    }
    if (immediately)
        SaveNow();
}

bool ProfileService::Commit(const std::function<void()>& change)
{
    {
        ++_openCommits;
        Subscription end([this] { --_openCommits; });
        change();
    }
    return !IsDisabled(State()) && SaveNow();
}

// Answers whether all that was waiting is on the disk.
bool ProfileService::SaveNow()
{
    if (_openCommits > 0)
        return false;                     // the outermost one writes it when it ends
    Aside::Finish(Aside::Thread::Saving); // an older text must not come after this one
    auto waiting = _dirty;
    auto texts = ProfileFiles::ToTexts(TakeContents());
    if (texts.empty())
        return waiting.empty();
    auto failures = _files.Write(texts);
    FinishSaving(++_writes, texts, failures);
    return std::ranges::all_of(
        waiting, [&](auto section) { return texts.contains(section->Name()) && !failures.contains(section->Name()); });
}

Task<> ProfileService::SaveAside()
{
    auto contents = std::make_shared<ProfileFiles::Contents>(TakeContents());
    if (contents->empty())
        co_return;
    int number = ++_writes;
    auto texts = std::make_shared<ProfileFiles::Texts>();
    auto failures = std::make_shared<ProfileFiles::Failures>();
    try {
        auto token = Disposers().Token();
        auto write = [=, files = _files] {
            *texts = ProfileFiles::ToTexts(std::move(*contents));
            *failures = files.Write(*texts);
        };
        co_await WaitFor(Aside::Do(write, Aside::Thread::Saving), token);
    } catch (const OperationCancelled&) {
        co_return; // the profile is at its end; the texts are written all the same
    }
    FinishSaving(number, *texts, *failures);
}

// What waits to be written, as it is at this moment. Sections that could not be written go along: they may be the other
// half of a change.
ProfileFiles::Contents ProfileService::TakeContents()
{
    auto waiting = std::exchange(_dirty, {}); // what asks during a write waits for the next one
    if (waiting.empty() || !IsSaveAllowed)
        return {};
    waiting.insert(_failed.begin(), _failed.end());
    std::erase_if(waiting, [](auto section) { return !section->OnSectionReady(); });
    for (auto section : waiting) {
        RecordSaveTime(*section);
        _sectionWillSave.Publish(*section);
        section->MarkSectionWillSave();
    }
    ProfileFiles::Contents contents;
    for (auto section : waiting)
        contents[section->Name()] = ProfileFiles::ContentOf(*section);
    return contents;
}

void ProfileService::FinishSaving(int write, const ProfileFiles::Texts& texts, const ProfileFiles::Failures& failures)
{
    for (auto section : _sections) {
        if (!texts.contains(section->Name()))
            continue;
        // What was written aside is heard of later than what had to be written at once.
        auto& last = _lastHeard[section];
        if (write < last)
            continue;
        last = write;
        if (auto failure = failures.find(section->Name()); failure != failures.end()) {
            FailSaving(*section, failure->second);
            continue;
        }
        _failed.erase(section);
        _sectionDidSave.Publish(*section);
        section->MarkSectionDidSave();
    }
    if (_failed.empty())
        _retryPause.Reset();
    // Otherwise an offer could count as taken there while what it gave was lost, or come again while that was kept.
    bool isLost = !_failed.empty() && !failures.AreInJournal;
    if (isLost || write == _writes)
        Preferences::Hold(isLost);
}

void ProfileService::FailSaving(ProfileSection& section, const std::exception_ptr& failure)
{
    bool isKnown = _failed.contains(&section);
    RetryLater(section);
    if (isKnown)
        return; // the next try says the same
    LogError(fmt::format("Can't save section {}. See details below", section.Name()));
    LogException(failure);
    LogException(failure, "Failed to save section " + section.Name());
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
        _dirty.insert(_failed.begin(), _failed.end());
        _retryAt = Never; // until it is known how these writes end
    }
    if (!_dirty.empty())
        Detach(SaveAside());
}

void ProfileService::MarkFocusLostAndSave(std::string_view)
{
    if (std::exchange(_focusLostFrame, Time::FrameCount()) == Time::FrameCount())
        return;
    _common->PauseTime = Time::UtcNow();
    _focusLostBeforeSectionsSave.Publish(*this);
    SaveAll(true);
}

void ProfileService::ClearProfile()
{
    IsSaveAllowed = false;
    Aside::Finish(Aside::Thread::Saving);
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
        auto intervals = static_cast<double>(times.size() - 1);
        averages.emplace_back(section->Name(),
                              intervals > 0 ? (times.back() - times.front()).TotalSeconds() / intervals : 0);
    }
    std::ranges::sort(averages, std::ranges::greater(), &std::pair<std::string, double>::second);
    return averages;
}

} // namespace Corvanne::Core
