#pragma once

#include "Utilities/EnumTable.hpp"

#include <memory>

namespace Corvanne::Orbisk {

enum class StorageResultCode {
    Success,
    Canceled,
    Timeout, // the download goes on
    StorageError,
    ConnectionError,
    ProtocolError, // the server refused
    DataProcessingError,
    UnknownError,
    NotPreloaded,
    InvalidAssetError, // what came can't be shown
    NoDefaultAsset
};

constexpr auto EnumTable(StorageResultCode) { return Utilities::OwnNames<StorageResultCode>(); }

// Loaded content, or why there is none. All who load one address share the content, which goes with the last handle.
template <class T>
struct ContentHandle {
    StorageResultCode Code = StorageResultCode::NotPreloaded;
    std::shared_ptr<const T> Value; // null unless the code is Success
};

} // namespace Corvanne::Orbisk
