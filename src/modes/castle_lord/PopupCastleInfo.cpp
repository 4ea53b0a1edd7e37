/*
 * Fills the dialog for a castle the player may attack, and hands an attack over to the team setup.
 * Shown asks the castle manager for the lord, and the answer leads to ShowCastle, which keeps the
 * lord and draws everything else from chapter_ and currentLord_. ShowStatus decides whether the
 * attack button is visible, and OnClickedAttack reads that visibility back as its permission.
 * Without a lord, the shown player is put together from the castle's defending teams.
 */
#include "modes/castle_lord/PopupCastleInfo.h"

#include "data/ClientCastleLordManager.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/Tickets.h"
#include "model/config/ConfigCastleLord.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"
#include "modes/DoorGuard.h"
#include "modes/castle_lord/UICastleLordPerkComp.h"
#include "modes/castle_lord/UICastleLordResourceComp.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/popups/PopupInfo.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

DESCRIBE(PopupCastleInfo, Extends<UIDialog>(), MEMBERS(txtCastleName, pnlLord, txtFamePoint),
         Member<&Self::pnlResources>().Rows<UICastleLordResourceComp>(),
         Member<&Self::pnlPerks>().Rows<UICastleLordPerkComp>(), MEMBERS(txtStatus, txtCooldown),
         Operation<&Self::OnClickedInfo>().Button().Caption("UI_INFO"),
         Member<&Self::btnAction, &Self::OnClickedAttack>().Caption("UI_WAR_ATTACK"));

void PopupCastleInfo::Shown() {
    if (useMockupData) Castles().CreateMockupSeason();
    chapter_ = useMockupData ? 2 : param_;
    // Visit() is taken before the request and tested in the answer, so a late answer draws nothing
    // once that visit is over.
    Castles().GetCastleLordByCastleId(chapter_, [this, visit = Visit()](const auto& lord) {
        if (visit) ShowCastle(lord);
    });
}

void PopupCastleInfo::ShowCastle(const std::shared_ptr<ClientDataPlayer>& lord) {
    currentLord_ = lord;
    const auto* record = GameConfigManager::ConfigCastleLord->GetConfigById(chapter_);
    // An id without a config record ends here. ShowLord and ShowStatus use the record without
    // testing it again, so this check must stay ahead of them.
    if (!record) return CloseDialog();
    txtCastleName->SetText(Translate(record->GetKeyName()));
    UICastleLordResourceComp::ShowAll(*record, pnlResources);
    UICastleLordPerkComp::ShowPerksOf(chapter_, pnlPerks, false);
    ShowLord();
    ShowStatus();
}

// --- Who holds it

namespace {

/// Returns the teams of the castle's lord, or of the computer if there is none.
const HeroTeams& DefendersOf(int castleId) {
    // A castle that has data but no defence teams also falls back to the configured formation,
    // even if a player holds it.
    const auto castle = Castles().GetCastleData(castleId);
    return castle && !castle->defenseTeam.empty()
               ? castle->defenseTeam
               : GameConfigManager::ConfigCastleLord->GetConfigById(castleId)->dictFormation;
}

// Describes the computer as a player: name, avatar and level come from its strongest hero, and the
// power is what StrongestOf reports for all teams together. With no heroes the name is empty and
// the numbers are zero.
PublicPlayer ComputerLordOf(int castleId) {
    HeroTeam all = kEmpty;
    // Slots repeat from team to team, so each hero gets the next free number instead of its own
    // slot. Two teams with slots 0 to 2 fill 0 to 5; keeping the slots would let the second team
    // overwrite the first.
    for (const auto& [number, team] : DefendersOf(castleId))
        for (const auto& [slot, hero] : team) all[all.Count()] = hero;
    int power = 0;
    const BattleHeroInfo* strongest = DoorGuard::StrongestOf(all, power);
    const auto* hero =
        strongest ? GameConfigManager::configHero->GetConfigRecordById(strongest->id) : nullptr;
    return {.id = "bt",
            .name = hero ? GameUtils::GetNameHero(*hero) : "",
            .avatar = hero ? hero->id : 0,
            .level = strongest ? strongest->level : 0,
            .power = power};
}

}  // namespace

