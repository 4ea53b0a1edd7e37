#pragma once

#include "PeriodicUpdate.h"
#include "foundation/UtcTime.h"

namespace talvenor::backend {

/// Shortens waiting times that are too long because they began while the clock was ahead. Each day, they are
/// limited to what they would be if they began now. Use this only for waiting times. Something that a player
/// may use until a date, such as an event or a hero on trial, must keep that date, or else it would end too
/// early if the clock is behind for one start.
///
///     static const WaitLimit<ShopResonate> slots("slots that rest", [](auto& resonance, auto cut) {
///         for (const auto& slot : resonance.slotData) cut(slot->nextReset, UtcTime::Now().AddDays(1));
///     });
template <class Record>
struct WaitLimit : PeriodicUpdate {
    template <class CutAll>
    WaitLimit(const char* name, CutAll cutAll)
        : PeriodicUpdate(name, DayOf, [cutAll](StoredPlayer& player) {
              if (!player.sections.Contains(kSectionOf<Record>)) return;
              auto record = player.Section<Record>();
              bool hasCut = false;
              cutAll(record, [&](DateTime& until, DateTime latest) {
                  if (until > latest) until = latest, hasCut = true;
              });
              if (hasCut) player.SetSection(record);
          }) {}
};

}  // namespace talvenor::backend
