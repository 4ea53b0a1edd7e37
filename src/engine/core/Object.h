#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>

namespace talvenor {

/// Identifies an object by its slot and the slot's generation. An identity is never reused, so it can be a
/// key even after its object has been destroyed.
struct Identity {
    uint32_t slot = 0;
    uint32_t generation = 1;

    bool operator==(const Identity&) const = default;
    auto operator<=>(const Identity&) const = default;
};

namespace detail {
/// The current generation of every slot; odd while the slot has an object. The array is large, but its unused
/// parts take no memory.
inline constexpr uint32_t kSlots = 1u << 22;
extern uint32_t generations[kSlots];
/// How many handlers the object in each slot has.
extern uint16_t handlers[kSlots];

/// Describes the members of T (engine/describe/Describe.h). Classes with private described members declare it
/// as a friend.
template <class T>
struct Described;
}  // namespace detail

/// No object ever gets slot 0. So kNobody is never alive, and kForever always is.
inline constexpr Identity kNobody{0, 1};
inline constexpr Identity kForever{0, 0};

inline bool IsAlive(Identity identity) { return detail::generations[identity.slot] == identity.generation; }

namespace detail {
inline void CountHandler(Identity owner, int change) {
    if (talvenor::IsAlive(owner)) handlers[owner.slot] += change;
}
}  // namespace detail

/// The base class of everything that a Ref can point to: scene objects, components, assets and so on.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) : Object() {}
    Object& operator=(const Object&) { return *this; }

    Identity GetIdentity() const { return identity_; }
    bool IsAlive() const { return talvenor::IsAlive(identity_); }

    /// Ends the object's life, so that all references to it become empty. Its memory may be freed later.
    void EndLife();

    /// Gives the object a new identity, for example when it returns to its pool. References to it become
    /// empty, but its handlers stay in their events.
    void RenewIdentity();
    /// Prepares the object for RenewIdentity. Must be called once before the first renewal, and before the
    /// object listens to any event.
    void PrepareForRenewal();
    /// Turns this into a new object in the same memory: references to the old one become empty, and events
    /// don't call it any more.
    void BeginNewLife();
    /// Returns an identity that stays the same for the object's whole life, even after RenewIdentity.
    Identity GetLife() const { return life_; }
    /// Returns true if this object has handlers. Those added by AddWhileShown do not count.
    bool IsListening() const { return detail::handlers[life_.slot] > 0; }

private:
    Identity identity_;
    Identity life_;
};

}  // namespace talvenor

template <>
struct std::hash<talvenor::Identity> {
    size_t operator()(talvenor::Identity id) const noexcept {
        return (uint64_t{id.generation} << 32 | id.slot) * 0x9E3779B97F4A7C15ull >> 16;
    }
};
