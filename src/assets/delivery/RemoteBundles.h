#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/io/AssetBundle.h"
#include "engine/io/Http.h"
#include "engine/scene/Component.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Downloads bundles from a server on the web, and keeps them on this device. The server has the file
/// "bundles.json" with the version of each bundle, {"configs/share": "<32 hexadecimal digits>"}, and the
/// packed bundles under their names.
class RemoteBundles : public Component {
public:
    using Loaded = std::function<void(const std::shared_ptr<AssetBundle>&)>;
    using Progress = std::function<void(uint64_t received)>;

    /// Fetches the server's list of bundles. `done` gets false if that fails.
    void Initialize(std::string address, std::function<void(bool)> done);
    /// Gets a bundle. Uses the copy on this device if it has the server's version, or if the server can't be
    /// reached. A copy of a bundle that the server doesn't have any more is deleted. `done` gets null if the
    /// bundle isn't available. It is never called before this function returns.
    void GetBundle(std::string_view name, Loaded done, Progress progress = {});
    /// Returns the server's version of a bundle, or an empty text if the server doesn't have it.
    std::string HashOf(std::string_view name) const { return versions_.Get(name); }

    void OnFrame() override;

private:
    struct Download {
        HttpCall call;
        Progress progress;
        std::shared_ptr<uint64_t> reportedBytes;
    };
    std::string address_;
    Map<Text, Text> versions_{kEmpty};
    bool hasList_ = false;  // the server has said which bundles it has, if any
    std::vector<Download> downloads_;
};

}  // namespace talvenor
