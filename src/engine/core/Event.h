#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/core/Pooled.h"
#include "engine/core/Ref.h"

namespace talvenor {

/// Identifies a handler that was added as a function object, so that it can be removed again.
struct Subscription {
    const void* tag = nullptr;
    explicit operator bool() const { return tag; }
};

namespace detail {
template <auto Method>
inline constexpr char methodTag = 0;
const void* NewSubscriptionTag();

/// The part of an event that doesn't depend on its arguments.
class Handlers {
public:
    Handlers() = default;
    Handlers(const Handlers&) {}
    Handlers& operator=(const Handlers&) {
        Clear();
        return *this;
    }
    ~Handlers();

    /// Removes the handler; does nothing if it is gone already.
    void Remove(Subscription subscription) const;
    void Clear();

    /// Returns true if raising the event would call a handler. Handlers whose owner is destroyed don't count.
    explicit operator bool() const {
        return !IsEmpty() && std::ranges::any_of(handlers_, [](const Handler& handler) {
            return !handler.lastWalk && IsAlive(handler.owner);
        });
    }

protected:
    struct Handler {
        Identity owner;
        void* object = nullptr;
        void (*function)() = nullptr;  // cast back by Event, which knows the arguments
        const void* tag = nullptr;     // identifies the handler's function
        const char* where = "";        // such as the owner's class, for the log
        std::shared_ptr<void> closure = {};
        uint32_t lastWalk = 0;  // 0 until removed; then the last walk that still calls it
    };
    /// A walk: one call of the event's handlers. Meanwhile the event may be raised again, or destroyed.
    class Walking {
    public:
        explicit Walking(Handlers& event)
            : event_(&event), outer_(event.walking_), end_(event.handlers_.size()), number_(++event.walks_) {
            event.walking_ = this;
        }
        ~Walking() {
            if (!event_) return;
            event_->walking_ = outer_;
            event_->CloseGaps();
        }
        /// Returns the next handler to call, or null at the end.
        const Handler* Next() {
            while (event_ && next_ < end_) {
                Handler& handler = event_->handlers_[next_++];
                if (handler.lastWalk && handler.lastWalk < number_) continue;
                if (IsAlive(handler.owner)) return &handler;
                if (!handler.lastWalk) event_->MarkRemoved(handler);
            }
            return nullptr;
        }

    private:
        friend class Handlers;
        Handlers* event_;
        Walking* outer_;
        std::unique_ptr<PooledList<Handler>> orphans_;
        size_t next_ = 0, end_;
        uint32_t number_;
    };

    void Append(Handler handler) const;
    /// Removes the last equal handler. Also finds one that was added by AddWhileShown, which has another
    /// owner but the same object.
    void RemoveLast(Identity owner, const void* object, const void* tag) const;
    void AddAll(const Handlers& other) const;
    void RemoveAll(const Handlers& other);

    bool IsEmpty() const { return count_ == 0; }

private:
    void MarkRemoved(Handler& handler) const;
    void CloseGaps() const {
        if (walking_) return;
        walks_ = 0;
        if (count_ != handlers_.size()) EraseRemoved();
    }
    void EraseRemoved() const;

