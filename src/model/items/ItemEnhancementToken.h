/*
 * Pairs an enhancement item's config record with its points, which are worked out once, on
 * construction.
 */
#pragma once

#include <string_view>

namespace talvenor {

struct ConfigMiscItemRecord;

/// An item that enhances gear.
class ItemEnhancementToken {
public:
    static constexpr std::string_view kClass = "EnhancementToken";
    explicit ItemEnhancementToken(const ConfigMiscItemRecord& config);
    const ConfigMiscItemRecord& Config() const { return config_; }
    int EnhancePoint() const { return enhancePoint_; }

private:
    // Not a copy, so the record must outlive this object.
    const ConfigMiscItemRecord& config_;
    int enhancePoint_ = 0;
};

}  // namespace talvenor
