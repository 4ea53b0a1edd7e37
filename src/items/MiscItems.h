#pragma once

#include <memory>
#include <string_view>

namespace talvenor {

struct ConfigMiscItemRecord;

/// What an item of the miscellaneous kind can do, by its class.
class IMiscItem {
public:
    virtual ~IMiscItem() = default;
    const ConfigMiscItemRecord& Config() const { return config_; }
    std::string_view ItemClazz() const { return itemClazz_; }

protected:
    IMiscItem(const ConfigMiscItemRecord& config, std::string_view itemClazz)
        : config_(config), itemClazz_(itemClazz) {}

private:
    const ConfigMiscItemRecord& config_;
    std::string_view itemClazz_;
};

/// Makes gear better.
class ItemEnhancementToken final : public IMiscItem {
public:
    static constexpr std::string_view kClass = "EnhancementToken";
    explicit ItemEnhancementToken(const ConfigMiscItemRecord& config);
    int EnhancePoint() const { return enhancePoint_; }

private:
    int enhancePoint_ = 0;
};

struct MiscItemHandlerCreator {
    /// Null, and logged, for a class that does nothing.
    static std::unique_ptr<IMiscItem> Create(const ConfigMiscItemRecord& config);
};

}  // namespace talvenor
