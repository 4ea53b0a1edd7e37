#include "engine/core/Messages.h"

#include <stdexcept>
#include <string>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/time/After.h"

namespace talvenor {

void Message::ThrowOtherData(const std::type_info& wanted) const {
    throw std::invalid_argument("the message " + std::string(name) + " carries " +
                                ReadableName(type_->name()) + " and not " + ReadableName(wanted.name()));
}

Messages::Handlers& Messages::Of(std::string_view name) {
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    static auto& all = *new std::unordered_map<std::string, Handlers, Hash, std::equal_to<>>;
    auto at = all.find(name);
    return at != all.end() ? at->second : all[std::string(name)];
}

void Messages::SendLater(std::string_view name, Ref<Object> sender, float delay, std::shared_ptr<void> data,
                         const std::type_info& type) {
    After(delay, [name = std::string(name), sender, data, &type] {
        Of(name)(Message(name, sender, data.get(), type));
    });
}

}  // namespace talvenor
