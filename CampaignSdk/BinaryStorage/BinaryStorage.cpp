/*
 * Keeps a set of named sections in memory and writes them to one file after a change. The builder
 * gathers the sections, hands them to a new storage, ties their change callbacks to it and then
 * loads the file into them. A change reported by a section leads to SaveDataOnDisk, which does
 * nothing while a change scope is open; the scope that brings the counter back to zero saves
 * instead.
 */
#include "CampaignSdk/BinaryStorage/BinaryStorage.hpp"

#include "Utilities/SafeFile.hpp"

namespace Corvanne::Orbisk {

using Utilities::SafeFile;

namespace {

// The names of types are Latin letters, so every second byte of an old one is zero.
bool IsOldName(std::string_view name)
{
    for (std::size_t i = 1; i < name.size(); i += 2)
        if (name[i] != '\0')
            return false;
    // The loop finds no fault with an empty name or one of a single byte, so both are ruled out
    // here.
    return !name.empty() && name.size() % 2 == 0;
}

// Characters take one byte to three, but older files say two for each. Such a section has to be read to get past it.
std::unique_ptr<Section> SectionOfCharacters(const std::string& name)
{
    auto handler = std::make_shared<BinaryPrimitiveHandler<char16_t>>();
    std::unique_ptr<Section> sections[]{
        std::make_unique<TypedSection<char16_t>>(handler),
        std::make_unique<CollectionSection<char16_t, ReactiveList<char16_t>>>(handler),
        std::make_unique<CollectionSection<char16_t, ReactiveHashSet<char16_t>>>(handler),
    };
    for (auto& section : sections)
        if (section->Name() == name)
            return std::move(section);
    return nullptr;
}

// Leaves the reader at the next section. Apart from characters, an entry is a key, a size and that
// many bytes, so its value needn't be understood.
void Skip(const std::string& name, BinaryReader& reader)
{
    if (auto section = SectionOfCharacters(name))
        return section->ReadFrom(reader);
    for (int left = reader.ReadCount(); left > 0; --left) {
        reader.ReadRawName();
        std::uint32_t size = 0; // a negative one is larger than any file
        reader.Read(size);
        reader.Take(size);
    }
}

} // namespace

BinaryStorage::Builder BinaryStorage::Construct(const std::filesystem::path& file) { return Builder(file); }

std::shared_ptr<BinaryStorage> BinaryStorage::Get(const std::filesystem::path& file)
{
    return Construct(file).AddPrimitiveTypes().Build();
}

void BinaryStorage::Delete(const std::filesystem::path& file) { std::filesystem::remove(file); }

void BinaryStorage::ResetAll()
{
    auto scope = MultipleChangeScope();
    for (auto& section : _sections)
        section->Reset();
    // Closed by hand, the scope throws a failed save at the caller; its destructor would only put
    // it aside.
    scope.Close();
}

void BinaryStorage::Dispose()
{
    if (_disposed)
        return;
    if (_openScopes > 0)
        throw CannotDisposeBinaryStorageBeforeMultipleChangeScopeException(_file.string());
    // A failure kept from a scope is thrown here, before anything is disposed. That clears it, so
    // a second call goes through.
    ThrowIfDisposed();
    _disposed = true;
    _sections.clear();
}

void BinaryStorage::ThrowIfDisposed()
{
    if (auto failure = std::exchange(_failure, nullptr))
        std::rethrow_exception(failure);
    if (_disposed)
        throw BinaryStorageAlreadyDisposedException(_file.string());
}

void BinaryStorage::LoadDataFromDisk(bool throwOnError)
{
    auto bytes = SafeFile::Read(_file);
    if (!bytes || bytes->empty())
        return;
    // A reader of its own looks at the first name, so the real one still starts at byte 0.
    bool isOld = IsOldName(BinaryReader(*bytes).ReadRawName());
    BinaryReader reader(*bytes, isOld ? BinaryForm::Old : BinaryForm::Current);
    while (!reader.AtEnd()) {
        auto name = reader.ReadName();
        if (name.contains('\0')) // no type has such a name; passed over, it would be gone with the next change
            throw BinaryStorageReadException("The name of a section can't be read");
        auto section = std::ranges::find(_sections, name, [](auto& known) { return known->Name(); });
        if (section != _sections.end())
            (*section)->ReadFrom(reader);
        else if (throwOnError && !isOld)
            throw NoBinaryStorageSectionForTypeException(name);
        else
            Skip(name, reader);
    }
}

void BinaryStorage::SaveDataOnDisk()
{
    ThrowIfDisposed();
    if (_openScopes > 0)
        return;
    BinaryWriter writer;
    for (auto& section : _sections)
        if (section->HasData()) {
            writer.WriteName(section->Name());
            section->WriteTo(writer);
        }
    // Without data no file is created. One that exists is overwritten with nothing, or the removed
    // values would come back with the next load.
    if (writer.Bytes().empty() && !std::filesystem::exists(_file))
        return;
    auto temporary = _file;
    SafeFile::Write(_file, writer.Bytes(), temporary += ".tmp");
}

// ---- Scopes

BinaryStorage::ChangeScope BinaryStorage::MultipleChangeScope()
{
    ThrowIfDisposed();
    return ChangeScope(shared_from_this());
}

void BinaryStorage::ChangeScope::Close()
{
    // Taking _storage out first makes a second Close do nothing, so a scope lowers the counter
    // once. With two scopes open, the first to close turns 2 into 1 and saves nothing; the second
    // reaches 0 and saves.
    if (auto storage = std::exchange(_storage, nullptr); storage && --storage->_openScopes == 0)
        storage->SaveDataOnDisk();
}

BinaryStorage::ChangeScope::~ChangeScope()
{
    // Close empties _storage before it saves, so the handler below needs this copy. An exception
    // leaving the destructor would end the program.
    auto storage = _storage;
    try {
        Close();
    } catch (...) {
        storage->_failure = std::current_exception();
    }
}

// ---- Building

BinaryStorage::Builder& BinaryStorage::Builder::AddPrimitiveTypes()
{
    auto add = [this]<class... Types>(std::type_identity<Types>...) {
        (AddEntry<Types>(std::make_shared<BinaryPrimitiveHandler<Types>>()), ...);
    };
    using std::type_identity;
    add(type_identity<bool>(), type_identity<char16_t>(), type_identity<std::uint8_t>(), type_identity<std::int8_t>(),
        type_identity<std::int16_t>(), type_identity<std::uint16_t>(), type_identity<std::int32_t>(),
        type_identity<std::uint32_t>(), type_identity<std::int64_t>(), type_identity<std::uint64_t>(),
        type_identity<float>(), type_identity<double>(), type_identity<Utilities::Decimal>(),
        type_identity<StoredText>(), type_identity<Utilities::DateTime>(), type_identity<Vector2>(),
        type_identity<Vector3>());
    return *this;
}

BinaryStorage::Builder& BinaryStorage::Builder::ThrowOnLoadError()
{
    OpenSections();
    _throwOnLoadError = true;
    return *this;
}

BinaryStorage::Sections& BinaryStorage::Builder::OpenSections()
{
    if (_isBuilt)
        throw std::logic_error("The storage is built already");
    return _sections;
}

BinaryStorage::Builder& BinaryStorage::Builder::AddSection(std::unique_ptr<Section> section)
{
    auto name = section->Name();
    // Different types can share a name, and loading finds a section by its name alone.
    if (std::ranges::any_of(OpenSections(), [&](auto& known) { return known->Name() == name; }))
        throw DuplicateBinaryStorageSectionNameException(name, FileName());
    _sections.push_back(std::move(section));
    return *this;
}

std::shared_ptr<BinaryStorage> BinaryStorage::Builder::Build()
{
    std::shared_ptr<BinaryStorage> storage(new BinaryStorage(_file, std::move(OpenSections())));
    // Set before loading: the sections have moved away, so the builder is spent even if the file
    // turns out damaged.
    _isBuilt = true;
    // The storage owns the section and the section its callback, so a strong pointer here would be
    // a circle that is never freed.
    for (auto& section : storage->_sections)
        section->OnChanged = [weak = std::weak_ptr(storage), file = _file.string()] {
            auto owner = weak.lock();
            if (!owner)
                throw BinaryStorageAlreadyDisposedException(file);
            owner->SaveDataOnDisk();
        };
    storage->LoadDataFromDisk(_throwOnLoadError);
    return storage;
}

} // namespace Corvanne::Orbisk