void PopupCastleInfo::ShowLord() {
    // Built even when a player holds the castle, because its power is that of the castle's
    // defenders. That number replaces the one in the lord's own profile below.
    PublicPlayer lord = ComputerLordOf(chapter_);
    txtFamePoint->Owner().SetActive(currentLord_ != nullptr);
    if (currentLord_) {
        const int power = *lord.power;
        lord = PublicPlayer::Of(*currentLord_);
        lord.power = power;
        txtFamePoint->SetText(GameUtils::MinimizeValue(currentLord_->Statistic.CurrentFamePoint));
    }
    pnlLord->Show(lord);
    // Without a lord's data there is no profile that a tap could open.
    if (!currentLord_) pnlLord->Avatar->clickToShowProfile = false;
}

// --- Whether it can be attacked

void PopupCastleInfo::ShowStatus() {
    const ClientDataPlayer& me = Me();
    const auto castle = Castles().GetCastleData(chapter_);
    // ShowStatus runs again after a countdown and on an attack click, so it first hides all three
    // parts. At most one of them is turned on afterwards.
    for (SceneObject* part : {&btnAction->Owner(), &txtStatus->Owner(), &txtCooldown->Owner()})
        part->SetActive(false);
    if (!Castles().IsEventRunning() || !castle) return;

    const auto tell = [this](const char* term) {
        txtStatus->Owner().SetActive(true);
        txtStatus->SetText(Translate(term));
    };
    // Starts the countdown and returns true if the end is still ahead; an end equal to now counts
    // as over. When the countdown runs out, ShowStatus judges the castle afresh.
    const auto isUntil = [this, now = UtcTime::Now()](DateTime end, const char* term) {
        if (end <= now) return false;
        txtCooldown->Owner().SetActive(true);
        txtCooldown->Init(
            now, end, [this] { ShowStatus(); }, term);
        return true;
    };
    if (me.Statistic.Stage < GameConfigManager::ConfigCastleLord->GetConfigById(chapter_)->unlockStage)
        return tell("UI_LOCK");
    if (castle->isBusy) return tell("UI_CURRENTLY_UNDER_ATTACK");
    const auto& info = me.Data.KeyCastleLord.castleLordInfo;
    // The first limit still running wins, and the later ones aren't looked at. If the player can't
    // attack for 10 minutes and the castle is protected for 30, the 10 minutes are shown first,
    // then the 20 that remain of the protection.
    if ((info && isUntil(info->restrictedAttackTime, "UI_CANT_ATTACK")) ||
        isUntil(castle->protectedFromPlayer.Get(me.PlayerId), "UI_ATTACK_AGAIN") ||
        isUntil(castle->protectionExpiringTime, "UI_PROTECTED_FOR"))
        return;
    btnAction->Owner().SetActive(true);
}

void PopupCastleInfo::OnClickedAttack() {
    ShowStatus();  // the status may have changed meanwhile
    if (!btnAction->Owner().IsActive()) return;
    const auto& info = Me().Data.KeyCastleLord.castleLordInfo;
    // Either a free ticket or an owned one is enough. Missing castle info counts as no free
    // ticket.
    if ((!info || info->freeTicket < 1) && !HasTicket("CASTLE_TICKET"))
        return ShowFloatingText("UI_NOT_ENOUGH_SIEGE_TICKET");

    const PublicPlayer& lord = pnlLord->Shown();
    // The opponent is the player ShowLord put in the panel. For the computer the level is sent as
    // 0 and the tree as null, since the level in the panel is only that of its strongest hero.
    PopupSetupTeam::Open(
        {.gameMode = GameMode::CASTLE_LORD,
         .opponentId = lord.id,
         .opponentName = lord.name,
         .opponentLevel = currentLord_ ? lord.level : 0,
         .opponentAvatar = lord.avatar,
         .opponentFrame = lord.frame,
         .opponentTree = currentLord_ ? currentLord_->Data.KeyElderTree.elderTreeInfo : nullptr,
         .opponentServer = lord.server,
         .castleId = chapter_,
         .opponentCastleDefenseList = DefendersOf(chapter_)});
    UIManager::Instance().HideDialog(UIDialogName::PopupWorldMap);
    CloseDialog();
}

void PopupCastleInfo::OnClickedInfo() {
    OpenDialog<PopupInfo>({Translate("UI_RESOURCE"), Translate("UI_RESOURCE_INFO")});
}

}  // namespace talvenor
