#pragma once

#include "CampaignSdk/BinaryStorage/Sections.hpp"
#include "Engine/Log.hpp"

#include <exception>
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

namespace Corvanne::Orbisk {

// Values, lists, sets and dictionaries by type and key, kept in one file:
//
//     auto storage = BinaryStorage::Construct(file).AddPrimitiveTypes().SupportListsOf<std::int32_t>().Build();
//     storage->Set("volume", 0.5f);
//     storage->GetList<std::int32_t>("scores")->Add(7);
//
// Every change writes the whole file at once, and whoever made it hears if that fails: put loops into a
// MultipleChangeScope. All of it belongs to one thread, and a file to one storage.
class BinaryStorage final : public std::enable_shared_from_this<BinaryStorage> {
public:
    class Builder;
    class ChangeScope;

    static Builder Construct(const std::filesystem::path& file);
    // With all primitive types.
    static std::shared_ptr<BinaryStorage> Get(const std::filesystem::path& file);
    static void Delete(const std::filesystem::path& file);

    template <class T>
    bool Supports()
    {
        ThrowIfDisposed();
        return Find<TypedSection<T>>(_sections) != nullptr;
    }
    template <class T>
    bool Has(const std::string& key)
    {
        return GetTypedSection<T>().Has(key);
    }
    // A missing value is stored first.
    template <class T>
    T Get(const std::string& key, const T& initValue = T())
    {
        return GetTypedSection<T>().Get(key, initValue);
    }
    // Follows the stored value and stores what is assigned to it, until the value is removed or the storage disposed.
    template <class T>
    std::shared_ptr<Property<T>> GetReactiveProperty(const std::string& key, const T& initValue = T())
    {
        return GetTypedSection<T>().GetReactiveProperty(key, initValue);
    }
    // False if it was stored already.
    template <class T>
    bool Set(const std::string& key, const T& value)
    {
        return GetTypedSection<T>().Set(key, value);
    }
    template <class T>
    bool Remove(const std::string& key)
    {
        return GetTypedSection<T>().Remove(key);
    }
    // Removes every value whose key is accepted, and answers how many there were.
    template <class T>
    int Remove(const std::function<bool(const std::string& key)>& isMeant);
    template <class T>
    void ResetOnly()
    {
        GetTypedSection<T>().Reset();
    }
    void ResetAll();

    // The same object for the same key each time. It may outlive the storage, but then can't be changed any more.
    template <class T>
    std::shared_ptr<ReactiveList<T>> GetList(const std::string& key)
    {
        return GetCollection<T, ReactiveList<T>>(key);
    }
    template <class T>
    std::shared_ptr<ReactiveHashSet<T>> GetSet(const std::string& key)
    {
        return GetCollection<T, ReactiveHashSet<T>>(key);
    }
    template <class TKey, class TValue>
    std::shared_ptr<ReactiveDictionary<TKey, TValue>> GetDictionary(const std::string& key)
    {
        return GetCollection<std::pair<const TKey, TValue>, ReactiveDictionary<TKey, TValue>>(key);
    }

    [[nodiscard]] ChangeScope MultipleChangeScope();
    // Refused while a scope is open, and once if the last one could not be written.
    void Dispose();
    bool Disposed() const { return _disposed; }

private:
    using Sections = std::vector<std::unique_ptr<Section>>;
    BinaryStorage(std::filesystem::path file, Sections sections)
        : _file(std::move(file)), _sections(std::move(sections))
    {
    }

    template <class S>
    static S* Find(const Sections& sections)
    {
        for (auto& section : sections)
            if (auto found = dynamic_cast<S*>(section.get()))
                return found;
        return nullptr;
    }
    template <class T>
    TypedSection<T>& GetTypedSection()
    {
        ThrowIfDisposed();
        if (auto section = Find<TypedSection<T>>(_sections))
            return *section;
        throw BinaryStorageDoesntSupportTypeException(_file.filename().string(), NamesOf<T>());
    }
    template <class T, class TCollection>
    std::shared_ptr<TCollection> GetCollection(const std::string& key)
    {
        ThrowIfDisposed();
        if (auto section = Find<CollectionSection<T, TCollection>>(_sections))
            return section->Get(key);
        throw BinaryStorageDoesntSupportCollectionException(_file.string(), std::string(TCollection::TypeName),
                                                            NamesOf<T>());
    }

    void ThrowIfDisposed();
    void LoadDataFromDisk(bool throwOnError);
    void SaveDataOnDisk();

