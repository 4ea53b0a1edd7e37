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

/// How an entry stands for the player now.
struct HubState {
    bool isShown = false;
    bool isNew = false;                         // has a red dot
    DateTime until{};                           // counted down to; nothing is when there is no such time
    std::string_view caption = "UI_EXPIRE_IN";  // beside that
    bool isResting = false;                     // between two rounds: it can't be entered before that time
    DateTime challengeUntil{};                  // another end, of the playing alone
};

/// An event in the hub: what it is called, when it is there, and what opens it.
struct HubEntry {
    EventID id{};
    std::string_view name, picture;
    UIDialogName dialog{};
    HubState (*look)(const ClientDataPlayer& me, const HubEntry& entry) = nullptr;
    // For events that don't remember themselves whether the player has seen them: the red dot goes until
    // then. Only old ones have a mark of their own.
    int64_t PlayerNotice::*mark = nullptr;
    DateTime (*markUntil)() = nullptr;
    std::any (*parameter)(const HubEntry& entry) = nullptr;  // for the dialog
    void (*whenSeen)(int stage) = nullptr;                   // for the analytics services
    EventMatrixMode matrix = EventMatrixMode::None;

    static std::span<const HubEntry> All();
    static const HubEntry& OfTrialHero();
    /// Until when the player has seen it; null while his marks aren't known, and where there is none.
    int64_t* Mark() const;
    bool IsUnseen() const;
};

}  // namespace talvenor
