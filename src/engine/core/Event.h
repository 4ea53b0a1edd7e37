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

/// Names one handler that was added as a function object, to take it off again.
struct Subscription {
    const void* tag = nullptr;
    explicit operator bool() const { return tag; }
};

namespace detail {
template <auto Method>
inline constexpr char methodTag = 0;
const void* NewSubscriptionTag();
}  // namespace detail

/// A list of handlers that are called in the order they were added.
///  - The same handler added twice runs twice; Remove takes off the last equal one.
///  - Raising calls those that were there when it began, also one that another takes off meanwhile.
///  - The handlers of a dead owner are not called any more and drop out by themselves.
///  - One failing handler is logged and does not stop the others.
///  - With a result, the last handler's counts; without handlers it is R().
/// A copy of an event starts without handlers, and so does one that another is assigned to.
template <class Signature>
class Event;

template <class R, class... Args>
class Event<R(Args...)> {
public:
    Event() = default;
    Event(const Event&) {}
    Event& operator=(const Event&) {
        Clear();
        return *this;
    }
    ~Event() {
        for (const Handler& handler : handlers_)
            if (!handler.lastWalk) detail::CountHandler(handler.owner, -1);
        for (Walking* walking = walking_; walking; walking = walking->outer) {
            walking->event = nullptr;
            if (!walking->outer) walking->orphans = std::move(handlers_);  // one of them is running
        }
    }

    /// event.Add<&Unit::OnHit>(this). The method may leave out the arguments.
    template <auto Method, class T>
    void Add(T* owner) const {
        if (!owner) return;
        Append({.owner = AsObject(owner)->GetLife(),
                .object = owner,
                .function = &CallMethod<T, Method>,
                .tag = &detail::methodTag<Method>,
                .where = typeid(T).name()});
    }
    template <auto Method, class T>
    void Add(const Ref<T>& owner) const {
        if (T* object = owner.Get()) Add<Method>(object);
    }
    /// Only until a component is hidden: event.AddWhileShown<&UIFriendTab::ShowFriends>(this).
    template <auto Method, class T>
    void AddWhileShown(T* component) const {
        Append({.owner = component->Visit().GetIdentity(),
                .object = component,
                .function = &CallMethod<T, Method>,
                .tag = &detail::methodTag<Method>,
                .where = typeid(T).name()});
    }
    /// A plain function, never dropped by itself.
    template <auto Function>
    void Add() const {
        Append({.owner = kForever,
                .function = &CallFunction<Function>,
                .tag = &detail::methodTag<Function>,
                .where = "function"});
    }
    /// A function object that is dropped when its owner dies.
    template <class T>
    Subscription Add(const Ref<T>& owner, std::function<R(Args...)> f) const {
        const T* object = owner.Get();
        return AddClosure(object ? AsObject(object)->GetLife() : kNobody, typeid(T).name(), std::move(f));
    }
    Subscription Add(std::function<R(Args...)> f) const {
        return AddClosure(kForever, "function", std::move(f));
    }

    /// Takes off the last equal handler; harmless when there is none.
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
    void Remove(Subscription subscription) const {
        for (auto& handler : handlers_)
            if (handler.tag == subscription.tag && !handler.lastWalk) {
                TakeOff(handler);
                return CloseGaps();
            }
    }

    /// Attaches the handlers that another event has at this moment, or takes them off again.
    void AddAll(const Event& other) const {
        for (size_t i = 0, n = other.handlers_.size(); i < n; ++i)
            if (!other.handlers_[i].lastWalk) Append(Handler(other.handlers_[i]));
    }
    void RemoveAll(const Event& other) {
        if (&other == this) return Clear();
        for (size_t i = 0; i < other.handlers_.size(); ++i)
            if (const Handler& handler = other.handlers_[i]; !handler.lastWalk)
                RemoveLast(handler.owner, handler.object, handler.tag);
    }
    void Clear() {
        for (auto& handler : handlers_)
            if (!handler.lastWalk) TakeOff(handler);
        CloseGaps();
    }

