#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/values/Map.h"

namespace talvenor {

class CCharacter;
using ICharacter = CCharacter;

/// Listeners to something that happens to single units. The listeners of a unit are called in the order they
/// were added, each as often as it was added. Destroyed listeners are skipped.
template <class Listener>
class UnitListeners {
public:
    using Unit = const Ref<ICharacter>&;

    void Listen(Unit unit, const Ref<Listener>& listener) {
        if (unit) all_[unit].push_back(listener);
    }
    /// Removes a listener, however often it was added.
    void Remove(Unit unit, const Ref<Listener>& listener) {
        if (auto* mine = all_.Find(unit)) TakeOut(*mine, listener);
    }
    /// Removes a listener from every unit.
    void RemoveListenner(const Ref<Listener>& listener) {
        for (auto& [unit, listeners] : all_) TakeOut(listeners, listener);
    }
    void Clear() { all_.clear(); }

    /// Calls the listeners of a unit. A listener may add or remove others, so the list is looked up anew for
    /// each.
    template <class Tell>
    void Notify(Unit unit, Tell&& tell) {
        if (all_.empty()) return;
        const NotifyScope telling(*this);
        for (size_t i = 0;; ++i) {
            auto* mine = all_.Find(unit);
            if (!mine || i >= mine->size()) return;
            if (Ref<Listener> listener = (*mine)[i]) tell(*listener);
        }
    }

private:
    struct NotifyScope {
        UnitListeners& all;
        explicit NotifyScope(UnitListeners& all) : all(all) { ++all.notifyDepth_; }
        ~NotifyScope() {
            if (--all.notifyDepth_ == 0 && std::exchange(all.hasGaps_, false)) all.RemoveListenner(nullptr);
        }
    };
    /// Removes a listener. While listeners are being called, it leaves a gap, or else the next one would be
    /// skipped.
    void TakeOut(std::vector<Ref<Listener>>& listeners, const Ref<Listener>& listener) {
        if (notifyDepth_ == 0) return void(std::erase(listeners, listener));
        std::ranges::replace(listeners, listener, Ref<Listener>());
        hasGaps_ = true;
    }

    int notifyDepth_ = 0;
    bool hasGaps_ = false;
    Map<Ref<ICharacter>, std::vector<Ref<Listener>>> all_;
};

}  // namespace talvenor
