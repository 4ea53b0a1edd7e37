#include "modes/campaign/UIBattleTab.h"

#include <algorithm>
#include <array>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "battle/GameManager.h"
#include "battle/flow/FormationStore.h"
#include "config/ConfigCampaignChapter.h"
#include "config/ConfigHero.h"
#include "config/ConfigHeroLevelCap.h"
#include "config/ConfigLevelUpHeroRequire.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/MessageType.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/CampaignMessages.h"
#include "net/messages/HeroMessages.h"
#include "rules/GameUtils.h"
#include "ui/UIManager.h"

namespace talvenor {

/// A hero of the team. A tap raises its level.
struct TeamHeroRow : Component {
    Ref<Image> imgHero, imgArrow;
    Ref<Label> txtHero, txtHeroLevel;
    Ref<Button> btnLevelUp;
};

DESCRIBE(TeamHeroRow, Member<&Self::imgHero>(), Member<&Self::imgArrow>(), Member<&Self::txtHero>(),
         Member<&Self::txtHeroLevel>(), Member<&Self::btnLevelUp>());
DESCRIBE(UIBattleTab, Member<&Self::txtStage>(), Member<&Self::txtPrevStage>(), Member<&Self::txtCurrentStage>(),
         Member<&Self::txtNextStage>(), Member<&Self::prevStageGO>(), Member<&Self::nextStageGO>(),
         Member<&Self::pnlTeam>().Rows<TeamHeroRow>(), Member<&Self::btnStartBattle, &Self::OnPlayClick>(),
         Member<&Self::txtBattle>().In("btnStartBattle"), Operation<&Self::OnClickedSettings>(), Operation<&Self::OnBagClick>(),
         Operation<&Self::OnFastRewardsClick>());

namespace {

bool MayLevelUp(const ClientDataPlayer& me, const ItemInstance& hero) {
    if (me.IsHeroResonated(hero) || me.IsOpenedStrengthenBlessing()) return false;  // others lift them
    const auto* record = GameConfigManager::configHero->GetConfigRecordByCatalogId(hero.ItemId);
    const auto* cap = GameConfigManager::ConfigHeroLevelCap->GetConfigByHeroTierAndDivision(
        PFHero::GetTier(hero, record->GetHeroRarity()), PFHero::GetDivision(hero));
    const int level = PFHero::GetLevel(hero);
    const auto* price = GameConfigManager::ConfigLevelUpHeroRequire->GetConfigByLevel(level + 1);
    return price && cap && level < cap->levelCap &&
           std::ranges::all_of(std::array{"GO", "HX", "HE"}, [&](const char* currency) {
               return price->Of(currency) <= me.Currency.Of(currency);
           });
}

/// The number of a stage within its chapter; nothing when it is no stage, or no battle.
std::string NodeOf(int stage, bool mayBeTheEnd) {
    const auto* record = GameConfigManager::configCampaignChapter->GetConfigById(stage);
    return record && (mayBeTheEnd || !record->IsInterstitialStage()) ? record->GetTextStage() : "";
}

void Reload() { GameManager::instance->ResetGame(); }

void WatchBattlefield(bool watch) {
    if (const Ref<Camera> camera = Camera::Find("MainCamera")) camera->SetEnabled(watch);
}

}  // namespace

void UIBattleTab::OnCreated() {
    Messages::Listen<&UIBattleTab::Show>(MessageType::OnResetGame, this);
    Messages::Listen<&UIBattleTab::Show>(MessageType::OnClosePopupSetupTeam, this);
}

void UIBattleTab::OnEnabled() { WatchBattlefield(true); }

/// Other pages cover the battlefield, so nobody draws it then. A battle only covers the menu.
void UIBattleTab::OnDisabled() {
    if (!Owner().IsActive()) WatchBattlefield(false);
}

void UIBattleTab::Show() {
    SetTextStageNode(GameManager::GetCurrentStageId());
    if (const ClientDataPlayer* me = ClientDataPlayer::PlayerMe()) ShowTeam(*me);
}

void UIBattleTab::SetTextStageNode(int stage) {
    const ConfigCampaignChapter& campaign = *GameConfigManager::configCampaignChapter;
    const auto* record = campaign.GetConfigById(stage);
    const bool isFinished = !record && campaign.IsFinishedAllChapter(stage);
    if (!record && !isFinished) return;
    const bool isEnd = record && record->IsInterstitialStage();
    const int fought = stage - (isEnd || isFinished);  // at an end, the last stage there was
    txtStage->SetText(Translate("UI_STAGE") + " " + GameUtils::GetStageName(fought));
    txtCurrentStage->SetText(std::to_string(fought % 100));
    txtPrevStage->SetText(NodeOf(fought - 1, true));
    txtNextStage->SetText(NodeOf(fought + 1, false));
    prevStageGO->SetActive(!txtPrevStage->GetText().empty());
    nextStageGO->SetActive(!txtNextStage->GetText().empty());
    txtBattle->SetText(Translate(isEnd ? "UI_NEXT_CHAPTER" : "UI_BATTLE"));
    btnStartBattle->SetInteractable(!isFinished);
}

void UIBattleTab::ShowTeam(const ClientDataPlayer& me) {
    std::vector<ItemRef> team;
    for (const auto& [slot, hero] : *FormationStore::Instance().listPlayerCampaignMode)
        if (const ItemRef item = me.Inventory.FindFromInstanceId(hero.instanceId)) team.push_back(item);
    Rows(pnlTeam, team.size(), [&](int i, TeamHeroRow& row) {
        const ItemRef item = team[i];
        const bool mayLevelUp = MayLevelUp(me, *item);
        row.imgHero->SetPicture(SpriteResource::GetHeroSprite(item->ItemId));
        row.imgArrow->Owner().SetActive(mayLevelUp);
        row.txtHero->SetText(GameUtils::GetNameItemReward(ItemRewardType::HERO, item->ItemId));
        row.txtHeroLevel->SetText(Translate("UI_LEVEL") + " " + std::to_string(me.GetLevelHero(*item)));
        row.btnLevelUp->SetInteractable(mayLevelUp);
        row.btnLevelUp->onClick.Clear();
        row.btnLevelUp->onClick.Add([this, button = row.btnLevelUp, item] {
            button->SetInteractable(false);
            btnStartBattle->SetInteractable(false);
            const int level = PFHero::GetLevel(*item);
            ServerAPINetwork::Instance().SendRequest(
                HeroLevelUpRequest{
                    .heroInstanceId = item->ItemInstanceId, .currentLevel = level, .uptoLevel = level + 1},
                {.finally = [](HeroLevelUpResponse&, ClientDataPlayer&) { Reload(); }});
        });
    });
}

void UIBattleTab::OnClickedSettings() {
    SfxManager::Play2D("SFX_Menu_Btn_Tap");
    UIManager::Instance().ShowDialog(UIDialogName::PopupMainMenuSettings);
}

void UIBattleTab::OnBagClick() {
    SfxManager::Play2D("SFX_Menu_SubTab_Tap_1");
    UIManager::Instance().ShowDialog(UIDialogName::PopupBag);
}

void UIBattleTab::OnFastRewardsClick() {
    SfxManager::Play2D("SFX_Menu_BtnFastReward_Tap");
    UIManager::Instance().ShowDialog(UIDialogName::PopupFastRewards);
}

void UIBattleTab::OnPlayClick() {
    const auto* stage =
        GameConfigManager::configCampaignChapter->GetConfigById(GameManager::GetCurrentStageId());
    if (!stage || !stage->IsInterstitialStage()) return PopupSetupTeam::Open({});
    btnStartBattle->SetInteractable(false);  // a second request would be refused
    ServerAPINetwork::Instance().SendRequest(
        CampaignNextChapterRequest{},
        {.success = [](CampaignNextChapterResponse& answer,
                       ClientDataPlayer& me) { me.Statistic.Stage = answer.newStage; },
         .finally = [](CampaignNextChapterResponse&, ClientDataPlayer&) { Reload(); }});
}

}  // namespace talvenor
