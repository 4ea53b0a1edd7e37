#include "social/explore/UIFriendExploreAreaComp.h"

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigFriendExploreQuest.h"
#include "social/explore/ExploreQuests.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(UIFriendExploreAreaComp, MEMBERS(Txt_Title, Txt_Power_Required),
         Member<&Self::ViewContent>().Rows<AvatarSlotComp>());

void UIFriendExploreAreaComp::LoadUI(const PFFriend::List& friends,
                                     const ConfigFriendExploreQuestRecord& quest) {
    Txt_Title->SetText(Translate(quest.questName));
    Txt_Power_Required->SetText(
        ExploreQuests::PowerText(ExploreQuests::PowerOf(friends), quest.powerRequired));
    Rows(ViewContent, friends.size(),
         [&](int i, AvatarSlotComp& face) { face.Render(PublicPlayer::Of(friends[i])); });
}

}  // namespace talvenor
