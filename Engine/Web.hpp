#pragma once

#include "Engine/Flows/Task.hpp"

#include <filesystem>
#include <functional>
#include <optional>
#include <stop_token>
#include <string>
#include <string_view>

namespace Corvanne {

enum class WebResult {
    Success,
    ConnectionError,     // nobody answered, or not in time
    ProtocolError,       // the answer was a refusal, such as 404
    DataProcessingError, // the content came broken or was too large
};

struct WebReply {
    WebResult result = WebResult::Success;
    int status = 0;      // of the HTTP answer; 0 without one
    std::string content; // bytes as they came
    std::string error;   // empty on success

    bool IsSuccess() const { return result == WebResult::Success; }
};

// Requests to other computers. They run on threads of their own, for which stepped time doesn't wait; answers arrive at
// the start of a frame.
class Web {
public:
    // Failures are answers too; only a cancelled token throws, and it also ends the request. Without a time-out (0) it
    // may take as long as it likes. A path or "file://" address of this computer is read inside the call, unless the
    // file is large.
    static Task<WebReply> Get(std::string address, double timeout = 0, std::stop_token token = {});

    // Whether there is any hope: an address of this computer needs no connection.
    static bool IsReachable(const std::string& address);
    // Whether an address leads to a web page or a mail: a link that came from outside opens nothing else.
    static bool IsPageOrMail(std::string_view address);
    // The file of this computer that an address names; none for a server.
    static std::optional<std::filesystem::path> FileAt(const std::string& address);

    static bool HasConnection();
    // How the device tells whether it has a connection; replaced where there must be no real one.
    static inline std::function<bool()> IsDeviceOnline = HasConnection;
};

} // namespace Corvanne
