#include "engine/core/Object.h"

#include <stdexcept>
#include <vector>

namespace talvenor {

uint32_t detail::generations[detail::kSlots];
uint16_t detail::handlers[detail::kSlots];

namespace {

std::vector<uint32_t>& FreeSlots() {
    static auto* slots = new std::vector<uint32_t>;  // outlives every static object
    return *slots;
}
uint32_t nextSlot = 1;

Identity TakeSlot() {
    uint32_t slot;
    if (auto& free = FreeSlots(); !free.empty()) {
        slot = free.back();
        free.pop_back();
    } else {
        if (nextSlot == detail::kSlots) throw std::length_error("too many objects");
        slot = nextSlot++;
    }
    detail::handlers[slot] = 0;
    return {slot, ++detail::generations[slot]};
}

void GiveBack(Identity identity) {
    if (!IsAlive(identity)) return;
    ++detail::generations[identity.slot];
    FreeSlots().push_back(identity.slot);
}

}  // namespace

Object::Object() : identity_(TakeSlot()), life_(identity_) {}

Object::~Object() { EndLife(); }

void Object::EndLife() {
    GiveBack(identity_);
    GiveBack(life_);
}

void Object::BeginNewLife() {
    EndLife();
    identity_ = life_ = TakeSlot();
}

void Object::PrepareForRenewal() {
    if (IsAlive() && life_ == identity_) life_ = TakeSlot();
}

void Object::RenewIdentity() {
    if (IsAlive()) identity_.generation = detail::generations[identity_.slot] += 2;
}

}  // namespace talvenor
