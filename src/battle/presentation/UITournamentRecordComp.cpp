#include "battle/presentation/UITournamentRecordComp.h"

#include <algorithm>

#include "battle/presentation/PopupBattleStatistics.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/QEVGameConst.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(UITournamentRecordComp,
         MEMBERS(txt_round, txt_player_name, txt_enemy_name, pnl_playerFormation, pnl_oppFormation),
         Member<&Self::btnRecord, &Self::OnStatisticClick>());

/// Shows each hero in its place. Logs without places have all heroes in the first one.
void UITournamentRecordComp::ShowHeroes(const Ref<SceneObject>& team, const Heroes& heroes, bool isWon,
                                        int level) {
    const bool hasPlaces = std::ranges::count(heroes, 0, &BattleStatisticsHeroData::idxFormation) < 2;
    Rows(team, QEVGameConst::MAX_HERO_EACH_SIDE, [&](int i, HeroTierComp& tile) {
        const auto found = hasPlaces ? std::ranges::find(heroes, i, &BattleStatisticsHeroData::idxFormation)
                                     : heroes.begin() + std::min(i, heroes.Count());
        const auto* record = found == heroes.end()
                                 ? nullptr
                                 : GameConfigManager::configHero->GetConfigRecordById((*found)->heroId);
        tile.SetEmpty(!record);
        if (!record) return;
        const BattleStatisticsHeroData& hero = **found;
        tile.LoadUI(*record, level ? level : hero.level, hero.tier, hero.division, 0, true, -1, hero.skinId);
        tile.SetInactiveComp(!isWon, false, false);
    });
}

static void ShowName(Label& label, const PublicPlayer& player, bool isWon) {
    label.SetText(
        Translate("UI_NAMED", EscapeMarkup(player.ShownName()), Translate(isWon ? "UI_WIN" : "UI_LOSE")));
    label.SetColor(GameUtils::GetTextColorByPosibility(isWon));
}

void UITournamentRecordComp::LoadData(int round, const std::shared_ptr<PFBattleLogInfo>& log,
                                      std::string_view playerName, int level) {
    round_ = round;
    log_ = log;
    txt_round->SetText(Translate("UI_ROUND", round + 1));
    ShowName(*txt_player_name, {.name = Text(playerName)}, log->isPlayerWin);
    ShowName(*txt_enemy_name, PublicPlayer::Of(*log), !log->isPlayerWin);
    ShowHeroes(pnl_playerFormation, log->playerStatistics, log->isPlayerWin, level);
    ShowHeroes(pnl_oppFormation, log->opponentStatistics, !log->isPlayerWin, level);
}

void UITournamentRecordComp::OnStatisticClick() {
    if (OnClick) return OnClick();
    if (log_)
        OpenDialog<PopupBattleStatistics>(
            {.gameMode = GameMode::TOURNAMENT, .battleLog = log_, .battleTeam = round_});
}

}  // namespace talvenor
