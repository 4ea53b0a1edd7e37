#include "social/bosses/PopupClanHunting.h"

#include "data/Me.h"
#include "data/PFLogEvent.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
#include "foundation/UtcTime.h"
#include "heroes/collection/RaceBackground.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/Claim.h"
#include "items/ItemDetail.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigEvent.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/events/EventModel.h"
#include "model/events/GameEventType.h"
#include "model/heroes/ERace.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/ClanMessages.h"
#include "model/rules/GameFormula.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "net/NetSignals.h"
#include "social/SocialSignals.h"
#include "social/bosses/PopupClanHuntingLog.h"
#include "social/clan/ClientClanManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(PopupClanHunting, Extends<GreatBossPage>(),
         MEMBERS(btnQuickBattle, btnStartHunting, btnEvent, txtHuntingPointQoD, pnlHuntingPointQoD, pnlMain,
                 pnlNotYet), Member<&Self::pnlRewardHighestDamage>().Rows<ItemDetailsComp>(),
         MEMBERS(topPlayer, txtPlayerName, txtHighestDamage, pnlQuickBattle, txtPreviousDamage,
                 txtPreviousReward, pnlEvent, txtConclue), Operation<&Self::OnClickedQuickBattle>(),
         Operation<&Self::OnClickedStartHuntingQoD>(), Operation<&Self::OnClickedBattleLog>(),
         Operation<&Self::OnClickedChangeBoss>(), Operation<&Self::OnShowHidePnlQickBattle>(),
         Operation<&Self::OnShowHidePnlEventInfo>());

using enum ClanBossType;
using Manager = ClientClanManager;

/// Keeps the boss that the player has left for a battle or a replay.
void PopupClanHunting::Shown() {
    GreatBossPage::Shown();
    using Page = PopupClanHunting;
    Messages::ListenWhileShown<&Page::SetActiveUIComponents>(MessageType::OnClanReceiveStartHuntingMessage,
                                                             MessageType::OnReceiveSyncDataMessage, this);
    isSetupSuccess_ = false;
    pnlQuickBattle->SetActive(false);
    pnlEvent->SetActive(false);
    if (Manager::myClan || useMockupData) return Setup();
    if (!Me().IsJoinedClan()) return CloseDialog();
    const auto show = [this, visit = Visit()](ClanGetInfoResponse* answer) {
        if (visit) answer ? Setup() : CloseDialog();
    };
    Manager::RequestGetClanInfo(Me().Data.KeyClan.info->id, show);
}

void PopupClanHunting::OnEscapePress() {
    curBossType_ = KING_OF_LIGHT;  // for the next time
    CloseDialog();
}

// --- Display

static DateTime EndOfHunt() {
    return Manager::myClan ? Manager::myClan->sharedInfo->timeSessionBossQoD : DateTime();
}

void PopupClanHunting::Setup() {
    isSetupSuccess_ = true;
    ShowBoss(static_cast<int>(curBossType_));
    // The clan's bosses don't live in the land of their race.
    ShowRaceBackground(Background, curBossType_ == QUEEN_OF_DARKNESS ? ERace::Undead : ERace::Human, Land);
    txtBossName->SetText(Translate("UI_" + std::string(ToString(curBossType_))));
    SetActiveUIComponents();
    GetMembersInfo();
    LoadDrops();
}

/// Returns the extra items that bosses drop during an event.
static List<Text> EventItems() {
    GiftPack items;
    Me().Data.KeyEvent->AddItemEventToGiftpack(items, 1, EventItemCanCollectable::CLAN_BOSS,
                                               Me().Statistic.Stage);
    return items.Items;
}

int PopupClanHunting::FightsToday() const {
    const auto& activity = Me().Data.KeyClan.activity;
    if (!activity) return 0;
    return curBossType_ == QUEEN_OF_DARKNESS ? activity->dailyBossQOD : activity->dailyBossKOL;
}
bool PopupClanHunting::IsLimited() const { return FightsToday() >= Me().GetClanBossCountLimit(); }

