#pragma once

namespace talvenor {

/// The services of Firebase.
struct ZKFirebaseAPI {
    static inline bool IsInitialized = false;  // until then they take no events
};

}  // namespace talvenor
