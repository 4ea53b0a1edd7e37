#pragma once

#include <any>
#include <span>
#include <string_view>

#include "engine/values/DateTime.h"
#include "model/events/GameEventType.h"
#include "ui/UIDialogName.h"

namespace talvenor {

class ClientDataPlayer;
struct PlayerNotice;

/// The state of an entry for the player now.
struct HubState {
    bool isShown = false;
    bool isNew = false;                         // has a red dot
    DateTime until{};                           // end of the countdown; unset: none
    std::string_view caption = "UI_EXPIRE_IN";  // beside the countdown
    bool isResting = false;                     // between two rounds: it can't be entered before that time
    DateTime challengeUntil{};                  // when its challenges end, if that is earlier
};

/// An event in the hub: what it is called, when it is there, and what opens it.
struct HubEntry {
    EventID id{};
    std::string_view name, picture;
    UIDialogName dialog{};
    HubState (*look)(const ClientDataPlayer& me, const HubEntry& entry) = nullptr;
    // For events that don't store themselves whether the player has seen them: once seen, an event shows no
    // red dot until `markUntil`. Only old events have a `mark` of their own; others are stored by their id.
    int64_t PlayerNotice::*mark = nullptr;
    DateTime (*markUntil)() = nullptr;
    std::any (*parameter)(const HubEntry& entry) = nullptr;  // for the dialog
    void (*whenSeen)(int stage) = nullptr;                   // for the analytics services
    EventMatrixMode matrix = EventMatrixMode::None;

    static std::span<const HubEntry> All();
    static const HubEntry& OfTrialHero();
    /// Returns until when the event counts as seen. Null if the player's marks aren't known yet, or if it has
    /// none.
    int64_t* Mark() const;
    bool IsUnseen() const;
};

}  // namespace talvenor
