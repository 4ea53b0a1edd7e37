#pragma once

namespace talvenor {

class APINetworkErrorHandler {
public:
    /// Shows the text of an error code. False when it has none of its own; some are known and stay silent.
    static bool OnError(int errorCode);
};

}  // namespace talvenor
