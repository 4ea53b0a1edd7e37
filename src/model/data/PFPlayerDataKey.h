#pragma once

#include <string_view>

namespace talvenor {

/// The keys of a player's documents in the account service.
struct PFPlayerDataKey {
    // The client may write these five itself.
    static constexpr std::string_view TUTORIAL = "Tutorial", NEWS = "News", INBOX = "Inbox",
                                      NOTICE = "Notice", WHISPER = "Whisper";
    static constexpr std::string_view REWARD = "Reward", FORMATION = "Formation",
                                      EQUIPPED_GEAR = "Equipped_Gear", SHOP = "Shop", ACTIVITY = "Activity",
                                      UNDEFINED_MAILBOX = "UndefinedMailBox", BATTLE_LOG = "Battle_Log",
                                      GAME_MODE = "GameMode", VERSION = "Version", BIG_OFFER = "BigOffer",
                                      FRIEND = "Friend", BATTLE_PASS = "BattlePass", CLAN = "Clan",
                                      EVENT = "Event", MATRIX_GAME_MODE = "Matrix", ELDER_TREE = "Elder_Tree",
                                      TRAIL_ASCENSION = "Trail_Ascension", CASTLE_LORD = "Castle_Lord",
                                      ADS = "Ads", ACCOUNT = "Account";
};

}  // namespace talvenor
