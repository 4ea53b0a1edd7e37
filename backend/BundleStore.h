#pragma once

#include <string_view>

#include "HttpServer.h"

namespace talvenor::backend {

/// Hands out content to clients that are running already. Each folder below backend/bundles among this
/// machine's own files whose name ends with ".bundle" is one, "configs/share.bundle" for example, laid out
/// like content/.
struct BundleStore {
    static constexpr std::string_view kPath = "/bundles/";
    /// Of a request whose path begins like that, followed by the client's version.
    static HttpServer::Answer Answer(std::string_view path);
};

}  // namespace talvenor::backend
