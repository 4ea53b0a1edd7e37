#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>

namespace talvenor {

/// Which object something refers to: a slot and how often that slot had been given out by then.
/// Never reused, so it serves as a key long after its object has gone.
struct Identity {
    uint32_t slot = 0;
    uint32_t generation = 1;

    bool operator==(const Identity&) const = default;
    auto operator<=>(const Identity&) const = default;
};

namespace detail {
/// The current generation of every slot; odd while an object lives there. Pages never touched cost nothing.
inline constexpr uint32_t kSlots = 1u << 22;
extern uint32_t generations[kSlots];
/// How many handlers events hold for whoever lives in a slot.
extern uint16_t handlers[kSlots];

/// Knows the members of T (engine/describe/Describe.h): a friend of classes that keep theirs private.
template <class T>
struct Described;
}  // namespace detail

/// Slot 0 is never given out: nobody lives at {0, 1}, and {0, 0} stands for what never dies.
inline constexpr Identity kNobody{0, 1};
inline constexpr Identity kForever{0, 0};

inline bool IsAlive(Identity identity) { return detail::generations[identity.slot] == identity.generation; }

namespace detail {
inline void CountHandler(Identity owner, int change) {
    if (talvenor::IsAlive(owner)) handlers[owner.slot] += change;
}
}  // namespace detail

/// What a Ref can point to: scene objects, components, assets, and anything else that others watch.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) : Object() {}
    Object& operator=(const Object&) { return *this; }

    Identity GetIdentity() const { return identity_; }
    bool IsAlive() const { return talvenor::IsAlive(identity_); }

    /// All references to this object test as empty from here on; its memory may live a little longer.
    void EndLife();

    /// The same object under a new identity: what a pool does when it takes something back. References to it
    /// are empty then, but what it has added to events stays there.
    void RenewIdentity();
    /// Has to come first, before anybody knows the object.
    void PrepareForRenewal();
    /// Another object in the memory of this one: references to the old one are empty, and events don't call it.
    void BeginNewLife();
    /// Lasts from the object's creation to its end, also across renewals.
    Identity GetLife() const { return life_; }
    /// Whether some event would call it.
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
