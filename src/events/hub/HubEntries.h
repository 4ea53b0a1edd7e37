#pragma once

#include <any>
#include <span>
#include <string>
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
    DateTime until{};                           // end of the countdown; unset if there is none
    std::string_view caption = "UI_EXPIRE_IN";  // beside the countdown
    bool isBetweenRounds = false;               // between two rounds: it can't be opened before `until`
    DateTime challengeUntil{};                  // end of a second countdown, for the event's battles
};

/// An event in the hub: its name, when it is shown, and which dialog it opens.
struct HubEntry {
    EventID id{};
    std::string_view name, picture;
    UIDialogName dialog{};
    HubState (*look)(const ClientDataPlayer& me, const HubEntry& entry) = nullptr;
    // For events whose own record doesn't tell whether the player has seen them. A look at such an event
    // counts until `markUntil`. Only old events have a `mark`; for others, the time is stored by their id.
    int64_t PlayerNotice::*mark = nullptr;
    DateTime (*markUntil)() = nullptr;
    std::any (*parameter)(const HubEntry& entry) = nullptr;  // for the dialog
    void (*whenSeen)(int stage) = nullptr;                   // for the analytics services
    EventMatrixMode matrix = EventMatrixMode::None;
    std::string (*findPicture)(const HubEntry& entry) = nullptr;  // if a table decides what the picture shows

    std::string Picture() const { return findPicture ? findPicture(*this) : std::string(picture); }

    static std::span<const HubEntry> All();
    static const HubEntry& OfTrialHero();
    /// Returns the time until which the event counts as seen. Returns null if the event stores none, or if
    /// the player's marks aren't loaded yet.
    int64_t* Mark() const;
    bool IsUnseen() const;
};

}  // namespace talvenor
