#pragma once

#include <algorithm>
#include <vector>

#include "engine/core/Event.h"

namespace talvenor {

/// The units to whose event an object has subscribed, each once for every time it was added:
///     UnitHook<&CCharacter::OnRealDead, &BaseTrackingDead::Died> tracked_;
/// Units that don't have the event are skipped.
template <auto EventOfUnit, auto Handler>
class UnitHook {
    template <class Unit, class E>
    static Unit UnitOf(E Unit::*);

public:
    using Unit = decltype(UnitOf(EventOfUnit));

    template <class T, class U>
    void Add(T* me, const Ref<U>& unit) {
        const Ref<Unit> known = unit.template As<Unit>();
        if (!known) return;
        (known.Get()->*EventOfUnit).template Add<Handler>(me);
        units_.push_back(known);
    }
    template <class T, class U>
    void AddOnce(T* me, const Ref<U>& unit) {
        if (!Contains(unit)) Add(me, unit);
    }
    template <class T, class U>
    bool Remove(T* me, const Ref<U>& unit) {
        const auto at = std::ranges::find(units_, unit.template As<Unit>());
        if (at == units_.end()) return false;
        Unsubscribe(me, *at);
        units_.erase(at);
        return true;
    }
    template <class T>
    void Clear(T* me) {
        for (const Ref<Unit>& unit : units_) Unsubscribe(me, unit);
        units_.clear();
    }
    template <class U>
    bool Contains(const Ref<U>& unit) const {
        return std::ranges::find(units_, unit.template As<Unit>()) != units_.end();
    }
    const std::vector<Ref<Unit>>& Units() const { return units_; }

private:
    template <class T>
    static void Unsubscribe(T* me, const Ref<Unit>& unit) {
        if (unit) (unit.Get()->*EventOfUnit).template Remove<Handler>(me);
    }
    std::vector<Ref<Unit>> units_;
};

}  // namespace talvenor
