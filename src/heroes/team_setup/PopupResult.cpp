#include "heroes/team_setup/PopupResult.h"

#include <fmt/core.h>

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/flow/FinishedBattle.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/IntoVictory.h"
#include "battle/presentation/UITournamentRecordComp.h"
#include "battle/replay/Recording.h"
#include "battle/replay/ReplayManager.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Animator.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Slider.h"
#include "engine/values/OrEmpty.h"
#include "events/wheel/PopupLuckyWheelAds.h"
#include "heroes/collection/DialogLoadModelComponent.h"
#include "items/ItemGrid.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/rules/GameFormula.h"
#include "modes/quests/UICompletedQuest.h"
#include "platform/RewardedAds.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

/// One of the two players, with the player's points after the battle, and the league in a tournament.
struct ResultPlayerRow : Component {
    Ref<AvatarSlotComp> avatar;
    Ref<Label> txtName, txtPoint, txtLeague;
};

DESCRIBE(ResultPlayerRow, MEMBERS(avatar, txtName, txtPoint, txtLeague));
DESCRIBE(ResultConditionRow, MEMBERS(imgDone, txtCondition));
DESCRIBE(PopupResult, Extends<UIDialog>(), MEMBERS(txtResult), Member<&Self::Light>().Outside(),
         Member<&Self::Card>().Outside(), Member<&Self::Band>().Outside(),
         MEMBERS(Glory, Victory_Icon, Defeat_Icon, pnlMVP, modelMVP, txtStage, txt_result_info,
                 txt_tap_continue, itemGrid, questItems, btnProgress),
         Member<&Self::btnTryAgain, &Self::OnClickedTryAgain>().Caption("UI_TRY_AGAIN"),
         Member<&Self::btn_stat, &Self::OnClickStatistic>().Caption("UI_BATTLE_STATISTICS"),
         Member<&Self::btnReplay, &Self::OnClickedReplay>().Caption("UI_WATCH_REPLAY"),
         Member<&Self::arenaInfo>().Rows<ResultPlayerRow>(),
         Member<&Self::pnlRecords>().Rows<UITournamentRecordComp>(),
         MEMBERS(txt_gladiCoin_gain, txtFamePoint, txtConquestPoint, txtPrestigePoint, txtLostSigilDesc,
                 txtNewLord, pnlClanBoss), Member<&Self::sldBossDamage>().In("pnlClanBoss"),
         Member<&Self::txtBossDamage>().In("pnlClanBoss"),
         Member<&Self::txtBossChestReward>().In("pnlClanBoss"),
         Member<&Self::tsQuestContent>().Rows<ResultConditionRow>(),
         MEMBERS(tsRefundContent, tsHelpSuccessContent),
         Member<&Self::btnFindNewOpp, &Self::OnClickedFindNewOpp>().Caption("UI_NEXT_OPPONENT"),
         Member<&Self::btnAds, &Self::OnClickedAds>().Caption("UI_LUCKY_WHEEL"), MEMBERS(advices),
         Operation<&Self::OnUpgradeClicked>().Button().In("advices").Caption("UI_LEVEL_UP"),
         Operation<&Self::OnEnhanceGearClicked>().Button().In("advices").Caption("UI_GEAR"),
         Operation<&Self::OnAdjustFormationClicked>().Button().In("advices").Caption("UI_SAVED_TEAMS"),
         Operation<&Self::OnSummonClicked>().Button().In("advices").Caption("UI_SUMMON_"),
         Operation<&Self::OnClickBackGround>());

namespace {

PopupResult::Param Mockup() {
    auto gifts = std::make_shared<GiftPack>();
    gifts->IncGem(100);
    gifts->IncGold(100);
    for (const char* item : {"0", "1", "2", "3"}) gifts->AddItem(item, 1);
    const auto log = std::make_shared<PFBattleLogInfo>();
    for (auto* side : {&log->playerStatistics, &log->opponentStatistics})
        side->push_back(
            std::make_shared<BattleStatisticsHeroData>(BattleStatisticsHeroData{.heroId = kFirstHero}));
    return {.result = BattleResult::LOSE, .giftPack = gifts, .logs = {log}, .oldStage = 101};
}

const ConfigCampaignChapterRecord* StageOf(int id) {
    return GameConfigManager::configCampaignChapter->GetConfigById(id);
}
bool IsSpecial(int stage) { return StageOf(stage) && StageOf(stage)->IsSpecialStage(); }

/// Returns a text such as "988 (-12)", with the change in red or green.
std::string WithChange(int points, int change) {
    if (change == 0) return std::to_string(points);
    return fmt::format("{} (<color={}>{:+}</color>)", points, change < 0 ? "#FF696A" : "#6BFF73", change);
}

}  // namespace

bool PopupResult::IsGroupStageGoingOn() const {
    return param_.gameMode == GameMode::CAMPAIGN && IsSpecial(param_.oldStage) &&
           IsSpecial(param_.currentStage);
}

