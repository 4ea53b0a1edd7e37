#include "battle/presentation/PopupBattleStatistics.h"

#include <algorithm>

#include "battle/BattleMode.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/TeamBattles.h"
#include "battle/presentation/BattleStatInfoComp.h"
#include "battle/replay/ReplayManager.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/math/Random.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
#include "heroes/collection/PopupNewHero.h"
#include "heroes/team_setup/PopupResult.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/rules/GameFormula.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(PopupBattleStatistics, Extends<UIDialog>(),
         MEMBERS(imgBGPlayer, imgBGOpponent, txtPlayerResult, txtOpponentResult, txtPlayerName, txtEnemyName,
                 txtStage), Member<&Self::player_content>().Rows<BattleStatInfoComp>(),
         Member<&Self::opp_content>().Rows<BattleStatInfoComp>(),
         Member<&Self::btnWatch, &Self::OnWatchClicked>());

namespace {

using Hero = std::shared_ptr<BattleStatisticsHeroData>;
using Team = List<Hero>;

Hero RandomHero(int idxFormation) {
    static Random random;
    const auto any = [&] { return random.Int(1'000, 1'000'000); };
    return std::make_shared<BattleStatisticsHeroData>(BattleStatisticsHeroData{.heroId = random.Int(1, 20),
                                                                               .level = random.Int(1, 20),
                                                                               .tier = random.Int(0, 5),
                                                                               .division = random.Int(0, 3),
                                                                               .dealDamage = any(),
                                                                               .heal = any(),
                                                                               .takeDamage = any(),
                                                                               .idxFormation = idxFormation});
}

std::shared_ptr<PFBattleLogInfo> Mockup() {
    constexpr int kHeroes = 7;
    auto log = std::make_shared<PFBattleLogInfo>();
    log->opponentName = "Ares";
    log->isPlayerWin = true;
    log->playerStatistics = log->opponentStatistics = kEmpty;
    for (int i = 0; i < kHeroes; ++i) {
        log->playerStatistics.push_back(RandomHero(i));
        log->opponentStatistics.push_back(RandomHero(i));
    }
    return log;
}

/// Returns the skin of the unit if it still stands on the board, or else the skin in the log.
int SkinOf(const BattleStatisticsHeroData& hero, bool isPlayerTeam) {
    if (!GameManager::instance) return hero.skinId;
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
        if (unit && unit->Id() == hero.heroId && unit->Character()->IdTeam() == (isPlayerTeam ? 0 : 1) &&
            unit->idxFormation == hero.idxFormation)
            return unit->Character()->skinId;
    return hero.skinId;
}

/// Puts the best hero first, followed by the machine that several heroes merged into.
Team InOrder(const Team& heroes, const BattleStatisticsHeroData* mvp) {
    const auto rank = [mvp](const Hero& hero) {
        return hero.get() == mvp ? 0 : hero->heroId == kSuperMech ? 1 : 2;
    };
    Team ordered = heroes;
    std::erase(ordered, nullptr);
    std::ranges::stable_sort(ordered, {}, rank);
    return ordered;
}

const ConfigCampaignChapter& Stages() { return *GameConfigManager::configCampaignChapter; }
bool IsSpecial(const ConfigCampaignChapterRecord* stage) { return stage && stage->IsSpecialStage(); }

}  // namespace

void PopupBattleStatistics::Shown() {
    if (useMockupData) param_.battleLog = Mockup();
    Setup();
}

void PopupBattleStatistics::Setup() {
    if (!param_.battleLog) return LogError("Battle Log Empty");
    const PFBattleLogInfo& log = *param_.battleLog;
    const bool isRecorded = !MustDownloadReplay() || log.battleId > 0;
    btnWatch->Owner().SetActive(param_.gameMode != GameMode::FRIENDLY_BATTLE && isRecorded);
    ShowStage();
    ShowNames();
    ShowResult(true, log.isPlayerWin);
    ShowResult(false, !log.isPlayerWin);

    Highest highest;
    for (const Team* team : {&log.playerStatistics, &log.opponentStatistics})
        for (const Hero& hero : *team) {
            if (!hero) continue;
            highest.damage = std::max(highest.damage, hero->dealDamage);
            highest.taken = std::max(highest.taken, hero->takeDamage);
            highest.heal = std::max(highest.heal, hero->heal);
        }
    LoadHeroesStatistics(log.playerStatistics, log.opponentStatistics, highest, true);
    LoadHeroesStatistics(log.opponentStatistics, log.playerStatistics, highest, false);
}

void PopupBattleStatistics::ShowNames() {
    const PFBattleLogInfo& log = *param_.battleLog;
    const auto shown = [](const PublicPlayer& player) { return EscapeMarkup(player.ShownName()); };
    if (BattleMode::Of(param_.gameMode).isLogForOthers) {  // another player has fought against the computer
        txtPlayerName->SetText(shown({.name = log.opponentName}));
        return txtEnemyName->SetText("");
    }
    const ClientDataPlayer* me = PlayerMe();
    const Text mine = me ? me->Profile.DisplayName() : Text();
    txtPlayerName->SetText(shown({.name = param_.playerName.empty() ? mine : Text(param_.playerName)}));
    txtEnemyName->SetText(log.opponentId.empty() ? EscapeMarkup(log.opponentName)
                                                 : shown(PublicPlayer::Of(log)));
}

void PopupBattleStatistics::ShowStage() {
    txtStage->Owner().SetActive(param_.gameMode == GameMode::CAMPAIGN);
    if (param_.gameMode != GameMode::CAMPAIGN) return;
    const int current = GameManager::GetCurrentStageId();
    const auto* before = Stages().GetPrevStageFromCurrentId(current);
    const auto* now = Stages().GetConfigById(current);
    btnWatch->Owner().SetActive(!IsSpecial(before) && !IsSpecial(now));
    txtStage->SetText(Translate("UI_STAGE_NUMBER", GameUtils::GetStageName(param_.oldStage)));
}

void PopupBattleStatistics::ShowResult(bool isLeft, bool isWon) {
    (isLeft ? imgBGPlayer : imgBGOpponent)->SetColor(Theme::ColorOf(isWon ? "goldLow" : "field"));
    (isLeft ? txtPlayerResult : txtOpponentResult)->SetText(Translate(isWon ? "UI_VICTORY" : "UI_DEFEAT"));
}

void PopupBattleStatistics::LoadHeroesStatistics(const Team& heroes, const Team& others,
                                                 const Highest& highest, bool isPlayerTeam) {
    const BattleStatisticsHeroData* mvp = GameFormula::GetMVPHeroData(heroes, others).hero;
    const bool isWon = param_.battleLog->isPlayerWin == isPlayerTeam;
    const Team ordered = InOrder(heroes, mvp);
    Rows(isPlayerTeam ? player_content : opp_content, ordered.size(), [&](int i, BattleStatInfoComp& row) {
        const BattleStatisticsHeroData& hero = *ordered[i];
        if (const auto* record = GameConfigManager::configHero->GetConfigRecordById(hero.heroId))
            row.heroTierComp->LoadUI(*record, hero.level, hero.tier, hero.division, 0, true, -1,
                                     SkinOf(hero, isPlayerTeam));
        row.ShowStat(BattleStatInfoComp::DAMAGE, hero.dealDamage, highest.damage, isPlayerTeam);
        row.ShowStat(BattleStatInfoComp::DEFENSE, hero.takeDamage, highest.taken, isPlayerTeam);
        row.ShowStat(BattleStatInfoComp::HEAL, hero.heal, highest.heal, isPlayerTeam);
        // Winners get a slightly better score than the numbers say.
        const float score = GameFormula::GetMatchHeroScore(heroes, others, hero).shown;
        row.ShowScore(isWon ? std::clamp(score + 5, 0.0f, 30.0f) : score * 0.8f, &hero == mvp);
    });
}

// --- Watching the replay

/// Returns true if the recording has to be downloaded. Only the last battle, or the last round of a match, is
/// in memory.
bool PopupBattleStatistics::MustDownloadReplay() const {
    const GameManager* battle = GameManager::instance.Get();
    return battle && (!battle->LastBattleLog || BattleMode::Of(param_.gameMode).hasRounds);
}

void PopupBattleStatistics::OnWatchClicked() {
    if (!param_.battleLog || !GameManager::instance) return;
    if (!MustDownloadReplay()) return PlayReplay(GameManager::instance->setup);
    const Ref<Object> visit = Visit();
    UIManager::Instance().ShowLoading(visit);
    ReplayManager::Instance()->DownloadReplay(
        std::to_string(param_.battleLog->battleId),
        [this, visit](bool isThere) {
            UIManager::Instance().HideLoading(visit);
            if (!visit) return;
            if (!isThere) return ShowFloatingText("UI_REPLAY_TOO_OLD");
            GameManager& game = *GameManager::instance;
            game.LastBattleLog = param_.battleLog;
            game.teamBattles->battleTeam = param_.battleTeam;
            PlayReplay({.gameMode = param_.gameMode});
        },
        visit);
}

void PopupBattleStatistics::PlayReplay(BattleSetup fought) {
    const BattleResult result = param_.battleLog->isPlayerWin ? BattleResult::WIN : BattleResult::LOSE;
    watched = param_;
    // Leaves the result dialog first, because it would lead back to the menu.
    if (const auto shown = ShownDialog<PopupResult>()) shown->Leave();
    PopupNewHero::RunAfterAllShown([fought = std::move(fought), result] {
        UIDialogManager::Instance().HideAllActiveDialogs();
        GameManager::instance->ReplayGame(fought, result);
    });
}

}  // namespace talvenor
