#pragma once

#include <memory>
#include <string_view>
#include <typeinfo>

#include "engine/core/Event.h"
#include "engine/values/Text.h"

namespace talvenor {

/// What a listener of a named message gets: who sent it, and any data the name promises. It lives as long as
/// the call.
class Message {
public:
    std::string_view name;
    Ref<Object> sender;

    /// The data as a type; a message that carries something else is the sender's mistake and throws.
    template <class T>
    const T& Data() const {
        if (!Is<T>()) ThrowOtherData(typeid(T));
        return *static_cast<const T*>(data_);
    }
    template <class T>
    bool Is() const {
        return *type_ == typeid(T);
    }

private:
    friend class Messages;
    Message(std::string_view name, Ref<Object> sender, const void* data, const std::type_info& type)
        : name(name), sender(sender), data_(data), type_(&type) {}
    [[noreturn]] void ThrowOtherData(const std::type_info& wanted) const;

    const void* data_;
    const std::type_info* type_;
};

/// Named messages between parts of the game that do not know each other. All listeners run inside the send,
/// in the order they registered, unless a delay of scaled seconds is given.
class Messages {
    struct Nothing {};

public:
    using Handlers = Event<void(const Message&)>;

    /// Messages::Send("OnHeroDied", hero); a literal arrives as a Text.
    template <class T = Nothing>
    static void Send(std::string_view name, T data = {}, Ref<Object> sender = nullptr, float delay = 0) {
        using Sent = std::conditional_t<std::is_convertible_v<T, const char*>, Text, T>;
        if (delay > 0) {
            SendLater(name, sender, delay, std::make_shared<Sent>(std::move(data)), typeid(Sent));
        } else {
            const Sent& sent = data;
            Of(name)(Message(name, sender, &sent, typeid(Sent)));
        }
    }

    /// Messages::Listen<&GameManager::OnHeroDied>("OnHeroDied", this); the method takes the Message or
    /// nothing.
    template <auto Method, class T>
    static void Listen(std::string_view name, T* owner) {
        Of(name).template Add<Method>(owner);
    }
    /// The same until the component is hidden.
    template <auto Method, class T>
    static void ListenWhileShown(std::string_view name, T* component) {
        Of(name).template AddWhileShown<Method>(component);
    }
    template <auto Method, class T>
    static void StopListening(std::string_view name, T* owner) {
        Of(name).template Remove<Method>(owner);
    }
    /// The handlers of a name, to add function objects or keep the look-up out of a busy place.
    static Handlers& Of(std::string_view name);

private:
    static void SendLater(std::string_view name, Ref<Object> sender, float delay, std::shared_ptr<void> data,
                          const std::type_info& type);
};

}  // namespace talvenor
