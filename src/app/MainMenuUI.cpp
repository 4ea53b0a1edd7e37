#include "app/MainMenuUI.h"

#include <algorithm>
#include <array>

#include "app/CampaignBattle.h"
#include "assets/SpriteResource.h"
#include "battle/BattleScene.h"
#include "config/ConfigCampaignChapter.h"
#include "config/ConfigHero.h"
#include "config/ConfigHeroLevelCap.h"
#include "config/ConfigLevelUpHeroRequire.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/MessageType.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/CampaignMessages.h"
#include "net/messages/HeroMessages.h"
#include "rules/GameUtils.h"
#include "ui/tutorial/TutorialManager.h"

namespace talvenor {

/// A hero of the team. A tap raises its level.
struct TeamHeroRow : Component {
    Ref<Image> imgHero;
    Ref<Label> txtHero, txtHeroLevel;
    Ref<Button> btnLevelUp;
};

DESCRIBE(TeamHeroRow, Member<&Self::imgHero>(), Member<&Self::txtHero>(), Member<&Self::txtHeroLevel>(), Member<&Self::btnLevelUp>());
DESCRIBE(MainMenuUI, Member<&Self::txtName>(), Member<&Self::txtLevel>(), Member<&Self::txtGold>(),
         Member<&Self::txtHeroExp>(), Member<&Self::txtGem>(), Member<&Self::txtStage>(),
         Member<&Self::pnlTeam>().Rows<TeamHeroRow>(), Member<&Self::btnBattle, &Self::OnPlayClick>(),
         Member<&Self::txtBattle>().In("btnBattle"));

namespace {

bool MayLevelUp(const ClientDataPlayer& me, const ItemInstance& hero) {
    const auto* record = GameConfigManager::configHero->GetConfigRecordByCatalogId(hero.ItemId);
    const auto* cap = GameConfigManager::ConfigHeroLevelCap->GetConfigByHeroTierAndDivision(
        PFHero::GetTier(hero, record->GetHeroRarity()), PFHero::GetDivision(hero));
    const int level = PFHero::GetLevel(hero);
    const auto* price = GameConfigManager::ConfigLevelUpHeroRequire->GetConfigByLevel(level);
    return price && cap && level < cap->levelCap &&
           std::ranges::all_of(std::array{"GO", "HX", "HE"}, [&](const char* currency) {
               return price->Of(currency) <= me.Currency.Of(currency);
           });
}

void Reload() { Scenes::Load("scene_menu"); }

}  // namespace

void MainMenuUI::OnCreated() {
    battle_ = Scenes::Find<CampaignBattle>();
    Messages::Listen<&MainMenuUI::OnPreparePhase>(MessageType::OnPreparePhase, this);
}

void MainMenuUI::OnFirstFrame() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;

    txtName->SetText(me->Profile.DisplayName());
    txtLevel->SetText(Translate("UI_LEVEL") + " " + std::to_string(me->Statistic.Level));
    txtGold->SetText(GameUtils::MinimizeValue(me->Currency.Gold));
    txtHeroExp->SetText(GameUtils::MinimizeValue(me->Currency.HeroExp));
    txtGem->SetText(GameUtils::MinimizeValue(me->Currency.Gem));
    const int stage = me->Statistic.Stage;
    const bool isEnd = battle_->IsEndOfChapter();
    const bool isFinished = GameConfigManager::configCampaignChapter->IsFinishedAllChapter(stage);
    const int fought = stage - (isEnd || isFinished);  // at an end, the last stage there was
    txtStage->SetText(Translate("UI_STAGE") + " " + GameUtils::GetStageName(fought));
    txtBattle->SetText(Translate(isEnd ? "UI_NEXT_CHAPTER" : "UI_BATTLE"));
    btnBattle->SetInteractable(!isFinished);
    ShowTeam(*me);
}

void MainMenuUI::ShowTeam(const ClientDataPlayer& me) {
    Rows(pnlTeam, battle_->team.size(), [&](int i, TeamHeroRow& row) {
        const BattleHeroInfo& hero = *battle_->team.At(i).second;
        const ItemRef item = me.Inventory.FindFromInstanceId(hero.instanceId);
        row.imgHero->SetPicture(SpriteResource::GetHeroSprite(item->ItemId));
        row.txtHero->SetText(GameUtils::GetNameItemReward(ItemRewardType::HERO, item->ItemId));
        row.txtHeroLevel->SetText(Translate("UI_LEVEL") + " " + std::to_string(hero.level));
        row.btnLevelUp->SetInteractable(MayLevelUp(me, *item));
        row.btnLevelUp->onClick.Add([this, button = row.btnLevelUp, item] {
            button->SetInteractable(false);
            btnBattle->SetInteractable(false);
            const int level = PFHero::GetLevel(*item);
            ServerAPINetwork::Instance().SendRequest(
                HeroLevelUpRequest{
                    .heroInstanceId = item->ItemInstanceId, .currentLevel = level, .uptoLevel = level + 1},
                {.finally = [](HeroLevelUpResponse&, ClientDataPlayer&) { Reload(); }});
        });
    });
}

void MainMenuUI::OnPreparePhase() { Owner().SetActive(false); }

void MainMenuUI::OnPlayClick() {
    btnBattle->SetInteractable(false);
    if (!battle_->IsEndOfChapter()) return battle_->Begin();
    ServerAPINetwork::Instance().SendRequest(
        CampaignNextChapterRequest{},
        {.success = [](CampaignNextChapterResponse& answer,
                       ClientDataPlayer& me) { me.Statistic.Stage = answer.newStage; },
         .finally = [](CampaignNextChapterResponse&, ClientDataPlayer&) { Reload(); }});
}

SCENE(scene_menu) {
    if (!GameConfigManager::IsAllLoaded()) GameConfigManager::LoadAll();
    BuildBattlefield();
    SceneObject::Create("CampaignBattle")->Add<CampaignBattle>();
    SceneObject::Copy(Resources::Load<SceneObject>("Dialogs/MainMenuUI"));
    if (Screen::IsWatched()) TutorialManager::Open();  // nobody else would answer it
}

}  // namespace talvenor
