#include "modes/campaign/PopupNodeInfo.h"

#include "assets/audio/SfxManager.h"
#include "battle/GameManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/SetupTeamTab.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/modes/BattleReward.h"
#include "modes/EnemyPlaces.h"
#include "social/friends/FriendsHere.h"
#include "social/friends/PFFriendManager.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

DESCRIBE(PopupNodeInfo, Extends<UIDialog>(), MEMBERS(txtStage),
         Member<&Self::pnlTeams>().Rows<SetupTeamTab>(), MEMBERS(enemyContent, rewardContent, friends),
         Member<&Self::btnBattle, &Self::OnClickedBattle>());

void PopupNodeInfo::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    conf_ = useMockupData ? GameConfigManager::configCampaignChapter->Records().front() : param_.conf;
    if (!conf_) return CloseDialog();  // the server is newer, and this game doesn't know the stage
    txtStage->SetText(Translate("UI_STAGE_NUMBER", GameUtils::GetStageName(conf_->id)));
    pnlTeams->SetActive(conf_->IsSpecialStage());
    btnBattle->Owner().SetActive(useMockupData || conf_->id == GameManager::GetCurrentStageId());
    ShowTeam(0);
    ShowReward();
    friends->Show(PFFriendManager::FindSameCampaignNodeFriends(conf_->id));
}

void PopupNodeInfo::ShowTeam(int team) {
    team_ = team;
    const auto& teams = conf_->listEnemyIdGroupStage;
    const bool isOneOfSeveral = conf_->IsSpecialStage() && team < static_cast<int>(teams.size());
    if (isOneOfSeveral)
        Rows(pnlTeams, teams.size(), [&](int i, SetupTeamTab& tab) {
            tab.Show(i, i == team, false, [self = Ref(this), i] { self->ShowTeam(i); });
        });
    const HeroTeam& enemies = isOneOfSeveral ? teams[team] : conf_->listEnemyInfo;
    enemyContent->Show([&](int slot) { return enemies.Get(slot); });
}

void PopupNodeInfo::ShowReward() {
    GiftPack reward;
    reward.IncGold(conf_->goldReward);
    reward.IncHeroExp(conf_->heroExpReward);
    reward.IncAccountExp(conf_->playerExpReward);
    reward.IncHeroEssence(conf_->heroEssence);
    AddScrolls(reward, *conf_);
    if (const auto* hero = GameConfigManager::configHero->GetConfigRecordById(conf_->heroReward))
        reward.AddItem(hero->catalogId, 1);
    rewardContent->SetGiftPack(reward);
}

void PopupNodeInfo::OnClickedBattle() {
    CloseDialog();
    PopupSetupTeam::Open({.team = team_});
}

}  // namespace talvenor
