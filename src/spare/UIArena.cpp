/*
 * Fills the arena screen with the player's own data and placeholder opponents, and answers its
 * buttons. Most buttons open a dialog, while the defense team and the battle only show a floating
 * text. RankingIcon works on its own and turns a rank into a badge.
 */
#include "spare/UIArena.h"

#include <cmath>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "pvp/PopupLeaderboard.h"
#include "social/UIPlayerInfoComp.h"
#include "ui/UIManager.h"
#include "ui/popups/PopupInformation.h"

namespace talvenor {

DESCRIBE(UIArenaOppComp, MEMBERS(comp, txt_ticket), Operation<&Self::OnClickedBattle>());
DESCRIBE(UIArena, MEMBERS(me), Member<&Self::opp_list>().Rows<UIArenaOppComp>(),
         Operation<&Self::SetupUI>().Button().Caption("UI_NEXT_OPPONENT"),
         Operation<&Self::OnClickedDefenseTeam>().Button().Caption("UI_DEFENSE_TEAM"),
         Operation<&Self::OnClickedBattleLog>().Button().Caption("UI_BATTLE_LOG"),
         Operation<&Self::OnClickedLeaderboard>().Button().Caption("UI_LEADERBOARD"),
         Operation<&Self::OnClickedReward>().Button().Caption("UI_REWARD"),
         Operation<&Self::OnClickedInfo>().Button().Caption("UI_INFO"));
DESCRIBE(RankingIcon, MEMBERS(iconRank, subRank, rankIcon));

static void SayUnderDevelopment() { ShowFloatingText("UI_FEATURE_UNDER_DEVELOPMENT"); }

// Runs on every enabling and again for "UI_NEXT_OPPONENT", which fills the same rows once more.
// Without a player nothing changes, not even the opponents.
void UIArena::SetupUI() {
    ClientDataPlayer* player = PlayerMe();
    if (!player) return;
    me->LoadUI(*player);
    me->DisplayNameRank(false, true);
    // Children without a UIArenaOppComp are skipped, so the list may hold other objects as well.
    for (int i = 0; i < opp_list->ChildCount(); ++i)
        if (const auto opponent = opp_list->Child(i)->Get<UIArenaOppComp>()) opponent->LoadUI_offline();
}
void UIArena::OnClickedDefenseTeam() { SayUnderDevelopment(); }
void UIArena::OnClickedBattleLog() { OpenDialog(UIDialogName::PopupBattleLog); }
void UIArena::OnClickedLeaderboard() {
    OpenDialog<PopupLeaderboard>({LeaderboardType::ARENA, PopupLeaderboard::Source::Others});
}
void UIArena::OnClickedReward() { OpenDialog(UIDialogName::PopupArenaReward); }
void UIArena::OnClickedInfo() { UIManager::Instance().ShowDialog(UIDialogName::PopupInformation, {}, true); }

void UIArenaOppComp::LoadUI_offline() {
    comp->LoadUI_offline();
    comp->DisplayNameRank(true, false);
    txt_ticket->SetText(Translate("UI_FREE"));
}
void UIArenaOppComp::OnClickedBattle() { SayUnderDevelopment(); }

void RankingIcon::SetRank(int rank) {
    if (subRank) subRank->Owner().SetActive(rank > 0);
    // Rounding up puts ranks 1 to 4 at place 1 and 5 to 8 at place 2. Rank 0 and below get place
    // 0, because a negative number mustn't be turned into a size_t.
    const auto place = static_cast<size_t>(std::max(0.0f, std::ceil(static_cast<float>(rank) * 0.25f)));
    // A rank beyond the list keeps the previous picture. With 6 names in rankIcon, the last rank
    // with a badge is 20.
    if (place >= rankIcon.size()) return LogError("No icon for rank {}", rank);
    iconRank->SetPicture(SpriteResource::GetSprite(rankIcon[place]));
}

}  // namespace talvenor
