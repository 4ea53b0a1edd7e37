#include "social/friends/PopupFriendProgress.h"

#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

DESCRIBE(PopupFriendProgress, Extends<UIDialog>(), Member<&Self::contents>().Rows<PlayerRow>());

void PopupFriendProgress::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    Rows(contents, param_.friendList.size(),
         [&](int i, PlayerRow& row) { row.Show(PublicPlayer::Of(param_.friendList[i])); });
}

}  // namespace talvenor
