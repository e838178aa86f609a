/*
 * Gives the failures of building, loading and using a storage their own types, so that callers can
 * catch one kind or all together. A constructor puts its message together from the names it gets,
 * and most types also keep these names in public members, so a handler needn't take the text
 * apart. Except for the one about enumerations, they descend from OrbiskBinaryStorageException.
 */
#pragma once

#include "CampaignSdk/Types/OrbiskException.hpp"

#include <fmt/format.h>

namespace Corvanne::Orbisk {

// The failures of BinaryStorage. What goes wrong with its file otherwise is a std::system_error.
struct OrbiskBinaryStorageException : OrbiskException {
    // The prefix is added here alone, so derived types pass the bare text: "[BinaryStorage] The
    // file ends too early".
    explicit OrbiskBinaryStorageException(const std::string& message) : OrbiskException("[BinaryStorage] " + message) {}
};

// The file is damaged.
struct BinaryStorageReadException final : OrbiskBinaryStorageException {
    using OrbiskBinaryStorageException::OrbiskBinaryStorageException;
};

// Thrown by calls on a disposed storage, and by a change to a section's contents when the storage
// object itself is gone.
struct BinaryStorageAlreadyDisposedException final : OrbiskBinaryStorageException {
    // The whole path, in spite of the name: the storage passes _file.string().
    std::string StorageFileName;
    explicit BinaryStorageAlreadyDisposedException(const std::string& file)
        : OrbiskBinaryStorageException("Storage already disposed and can't be used anymore. File path: " + file),
          StorageFileName(file)
    {
    }
};

// What is told of a type: its short name, and the one with its namespace.
struct StoredTypeNames {
    // Both are the same for primitive types, such as "Int32". An enumeration may have "Fruit" and
    // "Garden.Fruit", and a dictionary entry joins its two types, as in "Int32:String".
    std::string Name, FullName;
};

struct BinaryStorageDoesntSupportTypeException final : OrbiskBinaryStorageException {
    // Here only the last part of the path, without directories.
    std::string StorageFileName;
    StoredTypeNames Type;
    BinaryStorageDoesntSupportTypeException(const std::string& file, const StoredTypeNames& type)
        : OrbiskBinaryStorageException("Storage " + file + " doesn't support " + type.FullName +
                                       ". Did you forget to add it during storage creation?"),
          StorageFileName(file),
          Type(type)
    {
    }
};

// Thrown when a list, set or dictionary is asked for whose section was not added. For a dictionary
// the message shows the entry's joined name between the angle brackets.
struct BinaryStorageDoesntSupportCollectionException final : OrbiskBinaryStorageException {
    std::string StorageFilePath, CollectionType;
    StoredTypeNames CollectionGenericArg;
    BinaryStorageDoesntSupportCollectionException(const std::string& file, const std::string& collection,
                                                  const StoredTypeNames& item)
        : OrbiskBinaryStorageException(fmt::format("Storage {} doesn't support {}<{}>. Did you forget to call specific "
                                                   "Builder.Support method during storage initialization?",
                                                   file, collection, item.FullName)),
          StorageFilePath(file),
          CollectionType(collection),
          CollectionGenericArg(item)
    {
    }
};

// A list section borrows the handler of its item type, so that type's own section has to be in the
// builder first. The message uses the full name for the type to add and the short one inside
// List<>.
struct BinaryStorageDoesntSupportListOfException final : OrbiskBinaryStorageException {
    StoredTypeNames ItemType;
    explicit BinaryStorageDoesntSupportListOfException(const StoredTypeNames& item)
        : OrbiskBinaryStorageException("Call AddEntry for " + item.FullName + " before adding support for List<" +
                                       item.Name + ">."),
          ItemType(item)
    {
    }
};

struct BinaryStorageDoesntSupportSetOfException final : OrbiskBinaryStorageException {
    StoredTypeNames ItemType;
    explicit BinaryStorageDoesntSupportSetOfException(const StoredTypeNames& item)
        : OrbiskBinaryStorageException("Call AddEntry for " + item.FullName + " before adding support for Set<" +
                                       item.Name + ">."),
          ItemType(item)
    {
    }
};

// One missing type is enough, but the message names both and doesn't say which it is.
struct BinaryStorageDoesntSupportDictionaryOfException final : OrbiskBinaryStorageException {
    StoredTypeNames KeyType, ValueType;
    BinaryStorageDoesntSupportDictionaryOfException(const StoredTypeNames& key, const StoredTypeNames& value)
        : OrbiskBinaryStorageException("Call AddEntry for " + key.FullName + " and " + value.FullName +
                                       " before adding support for Dictionary<" + key.Name + ", " + value.Name + ">."),
          KeyType(key),
          ValueType(value)
    {
    }
};

// The storage stays usable after this: close the scopes, then dispose it again.
struct CannotDisposeBinaryStorageBeforeMultipleChangeScopeException final : OrbiskBinaryStorageException {
    std::string StorageFilePath;
    explicit CannotDisposeBinaryStorageBeforeMultipleChangeScopeException(const std::string& file)
        : OrbiskBinaryStorageException("Cannot dispose storage before dispose of MultipleChangeScope. File path: " +
                                       file),
          StorageFilePath(file)
    {
    }
};

// About the same C++ type added twice, for example by AddEntry for std::int32_t after
// AddPrimitiveTypes.
struct DuplicateBinaryStorageSectionException final : OrbiskBinaryStorageException {
    StoredTypeNames Type;
    std::string StorageFileName;
    DuplicateBinaryStorageSectionException(const StoredTypeNames& type, const std::string& file)
        : OrbiskBinaryStorageException("You're trying to add second section for type " + type.FullName +
                                       " to storage " + file + ". This is not allowed"),
          Type(type),
          StorageFileName(file)
    {
    }
};

// About two different types whose sections have the same name, such as two enumerations that are
// both called "Fruit" and were added without their full names.
struct DuplicateBinaryStorageSectionNameException final : OrbiskBinaryStorageException {
    DuplicateBinaryStorageSectionNameException(const std::string& section, const std::string& file)
        : OrbiskBinaryStorageException("You're trying to add section with name " + section + " but storage (" + file +
                                       ") already contains another section with the same name. This is not allowed")
    {
    }
};

// Comes up only after ThrowOnLoadError, and not for files in the old form. The type is the
// section's name as read from the file.
struct NoBinaryStorageSectionForTypeException final : OrbiskBinaryStorageException {
    explicit NoBinaryStorageSectionForTypeException(const std::string& type)
        : OrbiskBinaryStorageException("There is no registered section for type " + type)
    {
    }
};

// For callers that forbid two storages on one path; the storage itself doesn't.
struct OrbiskBinaryStorageLockedException final : OrbiskBinaryStorageException {
    std::string StorageFilePath;
    explicit OrbiskBinaryStorageLockedException(const std::string& file)
        : OrbiskBinaryStorageException("Storage already opened by this path. File path: " + file), StorageFilePath(file)
    {
    }
};

// Derived from OrbiskException directly, so a handler for OrbiskBinaryStorageException doesn't
// catch it and its message has no prefix. SupportEnum throws it for enumerations based on bool or
// a character type, before a section is added.
struct UnexpectedUnderlyingEnumTypeException final : OrbiskException {
    StoredTypeNames EnumType;
    std::string UnderlyingType;
    UnexpectedUnderlyingEnumTypeException(const StoredTypeNames& type, const std::string& underlying)
        : OrbiskException("Unexpected underlying type of enum " + type.FullName + " - " + underlying),
          EnumType(type),
          UnderlyingType(underlying)
    {
    }
};

} // namespace Corvanne::Orbisk