const BattleSetup& PopupResult::Setup() const {
    static const BattleSetup none;
    return param_.battle ? param_.battle->setup : GameManager::instance ? GameManager::instance->setup : none;
}

std::shared_ptr<PFBattleLogInfo> PopupResult::Log() const {
    if (param_.battle) return param_.battle->log;
    return GameManager::instance ? GameManager::instance->LastBattleLog : nullptr;
}

void PopupResult::Shown() {
    if (useMockupData) param_ = Mockup();
    isLeaving_ = flagShowsNewLord = false;
    SfxManager::Play2D(IsWon() ? "SFX_Battle_Victory" : "SFX_Battle_Defeat");
    txtResult->SetText(Translate(IsWon() ? "UI_VICTORY" : "UI_DEFEAT"));
    txtResult->SetColor(IsWon() ? Color{0.96f, 0.78f, 0.35f} : Color{0.62f, 0.67f, 0.82f});
    Light->SetActive(IsWon());
    // Without its light, a prize becomes a defeat.
    for (const Ref<Image>& part : {Card, Band}) part->tint = IsWon() ? Color{} : Color{0.5f, 0.52f, 0.66f};
    txtStage->SetText(Translate("UI_STAGE_NUMBER", GameUtils::GetStageName(param_.oldStage)));

    for (const Ref<SceneObject>& part : {pnlMVP, arenaInfo, pnlRecords, pnlClanBoss, tsQuestContent})
        part->SetActive(false);
    for (const Ref<Label>& text :
         {txtStage, txt_result_info, txt_gladiCoin_gain, txtFamePoint, txtConquestPoint, txtPrestigePoint,
          txtLostSigilDesc, txtNewLord, tsRefundContent, tsHelpSuccessContent})
        text->Owner().SetActive(false);
    for (const Ref<Button>& button : {btnFindNewOpp, btnProgress, btnTryAgain})
        button->Owner().SetActive(false);
    Glory->SetActive(IsWon());
    Victory_Icon->SetActive(IsWon());
    Defeat_Icon->SetActive(!IsWon());
    Victory_Icon->Get<Box>()->SetAnchoredPosition({0, 0});
    Victory_Icon->GetOrAdd<GroupAlpha>().alpha = 1;
    Tween::PunchScale(Victory_Icon, Vector3(0.2f), 0.6f, 2).Unscaled();
    questItems->Owner().SetActive(IsWon());
    advices->SetActive(!IsWon());
    itemGrid->Owner().SetActive(IsWon());
    itemGrid->SetGiftPack(IsWon() ? OrEmpty(param_.giftPack) : GiftPack());
    btn_stat->Owner().SetActive(true);
    const Ref<ReplayManager> recorder = ReplayManager::Instance();
    btnReplay->Owner().SetActive(recorder && recorder->snapshots()->Size() > 0);

    if (const auto show = BattleMode::Of(param_.gameMode).showResult) show(*this);
    const KeyActivity& lines = Me().Data.KeyActivity;
    questItems->LoadData(lines.daily, lines.weekly, lines.progress, param_.gameMode);
    ShowBestHero();
    if (advices->IsActive() && param_.battle && !txt_result_info->Owner().IsActive()) ShowHowClose();
    CheckAds();
    if (itemGrid->Owner().IsActive()) itemGrid->PlayEffectItemsAppear();
}

/// Offers a wheel to spin after some victories, if the device has a video to show.
void PopupResult::CheckAds() {
    RewardedAds& ads = *RewardedAds::Instance();
    const bool mayOffer = IsWon() && ads.IsAvailable() && !ReplayManager::IsPlayBack() &&
                          (param_.gameMode != GameMode::DUNGEON || param_.isHardBattleDungeon) &&
                          PopupLuckyWheelAds::AttemptsToday(param_.gameMode).left > 0;
    btnAds->Owner().SetActive(mayOffer && ads.IsReady());
    if (mayOffer && !ads.IsReady()) ads.Load();
}

void PopupResult::Write(const Ref<Label>& label, std::string_view text) {
    label->SetText(text);
    label->Owner().SetActive(true);
}

void PopupResult::HideRewards() {
    itemGrid->Owner().SetActive(false);
    advices->SetActive(false);
}

void PopupResult::ShowQuests() { questItems->Owner().SetActive(true); }

