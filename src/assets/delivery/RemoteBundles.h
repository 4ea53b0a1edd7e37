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

/// Bundles from a store on the web, which this device keeps. Below the store's address lie "bundles.json",
/// which names the version of each bundle, {"configs/share": "<32 hexadecimal digits>"}, and the packed
/// bundles under their names.
class RemoteBundles : public Component {
public:
    using Loaded = std::function<void(const std::shared_ptr<AssetBundle>&)>;
    using Progress = std::function<void(uint64_t received)>;

    /// Fetches the store's list of bundles. `done` gets false if that fails.
    void Initialize(std::string address, std::function<void(bool)> done);
    /// Gets a bundle: from this device if it has the store's version already, or any version while the store
    /// is out of reach. `done` gets null if the bundle can't be had, and is never called at once.
    void GetBundle(std::string_view name, Loaded done, Progress progress = {});
    /// The store's version of a bundle; empty if it doesn't have the bundle.
    std::string HashOf(std::string_view name) const { return versions_.Get(name); }

    void OnFrame() override;

private:
    struct Download {
        HttpCall call;
        Progress progress;
        std::shared_ptr<uint64_t> told;
    };
    std::string address_;
    Map<Text, Text> versions_{kEmpty};
    std::vector<Download> downloads_;
};

}  // namespace talvenor
