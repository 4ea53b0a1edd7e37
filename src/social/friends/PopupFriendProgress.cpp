#include "social/friends/PopupFriendProgress.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "rules/GameUtils.h"
#include "social/AvatarSlotComp.h"
#include "ui/UIManager.h"

namespace talvenor {

struct FriendProgressRow : Component {
    Ref<AvatarSlotComp> avatar;
    Ref<Label> txtName, txtStage;
};

DESCRIBE(FriendProgressRow, Member<&Self::avatar>(), Member<&Self::txtName>(), Member<&Self::txtStage>());
DESCRIBE(PopupFriendProgress, Extends<UIDialog>(), Member<&Self::contents>().Rows<FriendProgressRow>());

static void Show(AvatarSlotComp& slot, const FriendInfo& one) {
    slot.Render(one.FriendPlayFabId, one.GetStatistic("server"), one.GetStatistic("avatar"),
                one.GetStatistic("frame"), one.GetStatistic("level"), one.TitleDisplayName);
}

void PopupFriendProgress::ShowSome(const Ref<SceneObject>& holder, const PFFriend::List& friends, int most) {
    holder->SetActive(!friends.empty());
    Rows(holder, std::min<size_t>(friends.size(), most), [&](int i, AvatarSlotComp& slot) {
        Show(slot, friends[i]);
        auto& tap = slot.Owner().GetOrAdd<Button>().onClick;
        tap.Clear();
        tap.Add([friends] {
            UIManager::Instance().ShowDialog(UIDialogName::PopupFriendProgress, Param{friends});
        });
    });
}

void PopupFriendProgress::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    const PFFriend::List friends =
        useMockupData ? PFFriend::List(3) : std::any_cast<const Param&>(Parameter).friendList;
    Rows(contents, friends.size(), [&](int i, FriendProgressRow& row) {
        row.avatar->clickToShowProfile = true;
        Show(*row.avatar, friends[i]);
        row.txtName->SetText(friends[i].TitleDisplayName);
        row.txtStage->SetText(Translate("UI_STAGE") + " " +
                              GameUtils::GetStageName(friends[i].GetStatisticOfServer("stage")));
    });
}

}  // namespace talvenor