void PopupResult::ShowPoints(std::string (*leagueOf)(int points)) {
    const PFBattleLogInfo other = OrEmpty(Log());
    const PointResult& points = param_.pointResult;
    arenaInfo->SetActive(true);
    Rows(arenaInfo, 2, [&](int i, ResultPlayerRow& row) {
        PublicPlayer player = i == 0 ? PublicPlayer::Of(Me()) : PublicPlayer::Of(other);
        if (i == 1) player.server = Setup().opponentServer;
        row.avatar->Render(player);
        row.txtName->SetText(EscapeMarkup(player.ShownName()));
        row.txtPoint->SetText(points.playerNewPoint == 0 ? ""  // a replay, or unknown after a lost connection
                              : i == 0 ? WithChange(points.playerNewPoint, points.playerPointChanged)
                                       : WithChange(points.opponentNewPoint, points.opponentPointChanged));
        const bool hasLeague = leagueOf && points.playerNewPoint != 0;
        row.txtLeague->Owner().SetActive(hasLeague);
        if (hasLeague)
            row.txtLeague->SetText(leagueOf(i == 0 ? points.playerNewPoint : points.opponentNewPoint));
    });
}

void PopupResult::ShowRecords() {
    pnlRecords->SetActive(!param_.logs.empty());
    Rows(pnlRecords, param_.logs.size(), [&](int i, UITournamentRecordComp& row) {
        row.LoadData(i, param_.logs[i], Me().Profile.DisplayName());
        row.OnClick = [this, i] { OnClickStatisticTeamBattle(i); };
    });
}

/// Shows how close the battle was, so that the player knows whether another try is worth it.
void PopupResult::ShowHowClose() {
    float left = 0, enemies = 0;
    bool wasBeaten = true;
    for (const FinishedBattle::Unit& unit : param_.battle->units)
        if (unit.isPlayer)
            wasBeaten &= unit.hpPercent <= 0;
        else
            left += unit.hpPercent, ++enemies;
    if (left == 0) return;
    const int percent = std::max(1, static_cast<int>(100 * left / enemies));
    Write(
        txt_result_info,
        fmt::format(fmt::runtime(Translate(wasBeaten ? "UI_ENEMIES_HAD_LEFT" : "UI_TIME_WAS_UP")), percent));
}

BattleStatisticsHeroData PopupResult::BestHero() const {
    auto logs = param_.logs;
    if (const auto log = Log(); log && logs.empty()) logs.push_back(log);
    GameFormula::HeroScore best;
    for (const auto& log : logs) {
        const auto score = GameFormula::GetMVPHeroData(log->playerStatistics, log->opponentStatistics);
        if (score.hero && (!best.hero || score.score > best.score)) best = score;
    }
    return OrEmpty(best.hero);
}

/// After a victory, lets the player's best hero jump in as soon as its sign has been seen. After a defeat, he
/// kneels before its sign from the beginning.
void PopupResult::ShowBestHero() {
    const BattleStatisticsHeroData best = BestHero();
    const bool isSeen = GameConfigManager::configHero->GetConfigRecordById(best.heroId) &&
                        !(IsWon() && IsGroupStageGoingOn());
    modelMVP->Owner().SetActive(isSeen);
    if (!isSeen) return;
    modelMVP->speaks = false;
    modelMVP->LoadModel(best.heroId, best.skinId);
    const Ref<SceneObject> hero = modelMVP->Model();
    Animator* animator = hero->Get<Animator>();
    if (animator) animator->isUnscaled = true;  // the battle stands still
    if (!IsWon()) {
        constexpr float kSinks = 0.6f, kRaised = 44;  // or else long weapons would cover the text below
        hero->transform.SetLocalPosition(hero->transform.LocalPosition() + Vector3(0, kRaised, 0));
        if (animator) animator->CrossFade("Beaten", kSinks);
        return;
    }
    if (auto* stars = hero->Get<IntoVictory>()) stars->SetEnabled(false);  // they would cover the title
    hero->SetActive(false);
    Run([this, hero, visit = Visit()]() -> Routine {
        constexpr float kSign = 2;
        // The time in which a reward covers the sign doesn't count.
        for (float seen = 0; visit && seen < kSign; seen += IsTopDialog() ? Clock::UnscaledFrameTime() : 0)
            co_await NextFrame();
        if (!visit) co_return;
        constexpr float kFades = 0.75f, kAside = 400, kJumps = 0.25f, kHeight = 900;
        // It leaves slowly at first, and has nearly faded when it reaches the edge of the card.
        Tween::MoveLocallyTo(Victory_Icon, Axis::X, -kAside, kFades).Eased(Ease::InQuad).Unscaled();
        Tween::FadeTo(Ref(&Victory_Icon->GetOrAdd<GroupAlpha>()), 0, kFades).Unscaled();
        const Vector3 place = hero->transform.LocalPosition();
        hero->SetActive(true);
        hero->transform.SetLocalPosition(place + Vector3(0, kHeight, 0));
        Tween::MoveLocallyTo(hero, place, kJumps).Eased(Ease::InQuad).Unscaled().OnComplete([hero] {
            hero->Get<CharacterAnimatorController>()->OnVictory();
        });
        const Ref<GroupAlpha> honour = &pnlMVP->GetOrAdd<GroupAlpha>();
        pnlMVP->SetActive(true);
        honour->alpha = 0;
        Tween::FadeTo(honour, 1, kFades).Unscaled();
    });
}

}  // namespace talvenor
