#pragma once

#include <any>
#include <span>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/describe/Enum.h"
#include "engine/scene/Component.h"
#include "engine/values/Text.h"

namespace talvenor {

class SceneObject;

/// Events by name, for things that designers connect. The game's own messages go through Messages.
class EventManager {
public:
    using Arguments = std::span<const std::any>;
    using Handlers = Event<void(Arguments)>;

    /// Returns the handlers of an event. Creates them when they are first asked for.
    static Handlers& CreateEvent(std::string_view eventName);

    template <auto Method, class T>
    static void Register(std::string_view eventName, T* owner) {
        CreateEvent(eventName).template Add<Method>(owner);
    }
    template <auto Method, class T>
    static void Deregister(std::string_view eventName, T* owner) {
        CreateEvent(eventName).template Remove<Method>(owner);
    }
    static void Push(std::string_view eventName, Arguments args = {}) { CreateEvent(eventName)(args); }
};

ENUM(Events, int, NullEvent = 0)

/// Calls an operation of an object, by its name, when an event is raised.
class SendMessageOnEvent : public Component {
public:
    Events eventName = Events::NullEvent;
    Ref<SceneObject> target;  // empty: its own object
    Text message;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnEvent(EventManager::Arguments);
};

}  // namespace talvenor
