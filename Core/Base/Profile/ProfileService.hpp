#pragma once

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileFiles.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Utilities/ExponentialBackoff.hpp"

#include <filesystem>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

namespace Corvanne::Core {

struct ILoadingView;
class DiskSpaceService;
struct IModuleHistory;

// Keeps the player's profile on disk. It fills every section at the start and writes those that ask for it: at once, or
// at the end of the frame, where no frame waits for the disk. Everything is written when a module ends and when the
// player leaves.
//
// Whatever waits to be written goes to the disk as one: however the program ends, the next start finds all of it or
// nothing. So an event that changes several sections within one frame can't be torn, as long as each of them asks for
// its save. Commit is for changes that must be on the disk before anything else happens, such as a purchase.
//
// Only loaded sections are ever written, so a section whose loading failed can't overwrite its own file. What could not
// be written is tried again after a pause.
class ProfileService final : public Service, public ITickable, public ILateTickable {
public:
    // Immediately means now, together with all that waits for the end of the frame.
    void Save(ProfileSection& section, bool immediately);
    // While the disk is nearly full, only what could not be written before.
    void SaveAll(bool immediately);
    // Runs a change and writes at once what it has asked to save, nothing before the change is complete. Answers
    // whether it is on the disk; if not, it is tried again later. A commit within another one is written with the outer
    // one.
    bool Commit(const std::function<void()>& change);
    // Something could not be written, and waits for another try.
    bool IsSavingFailing() const { return !_failed.empty(); }
    // Something of the section was lost before this start.
    bool WasDamaged(const ProfileSection& section) const { return _damaged.contains(&section); }
    // The player leaves: "unfocus", "paused" or "quit". Several reasons in one frame make one save.
    void MarkFocusLostAndSave(std::string_view reason);
    // Erases the profile. Nothing is written any more, so the application has to quit.
    void ClearProfile();
    // False is final: debug tools that change the files keep this process from overwriting them.
    bool IsSaveAllowed = true;

    static std::filesystem::path ProfilesDirectory();
    static std::filesystem::path GetSectionPath(std::string_view sectionName, bool temporary = false);
    static bool IsFileExistsForSection(const ProfileSection& section);

    const Subject<ProfileService&>& OnFocusLostBeforeSectionsSave() const { return _focusLostBeforeSectionsSave; }
    const Subject<ProfileSection&>& OnSectionWillSave() const { return _sectionWillSave; }
    const Subject<ProfileSection&>& OnSectionDidSave() const { return _sectionDidSave; }
    // For the debug menu: the mean seconds between writes of each section, longest first. Development builds only.
    std::vector<std::pair<std::string, double>> AverageTimesBetweenSaves() const;

    bool Fills(const std::type_info& type) const override;
    std::string LogTag() const override { return "Profile"; }
    void Tick() override;
    void LateTick() override;

protected:
    Task<> InitializeAsync(std::stop_token token) override;
    void Terminate() override;

private:
    void LoadSections();
    void FinishLoading(ProfileSection& section, bool justCreated);
    bool SaveNow();
    Task<> SaveAside();
    ProfileFiles::Contents TakeContents();
    void FinishSaving(int write, const ProfileFiles::Texts& texts, const ProfileFiles::Failures& failures);
    void FailSaving(ProfileSection& section, const std::exception_ptr& failure);
    void RecordSaveTime(ProfileSection& section);
    void RetryLater(ProfileSection& section);

    ProfileFiles _files{ProfilesDirectory()};
    Need<All<ProfileSection>> _sections{this};
    Need<CommonProfile> _common{this};
    Ready<DiskSpaceService> _diskSpaceService{this};
    Need<IModuleHistory> _module{this};
    std::set<const ProfileSection*> _damaged;
    std::set<ProfileSection*> _dirty;  // written at the end of the frame
    std::set<ProfileSection*> _failed; // dirty again after the pause
    Utilities::ExponentialBackoff _retryPause;
    double _retryAt = 0;
    int _openCommits = 0;
    int _writes = 0;                           // that have begun, one after another
    std::map<ProfileSection*, int> _lastHeard; // the write whose end is known
    double _playTime = 0;
    std::int64_t _focusLostFrame = 0; // the first frame is 1
    std::map<ProfileSection*, std::vector<Utilities::DateTime>> _saveTimeHistory;
    Subject<ProfileService&> _focusLostBeforeSectionsSave;
    Subject<ProfileSection&> _sectionWillSave;
    Subject<ProfileSection&> _sectionDidSave;
    After<ILoadingView> _after{this};
};

} // namespace Corvanne::Core
