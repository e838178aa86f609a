#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Object.hpp"
#include "Engine/Observables/PropertyJson.hpp"
#include "Utilities/Version.hpp"

#include <functional>
#include <string>
#include <vector>

namespace Corvanne::Core {

// Brings what an older build saved into today's shape. Runs when the build that loaded it last is below the version.
struct BumpToVersion {
    Utilities::Version version;
    std::function<void()> migrate;
};

// One saved record of the player's profile, kept in a JSON file of its own by the profile service. A section lists its
// members in Describe (after ProfileSection::Describe) and answers with that table, both in its .cpp file:
//
//     const Utilities::MemberTable& GeneralProfile::Members() const { return Utilities::TableOf<GeneralProfile>(); }
class ProfileSection : public Object {
public:
    std::string Version; // of the build that loaded the section last; empty for none

    // Names the file. The class name unless a section has a name of its own.
    virtual std::string Name() const;
    virtual const Utilities::MemberTable& Members() const = 0;
    static void Describe(Utilities::MemberTable& table);

    // Asks for a write, at once or at the end of the frame. Before the section is loaded nobody hears it.
    void Save(bool immediately = false) { _sectionSaveRequest.Publish(*this, immediately); }
    Task<> WaitForSection() const { return _sectionLoader.GetTask(); }

    const Property<bool>& OnSectionReady() const { return _sectionReady; }
    const Subject<ProfileSection&>& OnSectionWillSave() const { return _sectionWillSave; }
    const Subject<ProfileSection&>& OnSectionDidSave() const { return _sectionDidSave; }
    const Subject<ProfileSection&, bool>& OnSaveRequested() const { return _sectionSaveRequest; }

    // The version that sections are stamped with and migrated to; "0.0" when the build has none that can be read.
    static std::string GetBuildVersion();

    // For the profile service alone: the last steps of loading, and the words around a write.
    void SectionLoaded(Disposables& disposers, bool justCreated);
    void MarkSectionWillSave() { _sectionWillSave.Publish(*this); }
    void MarkSectionDidSave() { _sectionDidSave.Publish(*this); }

protected:
    // There was no file that could be read: the place for first-run values.
    virtual void SectionCreated() {}
    // The section is filled, from its file or afresh: the place for repairs and for SubscribeOn.
    virtual void SectionLoaded() {}
    virtual std::vector<BumpToVersion> Migrations() { return {}; }

    // From now on every change asks for a save. To be called in SectionLoaded or later.
    template <class T>
    void SubscribeOn(const Property<T>& property, bool immediately = false)
    {
        _disposers->Add(property.SubscribeChanges([this, immediately](const T&) { Save(immediately); }));
    }
    template <class T>
    void SubscribeOn(const ObservableList<T>& list, bool immediately = false)
    {
        _disposers->Add(list.OnChanged().Subscribe([this, immediately] { Save(immediately); }));
    }
    template <class K, class V>
    void SubscribeOn(const ObservableMap<K, V>& map, bool immediately = false)
    {
        _disposers->Add(map.OnChanged().Subscribe([this, immediately] { Save(immediately); }));
    }

private:
    void Migrate();

    CompletionSource<> _sectionLoader;
    Property<bool> _sectionReady;
    Subject<ProfileSection&> _sectionWillSave;
    Subject<ProfileSection&> _sectionDidSave;
    Subject<ProfileSection&, bool> _sectionSaveRequest;
    Disposables* _disposers = nullptr;
};

} // namespace Corvanne::Core
