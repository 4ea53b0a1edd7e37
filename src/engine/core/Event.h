#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Guard.h"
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
///  - Raising calls those that were there when it began, less those removed or dead meanwhile.
///  - The handlers of a dead owner drop out by themselves.
///  - One failing handler is logged and does not stop the others.
///  - With a result, the last handler's counts; without handlers it is R().
/// A copy of an event starts without handlers.
template <class Signature>
class Event;

template <class R, class... Args>
class Event<R(Args...)> {
public:
    Event() = default;
    Event(const Event&) {}
    Event& operator=(const Event&) { return *this; }

    /// event.Add<&Unit::OnHit>(this)
    template <auto Method, class T>
    void Add(T* owner) {
        handlers_.push_back({Ref<T>(owner).GetIdentity(),
                             owner,
                             &CallMethod<T, Method>,
                             &detail::methodTag<Method>,
                             typeid(T).name(),
                             {}});
        ++count_;
    }
    template <auto Method, class T>
    void Add(const Ref<T>& owner) {
        if (T* object = owner.Get()) Add<Method>(object);
    }
    /// A plain function, never dropped by itself.
    template <auto Function>
    void Add() {
        handlers_.push_back(
            {kForever, nullptr, &CallFunction<Function>, &detail::methodTag<Function>, "function", {}});
        ++count_;
    }
    /// A function object that is dropped when its owner dies.
    template <class T>
    Subscription Add(const Ref<T>& owner, std::function<R(Args...)> f) {
        return AddClosure(owner.GetIdentity(), typeid(T).name(), std::move(f));
    }
    Subscription Add(std::function<R(Args...)> f) { return AddClosure(kForever, "function", std::move(f)); }

    /// Takes off the last equal handler; harmless when there is none.
    template <auto Method, class T>
    void Remove(T* owner) {
        RemoveLast(Ref<T>(owner).GetIdentity(), &detail::methodTag<Method>);
    }
    template <auto Method, class T>
    void Remove(const Ref<T>& owner) {
        RemoveLast(owner.GetIdentity(), &detail::methodTag<Method>);
    }
    template <auto Function>
    void Remove() {
        RemoveLast(kForever, &detail::methodTag<Function>);
    }
    void Remove(Subscription subscription) {
        for (auto& handler : handlers_)
            if (handler.tag == subscription.tag && handler.tag) return TakeOff(handler);
    }

    /// Attaches the handlers that another event has at this moment, or takes them off again.
    void AddAll(const Event& other) {
        for (size_t i = 0, n = other.handlers_.size(); i < n; ++i)
            if (other.handlers_[i].tag) handlers_.push_back(Handler(other.handlers_[i])), ++count_;
    }
    void RemoveAll(const Event& other) {
        for (size_t i = 0, n = other.handlers_.size(); i < n; ++i)
            if (other.handlers_[i].tag) RemoveLast(other.handlers_[i].owner, other.handlers_[i].tag);
    }
    void Clear() {
        for (auto& handler : handlers_)
            if (handler.tag) TakeOff(handler);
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
        void* object;
        R (*function)(void*, Args...);
        const void* tag;    // which method; null once taken off
        const char* where;  // the owner's class, for the log
        std::shared_ptr<void> closure;
    };

    template <class T, auto Method>
    static R CallMethod(void* object, Args... args) {
        return std::invoke(Method, static_cast<T*>(object), std::forward<Args>(args)...);
    }
    template <auto Function>
    static R CallFunction(void*, Args... args) {
        return Function(std::forward<Args>(args)...);
    }
    static R CallClosure(void* closure, Args... args) {
        return (*static_cast<std::function<R(Args...)>*>(closure))(std::forward<Args>(args)...);
    }

    Subscription AddClosure(Identity owner, const char* where, std::function<R(Args...)> f) {
        auto closure = std::make_shared<std::function<R(Args...)>>(std::move(f));
        const void* tag = detail::NewSubscriptionTag();
        void* object = closure.get();
        handlers_.push_back({owner, object, &CallClosure, tag, where, std::move(closure)});
        ++count_;
        return {tag};
    }

    void RemoveLast(Identity owner, const void* tag) {
        for (size_t i = handlers_.size(); i-- > 0;)
            if (handlers_[i].tag == tag && handlers_[i].owner == owner) return TakeOff(handlers_[i]);
    }
    void TakeOff(Handler& handler) {
        handler.tag = nullptr;
        --count_;
        hasGaps_ = true;
        if (raising_ == 0) CloseGaps();
    }
    void CloseGaps() {
        std::erase_if(handlers_, [](const Handler& handler) { return !handler.tag; });
        hasGaps_ = false;
    }

    template <class Visit>
    void Walk(Visit&& visit) {
        if (handlers_.empty()) return;
        struct Raising {
            Event& event;
            explicit Raising(Event& e) : event(e) { ++event.raising_; }
            ~Raising() {
                if (--event.raising_ == 0 && event.hasGaps_) event.CloseGaps();
            }
        } raising(*this);
        for (size_t i = 0, n = handlers_.size(); i < n;) {
            try {
                for (; i < n; ++i) {
                    Handler& handler = handlers_[i];
                    if (!handler.tag) continue;
                    if (!IsAlive(handler.owner)) {
                        TakeOff(handler);
                        continue;
                    }
                    Call call;
                    call.object = handler.object;
                    call.function = handler.function;
                    if (!visit(call)) return;
                }
            } catch (...) {
                ReportFailure(handlers_[i].where);
                ++i;
            }
        }
    }

    std::vector<Handler> handlers_;
    uint32_t count_ = 0;  // handlers not taken off
    uint16_t raising_ = 0;
    bool hasGaps_ = false;
};

}  // namespace talvenor
