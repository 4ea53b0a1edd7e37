#pragma once

namespace talvenor {

class APINetworkErrorHandler {
public:
    /// Shows the message for an error code, if it has one here. Returns false if this class doesn't know the
    /// code.
    static bool OnError(int errorCode);
};

}  // namespace talvenor
