#pragma once

#include "CampaignSdk/BinaryStorage/BinaryStorageExceptions.hpp"
#include "CampaignSdk/BinaryStorage/BinaryStream.hpp"

#include <memory>
#include <type_traits>

namespace Corvanne::Orbisk {

// The name under which files know a type. An enumeration gets one where it is declared:
//
//     template <>
//     struct Orbisk::StoredType<Fruit> {
//         static constexpr std::string_view Name = "Fruit", FullName = "Garden.Fruit";
//     };
template <class T>
struct StoredType;

#define STORED_TYPE(Type, Text)                                                                                        \
    template <>                                                                                                        \
    struct StoredType<Type> {                                                                                          \
        static constexpr std::string_view Name = Text, FullName = Text;                                                \
    }
STORED_TYPE(bool, "Boolean");
STORED_TYPE(char16_t, "Char");
STORED_TYPE(std::uint8_t, "Byte");
STORED_TYPE(std::int8_t, "SByte");
STORED_TYPE(std::int16_t, "Int16");
STORED_TYPE(std::uint16_t, "UInt16");
STORED_TYPE(std::int32_t, "Int32");
STORED_TYPE(std::uint32_t, "UInt32");
STORED_TYPE(std::int64_t, "Int64");
STORED_TYPE(std::uint64_t, "UInt64");
STORED_TYPE(float, "Single");
STORED_TYPE(double, "Double");
STORED_TYPE(Utilities::Decimal, "Decimal");
STORED_TYPE(StoredText, "String");
STORED_TYPE(Utilities::DateTime, "DateTime");
STORED_TYPE(Vector2, "Vector2");
STORED_TYPE(Vector3, "Vector3");
#undef STORED_TYPE

// An entry of a dictionary.
template <class TKey, class TValue>
struct StoredType<std::pair<const TKey, TValue>> {
    static inline const auto Name = fmt::format("{}:{}", StoredType<TKey>::Name, StoredType<TValue>::Name);
    static inline const auto FullName = fmt::format("{}:{}", StoredType<TKey>::FullName, StoredType<TValue>::FullName);
};

template <class T>
StoredTypeNames NamesOf()
{
    return {std::string(StoredType<T>::Name), std::string(StoredType<T>::FullName)};
}

// Turns the values of one type into bytes and back. Derive from it to store types of your own.
template <class T>
class BinaryTypeHandler {
public:
    virtual ~BinaryTypeHandler() = default;
    // Of the section that holds the values. It stands in every file: don't change it.
    virtual std::string TypeName() const { return NamesOf<T>().Name; }
    virtual void WriteTo(BinaryWriter& writer, const T& value) const = 0;
    virtual T ReadFrom(BinaryReader& reader) const = 0;
};

template <class T>
class BinaryPrimitiveHandler final : public BinaryTypeHandler<T> {
public:
    void WriteTo(BinaryWriter& writer, const T& value) const override { writer.Write(value); }
    T ReadFrom(BinaryReader& reader) const override
    {
        T value{};
        reader.Read(value);
        return value;
    }
};

// Stored as the number that it is, even if no member has it.
template <class E>
class BinaryEnumHandler final : public BinaryTypeHandler<E> {
public:
    explicit BinaryEnumHandler(bool useFullName) : _name(useFullName ? NamesOf<E>().FullName : NamesOf<E>().Name) {}

    std::string TypeName() const override { return _name; }
    void WriteTo(BinaryWriter& writer, const E& value) const override { writer.Write(std::to_underlying(value)); }
    E ReadFrom(BinaryReader& reader) const override
    {
        std::underlying_type_t<E> number{};
        reader.Read(number);
        return static_cast<E>(number);
    }

private:
    std::string _name;
};

template <class TKey, class TValue>
class BinaryTypesPair final : public BinaryTypeHandler<std::pair<const TKey, TValue>> {
public:
    using Pair = std::pair<const TKey, TValue>;
    BinaryTypesPair(std::shared_ptr<const BinaryTypeHandler<TKey>> key,
                    std::shared_ptr<const BinaryTypeHandler<TValue>> value)
        : _key(std::move(key)), _value(std::move(value))
    {
    }

    void WriteTo(BinaryWriter& writer, const Pair& pair) const override
    {
        _key->WriteTo(writer, pair.first);
        _value->WriteTo(writer, pair.second);
    }
    Pair ReadFrom(BinaryReader& reader) const override
    {
        auto key = _key->ReadFrom(reader);
        return {std::move(key), _value->ReadFrom(reader)};
    }

private:
    std::shared_ptr<const BinaryTypeHandler<TKey>> _key;
    std::shared_ptr<const BinaryTypeHandler<TValue>> _value;
};

} // namespace Corvanne::Orbisk
