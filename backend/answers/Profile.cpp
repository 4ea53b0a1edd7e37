#include "Answers.h"
#include "Owned.h"
#include "config/ConfigSingleValue.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/AccountMessages.h"

namespace talvenor::backend {

/// The first new name is free.
static ChangeNameResponse ChangeName(StoredPlayer& player, const ChangeNameRequest& request) {
    if (!request.IsValid()) throw Refusal{NetAPIErrorCode::NAME_NOT_AVAILABLE};
    int& count = player.statistics["renameCount"];
    if (count++ > 0)
        Pay(player, "GE", ConfigSingleValue::GetIntValue(ConfigSingleValueName::RENAME_GEM_COST),
            NetAPIErrorCode::NOT_ENOUGH_GEM);
    player.displayName = request.newNickName;
    return {};
}

static ChangeAvatarResponse ChangeAvatar(StoredPlayer& player, const ChangeAvatarRequest& request) {
    player.statistics["avatar"] = request.heroId;
    return {};
}

static ChangeFrameResponse ChangeFrame(StoredPlayer& player, const ChangeFrameRequest& request) {
    player.statistics["frame"] = request.frameId;
    return {};
}

static const Answers answers(ChangeName, ChangeAvatar, ChangeFrame);

}  // namespace talvenor::backend
