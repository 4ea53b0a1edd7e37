#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// The area that a red dot watches.
ENUM(NoticeType, int, NONE, QUEST, BAG, MAIL, MERCHANT, EVENT, FAST_REWARD, STORE, FORTRESS, CAMPAIGN, HEROES,
     SOCIAL, VIP, FIRST_PURCHASE, HALL_OF_FAME, FRIEND, COMMANDER, CLAN, FRIEND_REFERRAL, ELDER_TREE_EXP,
     HEROES_TAB, LUNAR, LUNAR_BOSS, MATRIX, GRAND_TOURNAMENT, NAGA_BOSS, BATTLE_PASS, WHISPER,
     // Areas without a dot, for steps of the tutorial that are left out if nothing waits there.
     GIFT_MAIL, SCROLLS, GEAR_FOR_KHA, BOOT_CAMP, NEW_COMER_LOGIN)

}  // namespace talvenor