    // Mutable, because listening to an object doesn't count as changing it.
    mutable PooledList<Handler> handlers_;
    mutable uint32_t count_ = 0;  // handlers that haven't been removed
    mutable uint32_t walks_ = 0;  // walks since the outermost current one began
    Walking* walking_ = nullptr;  // the innermost current walk
};
}  // namespace detail

/// A list of handlers that are called in the order they were added.
///  - The same handler added twice runs twice; Remove removes the last equal one.
///  - Raising the event calls the handlers that it had at that moment, even if one removes another meanwhile.
///  - The handlers of a destroyed owner are removed automatically.
///  - If a handler throws, the exception is logged and the other handlers still run.
///  - The result is that of the last handler that didn't throw, or R() if there is none.
/// A copy of an event starts without handlers. Assigning to an event removes its handlers.
template <class Signature>
class Event;

template <class R, class... Args>
class Event<R(Args...)> : public detail::Handlers {
    using Function = R (*)(void* object, Args...);

public:
    /// Adds a method as a handler: event.Add<&ServerAPINetwork::OnChangedDay>(this). The method takes the
    /// event's arguments or none.
    template <auto Method, class T>
    void Add(T* owner) const {
        if (!owner) return;
        Append({.owner = AsObject(owner)->GetLife(),
                .object = owner,
                .function = Untyped(&CallMethod<T, Method>),
                .tag = &detail::methodTag<Method>,
                .where = typeid(T).name()});
    }
    template <auto Method, class T>
    void Add(const Ref<T>& owner) const {
        if (T* object = owner.Get()) Add<Method>(object);
    }
    /// Adds a handler until the component is hidden or switched off:
    /// event.AddWhileShown<&PopupColosseum::ShowPlaces>(this).
    template <auto Method, class T>
    void AddWhileShown(T* component) const {
        Append({.owner = component->Visit().GetIdentity(),
                .object = component,
                .function = Untyped(&CallMethod<T, Method>),
                .tag = &detail::methodTag<Method>,
                .where = typeid(T).name()});
    }
    /// Adds a plain function, which stays until it is removed.
    template <auto Function>
    void Add() const {
        Append({.owner = kForever,
                .function = Untyped(&CallFunction<Function>),
                .tag = &detail::methodTag<Function>,
                .where = "function"});
    }
    /// Adds a function object. If it has an owner, it is removed when the owner is destroyed.
    template <class T>
    Subscription Add(const Ref<T>& owner, std::function<R(Args...)> f) const {
        const T* object = owner.Get();
        return AddClosure(object ? AsObject(object)->GetLife() : kNobody, typeid(T).name(), std::move(f));
    }
    Subscription Add(std::function<R(Args...)> f) const {
        return AddClosure(kForever, "function", std::move(f));
    }

    template <auto Method, class T>
    void Remove(T* owner) const {
        if (owner) RemoveLast(AsObject(owner)->GetLife(), owner, &detail::methodTag<Method>);
    }
    template <auto Method, class T>
    void Remove(const Ref<T>& owner) const {
        if (T* object = owner.Get()) Remove<Method>(object);
    }
    template <auto Function>
    void Remove() const {
        RemoveLast(kForever, nullptr, &detail::methodTag<Function>);
    }
    using Handlers::Remove;

    /// Add the handlers that another event has at this moment, or remove them again.
    void AddAll(const Event& other) const { Handlers::AddAll(other); }
    void RemoveAll(const Event& other) { Handlers::RemoveAll(other); }

    R operator()(Args... args) {
        if constexpr (std::is_void_v<R>) {
            Walk([&](const Call& call) { return call(args...), true; });
        } else {
            R result{};
            Walk([&](const Call& call) { return result = call(args...), true; });
            return result;
        }
    }

    /// Calls `visit(call)` for each handler until it returns false: to sum up results, or to stop at the
    /// first "yes".
    template <class Visit>
    void Each(Visit&& visit) {
        Walk(std::forward<Visit>(visit));
    }

    /// One handler during a walk; calling it runs it.
    class Call {
    public:
        R operator()(Args... args) const { return function_(object_, args...); }

    private:
        friend class Event;
        explicit Call(const Handler& handler)
            : object_(handler.object), function_(reinterpret_cast<Function>(handler.function)) {}
        void* object_;
        Function function_;
    };

private:
    static auto Untyped(Function function) { return reinterpret_cast<void (*)()>(function); }

    template <class T, auto Method>
    static R CallMethod(void* object, Args... args) {
        if constexpr (std::is_invocable_v<decltype(Method), T*, Args...>)
            return std::invoke(Method, static_cast<T*>(object), std::forward<Args>(args)...);
        else
            return std::invoke(Method, static_cast<T*>(object));
    }
    template <auto Function>
    static R CallFunction(void*, Args... args) {
        return Function(std::forward<Args>(args)...);
    }
    static R CallClosure(void* closure, Args... args) {
        return (*static_cast<std::function<R(Args...)>*>(closure))(std::forward<Args>(args)...);
    }

    Subscription AddClosure(Identity owner, const char* where, std::function<R(Args...)> f) const {
        auto closure = std::make_shared<std::function<R(Args...)>>(std::move(f));
        const void* tag = detail::NewSubscriptionTag();
        void* object = closure.get();
        Append({.owner = owner,
                .object = object,
                .function = Untyped(&CallClosure),
                .tag = tag,
                .where = where,
                .closure = std::move(closure)});
        return {tag};
    }

    template <class Visit>
    void Walk(Visit&& visit) {
        if (IsEmpty()) return;
        Walking walking(*this);
        const char* where = "";
        for (;;) {
            try {
                while (const Handler* const handler = walking.Next()) {
                    where = handler->where;
                    if (!visit(Call(*handler))) return;
                }
                return;
            } catch (...) {
                ReportFailure(where);
            }
        }
    }
};

}  // namespace talvenor
