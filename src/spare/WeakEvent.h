#pragma once

#include "engine/core/Event.h"

namespace talvenor {

/// An event with a sender, whose handlers do not keep their owners alive. Unlike with Event, removing a
/// handler that was added twice removes both.
template <class E>
class WeakEvent {
public:
    template <auto Method, class T>
    void AddHandler(T* owner) {
        handlers_.template Add<Method>(owner);
        ++added_;
    }
    template <auto Method, class T>
    void RemoveHandler(T* owner) {
        for (int i = 0; i < added_; ++i) handlers_.template Remove<Method>(owner);
    }
    void Raise(const Ref<Object>& sender, const E& e) { handlers_(sender, e); }

private:
    Event<void(const Ref<Object>&, const E&)> handlers_;
    int added_ = 0;
};

}  // namespace talvenor
