/*
 * Keeps one table of handlers by event name, which registering, deregistering and pushing all
 * reach through CreateEvent. SendMessageOnEvent is in that table only while it is enabled, so
 * eventName has to stay the same in between.
 */
#include "spare/EventManager.h"

#include <map>
#include <string>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(SendMessageOnEvent, MEMBERS(eventName, target, message));

EventManager::Handlers& EventManager::CreateEvent(std::string_view eventName) {
    // Allocated once and never deleted, so the table can still be reached while the program exits.
    static auto& all = *new std::map<std::string, Handlers, std::less<>>;
    auto at = all.find(eventName);
    return at != all.end() ? at->second : all[std::string(eventName)];
}

void SendMessageOnEvent::OnEnabled() {
    EventManager::Register<&SendMessageOnEvent::OnEvent>(ToString(eventName), this);
}
void SendMessageOnEvent::OnDisabled() {
    EventManager::Deregister<&SendMessageOnEvent::OnEvent>(ToString(eventName), this);
}
void SendMessageOnEvent::OnEvent(EventManager::Arguments) { (target ? *target : Owner()).Call(message); }

}  // namespace talvenor