    bool IsEmpty() const { return count_ == 0; }
    explicit operator bool() const { return count_ != 0; }

    R operator()(Args... args) {
        if constexpr (std::is_void_v<R>) {
            Walk([&](const Call& call) { return call(args...), true; });
        } else {
            R result{};
            Walk([&](const Call& call) { return result = call(args...), true; });
            return result;
        }
    }

    /// Calls the handlers one by one through `visit(call)`, which answers whether to go on: for lists whose
    /// results are summed, or where the first "yes" decides.
    template <class Visit>
    void Each(Visit&& visit) {
        Walk(std::forward<Visit>(visit));
    }

    /// One handler during a walk; calling it runs it.
    class Call {
    public:
        R operator()(Args... args) const { return function(object, args...); }

    private:
        friend class Event;
        void* object;
        R (*function)(void*, Args...);
    };

private:
    struct Handler {
        Identity owner;
        void* object = nullptr;
        R (*function)(void*, Args...) = nullptr;
        const void* tag = nullptr;  // which method
        const char* where = "";     // the owner's class, for the log
        std::shared_ptr<void> closure = {};
        uint32_t lastWalk = 0;  // once taken off: the last walk that still calls it
    };
    /// A raise that is under way; an event may be raised again inside it, or come to its end.
    struct Walking {
        Event* event;
        Walking* outer;
        PooledList<Handler> orphans = {};

        ~Walking() {
            if (!event) return;
            event->walking_ = outer;
            event->CloseGaps();
        }
    };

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
                .function = &CallClosure,
                .tag = tag,
                .where = where,
                .closure = std::move(closure)});
        return {tag};
    }

    void Append(Handler handler) const {
        detail::CountHandler(handler.owner, 1);
        handlers_.push_back(std::move(handler));
        ++count_;
    }
    /// One that was added for a visit has another owner, and the same object.
    void RemoveLast(Identity owner, const void* object, const void* tag) const {
        for (size_t i = handlers_.size(); i-- > 0;) {
            Handler& handler = handlers_[i];
            if (handler.tag != tag || handler.lastWalk) continue;
            if (handler.owner != owner && (handler.object != object || !IsAlive(handler.owner))) continue;
            TakeOff(handler);
            return CloseGaps();
        }
    }
    void TakeOff(Handler& handler) const {
        detail::CountHandler(handler.owner, -1);
        handler.lastWalk = std::max(walks_, 1u);
        --count_;
    }
    void CloseGaps() const {
        if (walking_) return;
        walks_ = 0;
        if (count_ != handlers_.size())
            std::erase_if(handlers_, [](const Handler& handler) { return handler.lastWalk; });
    }

    template <class Visit>
    void Walk(Visit&& visit) {
        if (count_ == 0) return;
        Walking walking{this, walking_};
        walking_ = &walking;
        uint32_t number = ++walks_;
        const char* where = "";
        for (size_t i = 0, n = handlers_.size(); i < n && walking.event;) {
            try {
                while (i < n && walking.event) {
                    Handler& handler = handlers_[i++];
                    if (handler.lastWalk && handler.lastWalk < number) continue;
                    if (!IsAlive(handler.owner)) {
                        if (!handler.lastWalk) TakeOff(handler);
                        continue;
                    }
                    where = handler.where;
                    Call call;
                    call.object = handler.object;
                    call.function = handler.function;
                    if (!visit(call)) return;
                }
            } catch (...) {
                ReportFailure(where);
            }
        }
    }

    // Who listens to something doesn't change it.
    mutable PooledList<Handler> handlers_;
    mutable uint32_t count_ = 0;  // handlers not taken off
    mutable uint32_t walks_ = 0;  // begun since the outermost one began
    Walking* walking_ = nullptr;  // the innermost
};

}  // namespace talvenor
