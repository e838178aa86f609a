// What a BinaryStorage holds: for each type of values, and for each kind of collection of them, a section of its own.
#pragma once

#include "CampaignSdk/BinaryStorage/BinaryTypeHandler.hpp"
#include "CampaignSdk/BinaryStorage/ReactiveCollections.hpp"
#include "Engine/Observables/Property.hpp"

#include <functional>
#include <map>
#include <string>

namespace Corvanne::Orbisk {

class Section {
public:
    virtual ~Section() = default;
    virtual std::string Name() const = 0;
    virtual bool HasData() const = 0;
    virtual void WriteTo(BinaryWriter& writer) const = 0;
    // What is there already stays, unless it is read again.
    virtual void ReadFrom(BinaryReader& reader) = 0;
    virtual void Reset() = 0;

    // Called after every change, but not while the section is read.
    std::function<void()> OnChanged = [] {};
};

// Single values by key.
template <std::equality_comparable T>
class TypedSection final : public Section {
public:
    using Handler = std::shared_ptr<const BinaryTypeHandler<T>>;
    explicit TypedSection(Handler handler) : _handler(std::move(handler)) {}
    const Handler& BinaryType() const { return _handler; }

    bool Has(const std::string& key) const { return _data.contains(key); }
    // A missing value is stored.
    T Get(const std::string& key, const T& initValue)
    {
        auto [place, isNew] = _data.try_emplace(key, initValue);
        T value = place->second;
        if (isNew)
            OnChanged();
        return value;
    }
    // False if it is stored already.
    bool Set(const std::string& key, const T& value)
    {
        auto [place, isNew] = _data.try_emplace(key, value);
        if (!isNew && ::Corvanne::Detail::SameValue(place->second, value))
            return false;
        place->second = value;
        OnChanged();
        if (auto property = _properties.find(key); property != _properties.end())
            if (auto shared = property->second.property; !IsSame(*shared, value))
                shared->Set(value);
        return true;
    }
    bool Remove(const std::string& key)
    {
        bool isRemoved = _data.erase(key) > 0;
        if (isRemoved)
            OnChanged();
        if (auto released = _properties.extract(key)) {
            released.mapped().writeBack.Dispose();
            released.mapped().property->SetSilently(T());
        }
        return isRemoved;
    }
    int Remove(const std::function<bool(const std::string& key)>& isMeant)
    {
        std::vector<std::string> keys;
        for (auto& [key, value] : _data)
            if (isMeant(key))
                keys.push_back(key);
        for (auto& key : keys)
            Remove(key);
        return static_cast<int>(keys.size());
    }
    // Follows the stored value, and stores what is assigned to it, until the key is removed.
    std::shared_ptr<Property<T>> GetReactiveProperty(const std::string& key, const T& initValue)
    {
        if (auto known = _properties.find(key); known != _properties.end())
            return known->second.property;
        auto property = std::make_shared<Property<T>>(Get(key, initValue));
        auto writeBack = property->SubscribeChanges([this, key](const T& value) {
            auto stored = _data.find(key);
            if (stored == _data.end() || !IsSame(stored->second, value))
                Set(key, value);
        });
        _properties.emplace(key, Observed{property, std::move(writeBack)});
        return property;
    }

    std::string Name() const override { return _handler->TypeName(); }
    bool HasData() const override { return !_data.empty(); }
    void WriteTo(BinaryWriter& writer) const override
    {
        writer.Write(static_cast<std::int32_t>(_data.size()));
        for (auto& [key, value] : _data) {
            writer.WriteName(key);
            writer.WriteSized([&] { _handler->WriteTo(writer, value); });
        }
    }
    void ReadFrom(BinaryReader& reader) override
    {
        for (int left = reader.ReadCount(); left > 0; --left) {
            auto key = reader.ReadName();
            reader.Take(sizeof(std::int32_t)); // the size only serves those who don't know the type
            _data.insert_or_assign(key, _handler->ReadFrom(reader));
        }
    }
    void Reset() override
    {
        if (_data.empty())
            return;
        _data.clear();
        OnChanged();
        _properties.clear();
    }

private:
    struct Observed {
        std::shared_ptr<Property<T>> property;
        Subscription writeBack;
    };
    // Vectors with a part that isn't a number always count as changed, so a property and its value would never come to
    // rest.
    static bool IsSame(const T& a, const T& b)
    {
        if constexpr (std::is_same_v<T, Vector2> || std::is_same_v<T, Vector3>)
            return !StoredOrder()(a, b) && !StoredOrder()(b, a);
        else
            return ::Corvanne::Detail::SameValue(a, b);
    }

    Handler _handler;
    std::map<std::string, T> _data;
    std::map<std::string, Observed> _properties;
};

// Collections by key. Whoever asked for one keeps it; emptying it leaves it in its place.
template <class T, class TCollection>
class CollectionSection final : public Section {
public:
    explicit CollectionSection(std::shared_ptr<const BinaryTypeHandler<T>> handler) : _handler(std::move(handler)) {}

    std::shared_ptr<TCollection> Get(const std::string& key)
    {
        auto& collection = _data[key];
        if (!collection)
            collection = Observe(std::make_shared<Observed>());
        return collection;
    }

    std::string Name() const override { return std::string(TCollection::TypeName) + "<" + _handler->TypeName() + ">"; }
    bool HasData() const override
    {
        return std::ranges::any_of(_data, [](auto& entry) { return entry.second->Count() > 0; });
    }
    void WriteTo(BinaryWriter& writer) const override
    {
        writer.Write(static_cast<std::int32_t>(_data.size()));
        for (auto& [key, collection] : _data) {
            writer.WriteName(key);
            writer.WriteSized([&] {
                writer.Write(static_cast<std::int32_t>(collection->Count()));
                for (const auto& element : *collection)
                    _handler->WriteTo(writer, element);
            });
        }
    }
    void ReadFrom(BinaryReader& reader) override
    {
        for (int left = reader.ReadCount(); left > 0; --left) {
            auto key = reader.ReadName();
            reader.Take(sizeof(std::int32_t));
            auto read = std::make_shared<Observed>();
            for (int elements = reader.ReadCount(); elements > 0; --elements)
                read->collection.Add(_handler->ReadFrom(reader));
            _data[key] = Observe(std::move(read));
        }
    }
    void Reset() override
    {
        for (auto& [key, collection] : _data)
            collection->Clear();
    }

private:
    // The subscription lives as long as the collection, which may be longer than the storage.
    struct Observed {
        TCollection collection;
        Subscription relay;
    };
    std::shared_ptr<TCollection> Observe(std::shared_ptr<Observed> observed)
    {
        observed->relay = observed->collection.OnChanged().Subscribe(OnChanged);
        return {observed, &observed->collection};
    }

    std::shared_ptr<const BinaryTypeHandler<T>> _handler;
    std::map<std::string, std::shared_ptr<TCollection>> _data;
};

} // namespace Corvanne::Orbisk
