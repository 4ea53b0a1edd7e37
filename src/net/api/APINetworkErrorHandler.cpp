#include "net/api/APINetworkErrorHandler.h"

#include <string>

#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "net/Debugger.h"
#include "net/codes/NetAPIErrorCode.h"
#include "ui/UIManager.h"

namespace talvenor {

namespace {

using Code = NetAPIErrorCode;

constexpr struct {
    int code;
    const char* term;
} kBoxes[] = {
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
};

}  // namespace

bool APINetworkErrorHandler::OnError(int errorCode) {
    switch (errorCode) {
        case Code::ALREADY_CREATED_ACCOUNT_IN_THIS_SERVER:
        case Code::BATTLE_SESSION_IS_NULL:
        case Code::ALREADY_FRIEND:
        case Code::CLAN_BOSS_BATTLE_SESSION_NULL:
            return true;
        case Code::CLAN_NAME_EXISTED:
        case Code::CLAN_SENT_APPLICANT:
            UIManager::Instance().AddFloatingText(
                ToUpper(Translate(Debugger::FindConstName<Code>(errorCode))));
            return true;
    }
    for (const auto& box : kBoxes) {
        if (box.code != errorCode) continue;
        UIManager::Instance().ShowMessage(Translate(box.term));
        return true;
    }
    return false;
}

}  // namespace talvenor
