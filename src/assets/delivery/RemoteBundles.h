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

    /// The callback hears whether the store has told what it has.
    void Initialize(std::string address, std::function<void(bool)> done);
    /// From this device when it has the store's version already, or any while the store is out of reach. Null
    /// when the bundle can't be had. Never answers at once.
    void GetBundle(std::string_view name, Loaded done, Progress progress = {});
    /// Empty for what the store doesn't have.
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
