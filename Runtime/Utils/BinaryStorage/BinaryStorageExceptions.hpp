/*
 * Gives each failure of the binary storage its own exception type, which builds its message from
 * the names it's given. All but UnexpectedUnderlyingEnumTypeException derive from
 * OrbiskBinaryStorageException, so one handler for that base catches them together, while a
 * handler for a single type can treat one case apart. Some also keep the names as members, so that
 * a handler needn't take the message to pieces. The arguments are plain strings, and the compiler
 * can't notice when two are swapped.
 */
#pragma once

#include "Runtime/Core/OrbiskException.hpp"

#include <fmt/format.h>

namespace Corvanne::Orbisk {

// The failures of BinaryStorage. What goes wrong with its file otherwise is a std::system_error.
struct OrbiskBinaryStorageException : OrbiskException {
    // Puts the prefix before every message, so derived types pass theirs without it: "Storage a"
    // becomes "[BinaryStorage] Storage a".
    explicit OrbiskBinaryStorageException(const std::string& message) : OrbiskException("[BinaryStorage] " + message) {}
};

// The file is damaged.
struct BinaryStorageReadException final : OrbiskBinaryStorageException {
    using OrbiskBinaryStorageException::OrbiskBinaryStorageException;
};

// Keeps the path apart from the message, for a handler that wants to tell which storage was used
// too late.
struct BinaryStorageAlreadyDisposedException final : OrbiskBinaryStorageException {
    std::string StorageFileName;
    explicit BinaryStorageAlreadyDisposedException(const std::string& file)
        : OrbiskBinaryStorageException("Storage already disposed and can't be used anymore. File path: " + file),
          StorageFileName(file)
    {
    }
};

// The file comes first and the type second, in the message as in the arguments.
struct BinaryStorageDoesntSupportTypeException final : OrbiskBinaryStorageException {
    std::string StorageFileName, Type;
    BinaryStorageDoesntSupportTypeException(const std::string& file, const std::string& type)
        : OrbiskBinaryStorageException("Storage " + file + " doesn't support " + type +
                                       ". Did you forget to add it during storage creation?"),
          StorageFileName(file),
          Type(type)
    {
    }
};

// Names a collection together with its item: "a.bin", "List" and "int" give "Storage a.bin doesn't
// support List<int>". All three are kept as members too.
struct BinaryStorageDoesntSupportCollectionException final : OrbiskBinaryStorageException {
    std::string StorageFilePath, CollectionType, CollectionGenericArg;
    BinaryStorageDoesntSupportCollectionException(const std::string& file, const std::string& collection,
                                                  const std::string& item)
        : OrbiskBinaryStorageException(fmt::format("Storage {} doesn't support {}<{}>. Did you forget to call specific "
                                                   "Builder.Support method during storage initialization?",
                                                   file, collection, item)),
          StorageFilePath(file),
          CollectionType(collection),
          CollectionGenericArg(item)
    {
    }
};

// The full name goes into the advice to call AddEntry, the short one between the brackets of
// List<>. The message tells the order of the calls: the item's type first, then the list of it.
struct BinaryStorageDoesntSupportListOfException final : OrbiskBinaryStorageException {
    BinaryStorageDoesntSupportListOfException(const std::string& fullName, const std::string& name)
        : OrbiskBinaryStorageException("Call AddEntry for " + fullName + " before adding support for List<" + name +
                                       ">.")
    {
    }
};

// As for lists, the full name comes first and the short one second.
struct BinaryStorageDoesntSupportSetOfException final : OrbiskBinaryStorageException {
    BinaryStorageDoesntSupportSetOfException(const std::string& fullName, const std::string& name)
        : OrbiskBinaryStorageException("Call AddEntry for " + fullName + " before adding support for Set<" + name +
                                       ">.")
    {
    }
};

// Both full names come before both short ones, so the order is key, value, key, value. The message
// asks for AddEntry for the key and the value before the dictionary.
struct BinaryStorageDoesntSupportDictionaryOfException final : OrbiskBinaryStorageException {
    BinaryStorageDoesntSupportDictionaryOfException(const std::string& fullKey, const std::string& fullValue,
                                                    const std::string& key, const std::string& value)
        : OrbiskBinaryStorageException("Call AddEntry for " + fullKey + " and " + fullValue +
                                       " before adding support for Dictionary<" + key + ", " + value + ">.")
    {
    }
};

// Tells of an order that must be kept: a MultipleChangeScope ends before its storage does.
struct CannotDisposeBinaryStorageBeforeMultipleChangeScopeException final : OrbiskBinaryStorageException {
    explicit CannotDisposeBinaryStorageBeforeMultipleChangeScopeException(const std::string& file)
        : OrbiskBinaryStorageException("Cannot dispose storage before dispose of MultipleChangeScope. File path: " +
                                       file)
    {
    }
};

// Concerns two sections for one type. Here the file is the second argument, not the first as in
// the types above that tell what a storage doesn't support.
struct DuplicateBinaryStorageSectionException final : OrbiskBinaryStorageException {
    DuplicateBinaryStorageSectionException(const std::string& type, const std::string& file)
        : OrbiskBinaryStorageException("You're trying to add second section for type " + type + " to storage " + file +
                                       ". This is not allowed")
    {
    }
};

// Concerns two sections under one name, whatever their types; the section's name comes before the
// file.
struct DuplicateBinaryStorageSectionNameException final : OrbiskBinaryStorageException {
    DuplicateBinaryStorageSectionNameException(const std::string& section, const std::string& file)
        : OrbiskBinaryStorageException("You're trying to add section with name " + section + " but storage (" + file +
                                       ") already contains another section with the same name. This is not allowed")
    {
    }
};

// Knows only the type, so the message can't tell which storage was asked.
struct NoBinaryStorageSectionForTypeException final : OrbiskBinaryStorageException {
    explicit NoBinaryStorageSectionForTypeException(const std::string& type)
        : OrbiskBinaryStorageException("There is no registered section for type " + type)
    {
    }
};

// For callers that forbid two storages on one path; the storage itself doesn't.
struct OrbiskBinaryStorageLockedException final : OrbiskBinaryStorageException {
    explicit OrbiskBinaryStorageLockedException(const std::string& file)
        : OrbiskBinaryStorageException("Storage already opened by this path. File path: " + file)
    {
    }
};

// Derives from OrbiskException directly: it has no "[BinaryStorage]" prefix, and a handler for the
// storage's base type doesn't catch it.
struct UnexpectedUnderlyingEnumTypeException final : OrbiskException {
    UnexpectedUnderlyingEnumTypeException(const std::string& type, const std::string& underlying)
        : OrbiskException("Unexpected underlying type of enum " + type + " - " + underlying)
    {
    }
};

} // namespace Corvanne::Orbisk
