#pragma once

#include <string_view>

#include "HttpServer.h"

namespace talvenor::backend {

/// Hands out new content for installed clients. A bundle is a folder below backend/bundles in the user's data
/// folder, such as "configs/share.bundle", and is laid out like content/handmade.
struct BundleStore {
    static constexpr std::string_view kPath = "/bundles/";
    /// Answers a request whose path begins with kPath and the client's version.
    static HttpServer::Answer Answer(std::string_view path);
};

}  // namespace talvenor::backend
