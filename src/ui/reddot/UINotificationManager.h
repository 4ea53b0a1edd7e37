#pragma once

#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/values/List.h"
#include "ui/reddot/NoticeType.h"

namespace talvenor {

class BaseNotificationComponent;
class SceneObject;
enum class CircleEventID : int;
enum class GameEventType : int;

/// Knows all red dots by the area they watch, and checks them whenever a message says that something in their
/// area has changed. Destroyed dots drop out by themselves.
class UINotificationManager {
public:
    /// Adds a dot. Ignores dots without an area.
    static void AddNotificationComponent(const Ref<BaseNotificationComponent>& comp);
    /// Adds and checks all dots on and below an object, including hidden ones.
    static void AddChildsNotiComponent(const Ref<SceneObject>& parent);
    /// Call this after a tile has been filled: it adds the tile's dot below `notiHolder` and checks it, or
    /// removes it if the tile can't have one.
    static void CheckAddNotiComponent(const Ref<BaseNotificationComponent>& comp,
                                      const Ref<SceneObject>& notiHolder);
    static void RemoveNotificationObject(const Ref<BaseNotificationComponent>& comp);
    /// Checks all dots of an area, in the order in which they were added. Skips hidden tiles.
    static void CheckShowNotice(NoticeType type);
    /// Call this when the clan has arrived from the server, or when the player has looked at its news.
    static void CheckNoticeClan();

    // Conditions that several dots share (UINotificationManagerShared.cpp).

    /// Returns true if the player has lost a battle of the arena since he last looked at the log.
    static bool CheckArenaBattleLog();
    static bool CheckBounty();
    /// Returns true if friends are back from a quest, or have woken a boss that the player hasn't looked at.
    static bool CheckFriendExplore();
    static bool CheckGameEvent(GameEventType eventType);
    static bool CheckAutoWeeklyEvent(CircleEventID circleEventID);
    /// Returns true if the player can pay for another slot of the resonance with blessing essence.
    static bool CheckOpenSlotBlessing();
    /// Returns true if the tournament is open to the player, and its chest is at least half full.
    static bool CheckClaimGladiatorCoin();
    static bool CheckClanBossHunting();
    /// Returns true if the player can place a bet now.
    static bool CheckGrandTournamentBet();
};

}  // namespace talvenor
