#pragma once

#include <cstdint>
#include <string_view>
#include <variant>

#include "engine/core/Event.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Events for the clients of the analytics services. Each service gets its own selection of what happens, in
/// its own format.
struct AnalyticsServices {
    using Texts = Map<Text, Text>;
    using TypedParameters = Map<Text, std::variant<int64_t, double, Text>>;
    struct AdjustEvent {
        Text token;  // identifies the event to the service
        Texts partnerParameters = kEmpty;
        double revenue = 0;
        Text currency, transactionId;  // of the revenue
    };

    static inline auto& Firebase = *new Event<void(std::string_view event, const TypedParameters&)>;
    static inline auto& FirebaseProperty = *new Event<void(std::string_view property, const Text& value)>;
    static inline auto& FirebaseUserId = *new Event<void(const Text& playerId)>;
    static inline auto& AppsFlyer = *new Event<void(std::string_view event, const Texts&)>;
    static inline auto& UninstallToken = *new Event<void(std::string_view pushToken)>;  // for AppsFlyer
    static inline auto& Adjust = *new Event<void(const AdjustEvent&)>;
    static inline auto& FacebookPurchase = *new Event<void(float price, const Text& currency)>;
    static inline auto& Engine = *new Event<void(std::string_view event, const TypedParameters&)>;
};

}  // namespace talvenor
