#include "pvp/UIGrandTournamentPlayerComp.h"

#include "data/GrandTournamentNews.h"
#include "data/PFDataManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "model/pvp/GrandTournament.h"
#include "social/profile/PopupProfile.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"

namespace talvenor {

DESCRIBE(UIGrandTournamentPlayerComp, Extends<PlayerRow>(), MEMBERS(imgBacked));

PublicPlayer UIGrandTournamentPlayerComp::Of(const PFGrandTournamentTopPlayerInfo& card) {
    return {.id = card.playfabId,
            .name = card.displayName,
            .avatar = card.avatar,
            .frame = card.frame,
            .level = card.level,
            .power = card.powerRating};
}

void UIGrandTournamentPlayerComp::LoadUI(const std::shared_ptr<PFGrandTournamentTopPlayerInfo>& player,
                                         BattleResult result, bool isFirst) {
    constexpr float kGrey = 0.4f;
    const bool isOver = result != BattleResult::NONE,
               isWon = isOver && (result == BattleResult::WIN) == isFirst;
    playerInfo_ = player;
    Avatar->Owner().SetActive(player != nullptr);
    Owner().GetOrAdd<GroupAlpha>().alpha = isOver && !isWon ? kGrey : 1;
    TextDisplayName->SetColor(Theme::ColorOf(isWon ? "gold" : "text"));
    TextPower->Owner().SetActive(player != nullptr);
    imgBacked->SetActive(false);
    if (!player) return TextDisplayName->SetText("?");
    Show(Of(*player));
    Avatar->OnClick = [this] { OnClickedComp(); };
}

void UIGrandTournamentPlayerComp::OnClickedComp() {
    if (playerInfo_ && !playerInfo_->playfabId.empty()) ShowProfile(*playerInfo_, Visit());
}

void UIGrandTournamentPlayerComp::ShowProfile(const PFGrandTournamentTopPlayerInfo& card,
                                              const Ref<Object>& visit) {
    UIManager::Instance().ShowLoading(visit);
    PFDataManager::Instance().GetPlayerProfile(
        card.playfabId, card.server,
        [visit](const auto& player) {
            UIManager::Instance().HideLoading(visit);
            using Tab = PopupProfile::Tab;
            const auto state = GrandTournamentNews::OfPlayer();
            if (player && visit)
                OpenDialog<PopupProfile>({.ActiveTabs = {Tab::Info, Tab::Formation_Tournament},
                                          .Player = player,
                                          .isGrandTournament = true,
                                          .isEndSeason = state && state->IsEndSeason()});
        },
        {.getGrandTournamentFormation = true, .showError = true, .showLoading = false});
}

}  // namespace talvenor
