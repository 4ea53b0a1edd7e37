#pragma once

#include <concepts>
#include <type_traits>
#include <typeinfo>

#include "engine/core/Object.h"

namespace talvenor {

/// Throws because an empty Ref was used. The engine catches the exception wherever it calls the game, so a
/// forgotten check leaves an error in the log, but doesn't end the battle.
[[noreturn]] void ThrowEmptyRef(const std::type_info& type);

/// Returns the object behind a pointer to a class or interface of the game.
template <class T>
const Object* AsObject(const T* object) {
    if constexpr (std::derived_from<T, Object>)
        return object;
    else  // every class that implements an interface is an Object
        return dynamic_cast<const Object*>(object);
}

/// A reference to a scene object, component or asset, which it doesn't own. It becomes empty when its object
/// is destroyed. Even then, it has the same hash and equals the same references, so it can still be a key.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) {
        if (object) identity_ = AsObject(object)->GetIdentity();
    }
    template <class U>
    requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Ref(const Ref<U>& other)
        : object_(other.object_), identity_(other.identity_) {}

    explicit operator bool() const { return IsAlive(identity_); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!IsAlive(identity_)) [[unlikely]]
            ThrowEmptyRef(typeid(T));
        return *object_;
    }
    /// Returns the object, or null if the reference is empty.
    T* Get() const { return IsAlive(identity_) ? object_ : nullptr; }

    /// Casts to another class of the hierarchy. Returns an empty reference if the object isn't of that class.
    /// Hierarchies that are cast very often have a virtual CastTo(U*&) for each such class, because
    /// dynamic_cast takes much longer.
    template <class U>
    Ref<U> As() const {
        Ref<U> other;
        T* const object = Get();
        if (!object) return other;
        if constexpr (requires { object->CastTo(other.object_); })
            object->CastTo(other.object_);
        else
            other.object_ = dynamic_cast<U*>(object);
        if (other.object_) other.identity_ = identity_;
        return other;
    }

    Identity GetIdentity() const { return identity_; }
    friend bool operator==(const Ref& ref, std::nullptr_t) { return !ref; }
    template <class U>
    bool operator==(const Ref<U>& other) const {
        return identity_ == other.GetIdentity();
    }

private:
    template <class>
    friend class Ref;

    T* object_ = nullptr;
    Identity identity_ = kNobody;
};

}  // namespace talvenor

template <class T>
struct std::hash<talvenor::Ref<T>> {
    size_t operator()(const talvenor::Ref<T>& ref) const noexcept {
        return std::hash<talvenor::Identity>()(ref.GetIdentity());
    }
};
