#pragma once

#include "Engine/Flows/Task.hpp"

#include <stop_token>
#include <string>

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

// Requests to other computers. They run on threads of their own; answers arrive at the start of a frame.
class Web {
public:
    // Failures are answers too; only a cancelled token throws, and it also ends the request. Without a time-out (0) it
    // may take as long as it likes. A path or "file://" address of this computer is read inside the call.
    static Task<WebReply> Get(std::string address, double timeout = 0, std::stop_token token = {});
};

} // namespace Corvanne
