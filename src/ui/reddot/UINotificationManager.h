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

/// Knows all red dots by the area they watch. They register once, are checked then, and again whenever a
/// message tells that something of their area has changed. Those that are gone drop out by themselves.
class UINotificationManager {
public:
    /// Those without an area are passed over.
    static void AddNotificationComponent(const Ref<BaseNotificationComponent>& comp);
    /// All on and below an object, hidden ones too.
    static void AddChildsNotiComponent(const Ref<SceneObject>& parent);
    /// For a tile that has been filled: gives it its dot below the holder, or takes it away, and checks it.
    static void CheckAddNotiComponent(const Ref<BaseNotificationComponent>& comp,
                                      const Ref<SceneObject>& notiHolder);
    static void RemoveNotificationObject(const Ref<BaseNotificationComponent>& comp);
    /// Checks all of an area, in the order they came. Tiles that nobody sees wait until their page opens.
    static void CheckShowNotice(NoticeType type);
    /// The clan is known now, or the player has looked at what was new there.
    static void CheckNoticeClan();

    // What deserves a dot in several places (UINotificationManagerShared.cpp).

    /// The player has lost a battle of the arena since the log was last looked at.
    static bool CheckArenaBattleLog();
    static bool CheckBounty();
    /// Friends are back from a quest, or have woken a boss.
    static bool CheckFriendExplore();
    static bool CheckGameEvent(GameEventType eventType);
    static bool CheckAutoWeeklyEvent(CircleEventID circleEventID);
    /// The player has the blessing essence for another slot of the resonance.
    static bool CheckOpenSlotBlessing();
    /// The chest of the tournament is half full.
    static bool CheckClaimGladiatorCoin();
    static bool CheckClanBossHunting();
    /// Bets are open, and the player has one to place.
    static bool CheckGrandTournamentBet();
};

}  // namespace talvenor
