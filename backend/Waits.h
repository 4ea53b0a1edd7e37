#pragma once

#include "Days.h"
#include "foundation/UtcTime.h"

namespace talvenor::backend {

/// Waits that began while the clock was ahead would last until then. With each day a record's waits are cut
/// to what they would last if they began now. What somebody has until then, such as an event or a hero on
/// trial, keeps its end: the clock may also be behind for one start, and he would lose it.
///
///     static const Waits<ShopResonate> slots("slots that rest", [](auto& resonance, auto cut) {
///         for (const auto& slot : resonance.slotData) cut(slot->nextReset, UtcTime::Now().AddDays(1));
///     });
template <class Record>
struct Waits : Days {
    template <class CutAll>
    Waits(const char* name, CutAll cutAll)
        : Days(name, DayOf, [cutAll](StoredPlayer& player) {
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
