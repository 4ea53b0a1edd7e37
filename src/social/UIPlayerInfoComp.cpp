#include "social/UIPlayerInfoComp.h"

#include "engine/describe/Describe.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigAvatar.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/social/ClanPlayer.h"
#include "social/League.h"

namespace talvenor {

DESCRIBE(UIPlayerInfoComp, Extends<PlayerRow>(),
         MEMBERS(txt_rank, txt_rank_point, txt_custom, txt_league, img_league));

static void SetText(const Ref<Label>& label, std::string_view text) {
    if (label) label->SetText(text);
}

void UIPlayerInfoComp::LoadUI(const PublicPlayer& player, int rank, int rankPoint, std::string_view custom) {
    Show(player);
    SetText(txt_rank, std::to_string(rank));
    SetText(txt_rank_point, std::to_string(rankPoint));
    SetText(txt_custom, custom);
}

void UIPlayerInfoComp::LoadUI(ClientDataPlayer& me) {
    PublicPlayer player = PublicPlayer::Of(me);
    player.power = me.Inventory.UpdateTotalPowerRating(me, -1);
    LoadUI(player, me.Statistic.Rank, me.Statistic.RankPoint);
}

void UIPlayerInfoComp::LoadUI_offline() {
    static Random random;
    const auto any = [](size_t count) { return random.Int(0, static_cast<int>(count)); };
    constexpr int kLevels = 100, kRanks = 1000, kNumbers = 10'000;
    LoadUI({.name = "player " + std::to_string(any(kLevels)),
            .avatar = 1 + any(GameConfigManager::configHero->Records().size()),
            .frame = any(GameConfigManager::configAvatarFrame->Records().size()),
            .level = any(kLevels),
            .power = any(kNumbers)},
           any(kRanks), any(kNumbers));
}

void UIPlayerInfoComp::LoadUILeague(const PublicPlayer& player, int tournamentPoints) {
    Show(player);
    League::Show(tournamentPoints, txt_league, img_league);
}

void UIPlayerInfoComp::LoadWarLog(const ClanPlayer& player, bool isWin, bool isAttack) {
    constexpr const char* kTerms[2][2] = {{"UI_FAILED_DEFENSE", "UI_FAILED_ATTACK"},
                                          {"UI_SUCCESS_DEFENSE", "UI_SUCCESS_ATTACK"}};
    LoadUI(PublicPlayer::Of(player), 0, 0, Translate(kTerms[isWin][isAttack]));
}

void UIPlayerInfoComp::DisplayNameRank(bool name, bool rank) {
    if (TextDisplayName) TextDisplayName->Owner().SetActive(name);
    if (txt_rank) txt_rank->Owner().SetActive(rank);
}

}  // namespace talvenor
