#include "Answers.h"
#include "Consequences.h"
#include "Owned.h"
#include "config/ConfigAvatar.h"
#include "config/ConfigSingleValue.h"
#include "config/GameConfigManager.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/AccountMessages.h"

namespace talvenor::backend {

/// The first new name is free.
static ChangeNameResponse ChangeName(StoredPlayer& player, const ChangeNameRequest& request) {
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
    if (request.frameId < 0) throw Refusal{NetAPIErrorCode::WRONG_REQUEST};
    player.statistics["frame"] = request.frameId;
    return {};
}

/// Some frames come with an account level.
static const Consequences frames([](const StoredPlayer&, StoredPlayer& player) {
    for (const ConfigAvatarFrameRecord* frame : GameConfigManager::configAvatarFrame->Records())
        if (frame->unlockDesc == "UI_FRAME_LEVEL" && player.Statistic("level") >= frame->unlockValue &&
            !player.FindItem(frame->itemId))
            player.AddItem(frame->itemId);
});

static const Answers answers(ChangeName, ChangeAvatar, ChangeFrame);

}  // namespace talvenor::backend