void PopupClanHunting::SetActiveUIComponents() {
    const ClientDataPlayer& me = Me();
    if (!isSetupSuccess_) return;
    const bool isQueen = curBossType_ == QUEEN_OF_DARKNESS;
    const bool isThere = !isQueen || UtcTime::Now() < EndOfHunt();
    const int limit = me.GetClanBossCountLimit(),
              previous = static_cast<int>(me.Statistic.GetClanBossHighestDamage(curBossType_));
    const bool canFight = isThere && !IsLimited();
    btnChallenge->Owner().SetActive(isThere);
    ButtonExtension::SetImageMaterial(*btnChallenge, canFight);
    btnStartHunting->Owner().SetActive(!isThere);
    pnlHuntingPointQoD->SetActive(!isThere);
    if (isThere)
        ShowCountdown(isQueen ? EndOfHunt() : UtcTime::Tomorrow(), [this] { SetActiveUIComponents(); });
    else
        pnlDecorDisappear->SetActive(false);
    const int points = Manager::myClan ? Manager::myClan->sharedInfo->pointHunting : 0;
    const int needed = GameFormula::PointClanHuntingRequired;
    txtHuntingPointQoD->SetText(std::to_string(points) + "/" + std::to_string(needed));
    txtHuntingPointQoD->SetColor(Theme::ColorOf(points < needed ? "missing" : "text"));
    ShowAttempts(canFight ? limit - FightsToday() : 0, limit);
    btnQuickBattle->Owner().SetActive(previous > 0 &&
                                      me.Statistic.VipLevel >= ClanActivity::kVipForQuickBattle && canFight);
    const auto* tier = GameConfigManager::configClanBossReward->GetConfigByDamage(previous);
    txtPreviousDamage->SetText(std::to_string(previous));
    txtPreviousReward->SetText(std::to_string(tier ? tier->itemChest : 0));
    btnEvent->Owner().SetActive(
        ConfigEvent::IsEventPlayerActive(GameEventType::Halloween, me.Statistic.Stage) &&
        !ConfigEvent::IsEventConcluded(GameEventType::Halloween));
    LoadHighestDamageDealer();
}

/// Fetches the members, because the server doesn't push the damage that others have dealt.
void PopupClanHunting::GetMembersInfo() {
    if (Manager::myClan)
        Manager::RequestFetchMembers(Manager::myClan->sharedInfo->id,
                                     {this, [this] { LoadHighestDamageDealer(); }});
}

/// Shows the member with the highest damage, but only if the player has fought today himself.
void PopupClanHunting::LoadHighestDamageDealer() {
    const auto& activity = Me().Data.KeyClan.activity;
    const int64_t own = activity ? activity->GetDailyHighestDamage(curBossType_) : 0;
    pnlMain->SetActive(own > 0);
    pnlNotYet->SetActive(own <= 0);
    const auto top =
        own > 0 && Manager::myClan ? Manager::myClan->GetMemberWithHighestDamage(curBossType_) : nullptr;
    if (!top) return;
    const PublicPlayer player = PublicPlayer::Of(*top);
    topPlayer->Render(player);
    txtPlayerName->SetText(EscapeMarkup(player.ShownName()));
    const int64_t damage = player.IsMe() ? own : top->GetHighestDamageByBossType(curBossType_);
    txtHighestDamage->SetText(Translate("UI_NAMED", Translate("UI_DAMAGE"), damage));
    std::vector<ItemDetailRef> rewards;
    if (const auto* tier = GameConfigManager::configClanBossReward->GetConfigByDamage(damage))
        rewards = {MakeItemDetail("GO", tier->goldMileStone / 2),
                   MakeItemDetail("GP", tier->clanCoinPerDay / 2)};
    Rows(pnlRewardHighestDamage, rewards.size(),
         [&](int i, ItemDetailsComp& tile) { tile.SetupItem(rewards[i]); });
}

