#pragma once

#include <any>
#include <functional>
#include <string_view>

#include "engine/core/Event.h"

namespace talvenor {

/// What a listener of a named message gets: who sent it, and any data the name promises.
struct Message {
    std::string_view name;
    Ref<Object> sender;
    std::any data;

    /// The data as a type; a message that carries something else is the sender's mistake and throws.
    template <class T>
    const T& Data() const {
        return std::any_cast<const T&>(data);
    }
};

/// Named messages between parts of the game that do not know each other. All listeners run inside the send,
/// in the order they registered, unless a delay is given.
class Messages {
public:
    using Handlers = Event<void(const Message&)>;

    static void Send(std::string_view name, std::any data = {}, Ref<Object> sender = nullptr,
                     float delay = 0);

    /// Messages::Listen<&GameManager::OnHeroDied>("OnHeroDied", this)
    template <auto Method, class T>
    static void Listen(std::string_view name, T* owner) {
        Of(name).template Add<Method>(owner);
    }
    template <auto Method, class T>
    static void StopListening(std::string_view name, T* owner) {
        Of(name).template Remove<Method>(owner);
    }
    /// The handlers of a name, to add function objects or keep the look-up out of a busy place.
    static Handlers& Of(std::string_view name);
};

}  // namespace talvenor