    std::filesystem::path _file;
    Sections _sections; // in the order in which they are written
    int _openScopes = 0;
    bool _disposed = false;
    std::exception_ptr _failure; // of a scope that closed by itself
};

// While it lives, changes stay in memory. The file is written once, when the last open scope closes.
class BinaryStorage::ChangeScope {
public:
    ChangeScope(ChangeScope&& other) noexcept = default;
    // If the file can't be written, the next call of the storage says so.
    ~ChangeScope();
    // Throws if the file can't be written.
    void Close();

private:
    friend class BinaryStorage;
    explicit ChangeScope(std::shared_ptr<BinaryStorage> storage) : _storage(std::move(storage))
    {
        ++_storage->_openScopes;
    }
    std::shared_ptr<BinaryStorage> _storage; // null once it is closed
};

// Says what a storage can hold: first the types, then the collections of them.
class BinaryStorage::Builder {
public:
    explicit Builder(std::filesystem::path file) : _file(std::move(file)) {}

    // Numbers, truth values, characters, texts (StoredText), dates and vectors.
    Builder& AddPrimitiveTypes();
    template <class T>
    Builder& AddEntry(std::shared_ptr<const BinaryTypeHandler<T>> handler)
    {
        if (!handler)
            throw std::invalid_argument("A type can't be stored without its handler");
        if (Find<TypedSection<T>>(OpenSections()))
            throw DuplicateBinaryStorageSectionException(NamesOf<T>(), FileName());
        return AddSection(std::make_unique<TypedSection<T>>(std::move(handler)));
    }
    // Two enumerations of one name need their full ones.
    template <class E>
    Builder& SupportEnum(bool useFullName = false)
    {
        using Number = std::underlying_type_t<E>;
        constexpr auto isOneOf = []<class... Types>(std::type_identity<Types>...) {
            return (std::is_same_v<Number, Types> || ...);
        };
        if constexpr (isOneOf(std::type_identity<bool>(), std::type_identity<char>(), std::type_identity<char8_t>(),
                              std::type_identity<char16_t>(), std::type_identity<char32_t>(),
                              std::type_identity<wchar_t>()))
            throw UnexpectedUnderlyingEnumTypeException(NamesOf<E>(), TypeName(typeid(Number)));
        return AddEntry<E>(std::make_shared<BinaryEnumHandler<E>>(useFullName));
    }
    template <class T>
    Builder& SupportListsOf()
    {
        return Support<T, ReactiveList<T>, BinaryStorageDoesntSupportListOfException>();
    }
    template <class T>
    Builder& SupportSetsOf()
    {
        return Support<T, ReactiveHashSet<T>, BinaryStorageDoesntSupportSetOfException>();
    }
    template <class TKey, class TValue>
    Builder& SupportDictionariesOf()
    {
        using DictionarySection = CollectionSection<std::pair<const TKey, TValue>, ReactiveDictionary<TKey, TValue>>;
        if (Find<DictionarySection>(OpenSections()))
            return *this;
        auto keys = Find<TypedSection<TKey>>(_sections);
        auto values = Find<TypedSection<TValue>>(_sections);
        if (!keys || !values)
            throw BinaryStorageDoesntSupportDictionaryOfException(NamesOf<TKey>(), NamesOf<TValue>());
        return AddSection(std::make_unique<DictionarySection>(
            std::make_shared<BinaryTypesPair<TKey, TValue>>(keys->BinaryType(), values->BinaryType())));
    }
    // Otherwise what this storage can't hold is passed over, and gone with the next change.
    Builder& ThrowOnLoadError();

    // Reads the file, if there is one. A damaged one is an exception and stays as it is.
    std::shared_ptr<BinaryStorage> Build();

private:
    template <class T, class TCollection, class Missing>
    Builder& Support()
    {
        if (Find<CollectionSection<T, TCollection>>(OpenSections()))
            return *this;
        auto values = Find<TypedSection<T>>(_sections);
        if (!values)
            throw Missing(NamesOf<T>());
        return AddSection(std::make_unique<CollectionSection<T, TCollection>>(values->BinaryType()));
    }
    Builder& AddSection(std::unique_ptr<Section> section);
    // Refuses once the storage is built: two storages would share their sections.
    Sections& OpenSections();
    std::string FileName() const { return _file.filename().string(); }

    std::filesystem::path _file;
    Sections _sections;
    bool _throwOnLoadError = false;
    bool _isBuilt = false;
};

template <class T>
int BinaryStorage::Remove(const std::function<bool(const std::string&)>& isMeant)
{
    auto& section = GetTypedSection<T>();
    auto scope = MultipleChangeScope();
    auto count = section.Remove(isMeant);
    scope.Close();
    return count;
}

} // namespace Corvanne::Orbisk
