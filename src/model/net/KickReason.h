#pragma once

namespace talvenor {

/// Why the server closes a connection.
struct KickReason {
    enum {
        REASON_ALREADY_LOGIN = 1,
        REASON_REFRESH_SERVER,
        REASON_FORCE_UPDATE,
        REASON_SERVER_MAINTENANCE,
        REASON_VC_NEGATIVE
    };

    int reason = 0;
};

}  // namespace talvenor
