#pragma once

namespace talvenor {

class APINetworkErrorHandler {
public:
    /// Shows the text of an error code. False if the code isn't known here. Some known codes show nothing.
    static bool OnError(int errorCode);
};

}  // namespace talvenor