void PopupClanHunting::LoadDrops() {
    List<Text> drops = EventItems();
    for (const char* currency : {"GE", "GO", "GP"}) drops.push_back(currency);
    const auto& table = curBossType_ == QUEEN_OF_DARKNESS ? GameConfigManager::configClanBossItemRateQOD
                                                          : GameConfigManager::configClanBossItemRateKOL;
    for (const Text& id : table->ListItemIdAbbr)
        if (!drops.Contains(id)) drops.push_back(id);
    ShowDrops(drops);
}

// --- Buttons

static void ShowOrHide(const Ref<SceneObject>& panel) { panel->SetActive(!panel->IsActive()); }
void PopupClanHunting::OnShowHidePnlQickBattle() { ShowOrHide(pnlQuickBattle); }
void PopupClanHunting::OnShowHidePnlEventInfo() {
    if (const auto* event = ConfigEvent::GetEvent(GameEventType::Halloween))
        txtConclue->Init(
            {}, event->dtConcludedAt, [this] { txtConclue->Say(""); }, "UI_END_IN");
    ShowOrHide(pnlEvent);
}

void PopupClanHunting::OnClickedChangeBoss() {
    if (!isSetupSuccess_) return;
    curBossType_ = curBossType_ == KING_OF_LIGHT ? QUEEN_OF_DARKNESS : KING_OF_LIGHT;
    Setup();
}

void PopupClanHunting::OnClickedChallengeBoss() {
    if (!isSetupSuccess_ || useMockupData) return;
    const bool isQueen = curBossType_ == QUEEN_OF_DARKNESS;
    if (IsLimited() || (isQueen && UtcTime::Now() > EndOfHunt()))
        return ShowFloatingText("UI_CLAN_BOSS_EXHAUSTED");
    PopupSetupTeam::Open({.gameMode = isQueen ? GameMode::CLAN_BOSS_QOD : GameMode::CLAN_BOSS_KOL});
    CloseDialog();
}

void PopupClanHunting::OnClickedQuickBattle() {
    if (!isSetupSuccess_) return;
    if (Me().Statistic.VipLevel < ClanActivity::kVipForQuickBattle)
        return UIManager::Instance().AddFloatingText(
            Translate("UI_VIP_REQUIRED", ClanActivity::kVipForQuickBattle));
    if (IsLimited()) return ShowFloatingText("UI_CLAN_BOSS_LIMITED");
    const int64_t damage = Me().Statistic.GetClanBossHighestDamage(curBossType_);
    const auto end = [this, damage](ClanBossFightBeginResponse& answer) {
        PFLogEvent::Write("clan_quick_battle", {{"damage", damage}, {"time", UtcTime::Now().ToText()}});
        if (pnlQuickBattle->IsActive()) OnShowHidePnlQickBattle();
        Claim::ShowReward({.rewards = answer.giftPack});
        SetActiveUIComponents();
        GetMembersInfo();
    };
    Manager::RequestBossFightBegin(curBossType_, true, {this, end});
}

void PopupClanHunting::OnClickedStartHuntingQoD() {
    if (!isSetupSuccess_ || !Manager::myClan) return;
    if (Manager::myClan->sharedInfo->pointHunting < GameFormula::PointClanHuntingRequired)
        return ShowFloatingText("UI_HUNTING_POINT_NOT_ENOUGH");
    if (!Manager::CanManageClanSetting()) return ShowFloatingText("UI_YOU_ARE_NOT_AUTHORIZED_TO_DO_THIS");
    // The server has already pushed the end of the hunt when this answer comes.
    Manager::RequestStartHuntingQoD(curBossType_, {this, [this] { SetActiveUIComponents(); }});
}

void PopupClanHunting::OnClickedBattleLog() {
    if (!isSetupSuccess_) return;
    const ClanBossType boss = curBossType_;
    const auto then = [boss](ClanGetBattleLogResponse& answer) {
        OpenDialog<PopupClanHuntingLog>({answer.battleLogs, boss});
    };
    Manager::RequestGetBattleLog(boss == KING_OF_LIGHT ? 0 : 1, {Visit(), then});
}

}  // namespace talvenor
