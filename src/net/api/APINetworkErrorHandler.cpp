#include "net/api/APINetworkErrorHandler.h"

#include <algorithm>

#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "model/net/Debugger.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "ui/UIManager.h"

namespace talvenor {

namespace {

using Code = NetAPIErrorCode;

/// Error codes whose text key isn't named after them.
constexpr struct {
    int code;
    const char* term;
} kErrorMessages[] = {
    {Code::NAME_NOT_AVAILABLE, "UI_NAME_IN_USED"},
    {Code::REDEMPTION_CODE_CLAIMED, "UI_CODE_ALREADY_USED"},
    {Code::REDEMPTION_CODE_INVALID, "UI_CODE_INVALID"},
    {Code::REDEMPTION_CODE_PARSE_FAIL, "UI_CODE_FATAL_ERROR"},
    {Code::REDEMPTION_CODE_NOT_ACTIVE, "UI_CODE_NOT_ACTIVE"},
    {Code::REDEMPTION_CODE_EXPIRED, "UI_CODE_EXPIRED"},
    {Code::REDEMPTION_CODE_GRANT_ITEM_FAIL, "UI_CODE_FATAL_ERROR"},
    {Code::REDEMPTION_CODE_SOLD_OUT, "UI_REDEMPTION_CODE_OUT_OF_STOCK"},
    {Code::YOUR_FRIEND_LIST_FULL, "UI_YOUR_FRIEND_LIST_IS_FULL"},
    {Code::OTHER_FRIEND_LIST_FULL, "UI_OTHER_FRIEND_LIST_IS_FULL"},
    {Code::SEND_MANY_FRIEND_REQUEST, "UI_TOO_MANY_FRIEND_REQUEST"},
    {Code::BLOCKED_BY_PLAYER, "UI_BLOCK_BY_PLAYER"},
    {Code::ITEM_CHOICE_QUANTITY_INVALID, "UI_TOO_MUCH_TO_HOLD"},
    {Code::CLAN_NOT_EXISTED, "UI_CLAN_IS_GONE"},
    {Code::CLAN_CLOSED, "UI_CLAN_IS_CLOSED"},
    {Code::CLAN_JOINED_ALREADY, "UI_ALREADY_JOINED_CLAN"},
    {Code::CLAN_LEVEL_REQUIRED_NOT_ENOUGH, "UI_NOT_ENOUGH_LEVEL"},
    {Code::CLAN_NOT_ENOUGH_PERMISSION, "UI_YOU_ARE_NOT_AUTHORIZED_TO_DO_THIS"},
    {Code::CLAN_MEMBER_PERMISSION_DENIED, "UI_YOU_ARE_NOT_AUTHORIZED_TO_DO_THIS"},
    {Code::CLAN_BOSS_DAILY_LIMITED, "UI_CLAN_BOSS_LIMITED"},
    {Code::CLAN_BOSS_END_QOD_SESSION, "UI_CHALLENGE_HAS_ENDED"},
    {Code::CLAN_POINT_HUNTING_NOT_ENOUGH, "UI_HUNTING_POINT_NOT_ENOUGH"},
    {Code::CLAN_START_HUNTING_TIME_INVALID, "UI_BOSS_HUNT_MES"},  // another leader has started the hunt
    {Code::CLAN_GIFT_MAX_CLAIMED, "UI_UNABLE_RECEIVE_MORE_GIFT"},
    {Code::CLAN_GIFT_PACK_MAX_CANDIDATE, "UI_OUT_OF_STOCK"},
    {Code::TOWER_RACE_TIME_INVALID, "UI_CLOSED"},  // the tower has closed since the player set up the team
    {Code::ARENA_IN_RESET_SEASON, "UI_ARENA_RESETTING_SEASON"},
    {Code::GRAND_TOURNAMENT_ENDED, "UI_GRAND_TOURNAMENT_TIME_BET_INVALID"},
    {Code::DUNGEON_NODE_EMPTY, "UI_DUNGEON_HAS_CHANGED"},
    {Code::DUNGEON_END_INVALID, "UI_DUNGEON_HAS_CHANGED"},
    {Code::STRENGTHEN_LEVEL_LIMITED, "UI_STRENGTHEN_LIMIT_REACHED"},
    {Code::TRAIL_ASCENSION_FINISHED_FLOOR_ALREADY, "UI_TRAIL_FLOOR_WON"},
    {Code::TRAIL_ASCENSION_FLOOR_NOT_UNLOCK, "UI_NOT_UNLOCK_FLOOR"},  // a new month has begun
    {Code::TRAIL_ASCENSION_FLOOR_NOT_OPEN, "UI_NOT_UNLOCK_FLOOR"},
    {Code::EVENT_LOGIN_EXPIRED, "UI_EVENT_EXPIRED"},
    {Code::COMEBACK_LOGIN_INACTIVE, "UI_EVENT_EXPIRED"},
    {Code::ROE_INVALID_REWARD_ID, "UI_EVENT_EXPIRED"},
    {Code::CASTLE_LORD_DIFFERENT_ATTACKER, "UI_CASTLE_DISCONNECT_NOTICE"},
};

/// Errors without a message, because other code deals with them. The ticket is invalid if a screen sends a
/// request while the game is still logging in after a reconnect.
constexpr int kSilent[] = {Code::AUTHENTICATE_SEASON_TICKET_INVALID,
                           Code::ALREADY_CREATED_ACCOUNT_IN_THIS_SERVER,
                           Code::BATTLE_SESSION_IS_NULL,
                           Code::ALREADY_FRIEND,
                           Code::CLAN_BOSS_BATTLE_SESSION_NULL,
                           Code::CLAN_NOT_JOINED,
                           Code::CLAN_PLAYER_REQUEST_HAD_LEFT,
                           Code::CLAN_WAR_MEMBER_HAD_ASSIGNED};
constexpr int kFloatingTextErrors[] = {Code::CLAN_NAME_EXISTED, Code::CLAN_SENT_APPLICANT};

}  // namespace

bool APINetworkErrorHandler::OnError(int errorCode) {
    if (std::ranges::count(kSilent, errorCode)) return true;
    if (std::ranges::count(kFloatingTextErrors, errorCode)) {
        UIManager::Instance().AddFloatingText(ToUpper(Translate(Debugger::FindConstName<Code>(errorCode))));
        return true;
    }
    for (const auto& box : kErrorMessages) {
        if (box.code != errorCode) continue;
        UIManager::Instance().ShowMessage(Translate(box.term));
        return true;
    }
    return false;
}

}  // namespace talvenor
