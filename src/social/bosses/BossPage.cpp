#include "social/bosses/BossPage.h"

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/collection/DialogLoadModelComponent.h"
#include "heroes/collection/HeroTierInfoComp.h"
#include "heroes/collection/RaceBackground.h"
#include "heroes/collection/SwipeHero.h"
#include "heroes/collection/UIHeroSkillComp.h"
#include "items/ItemDetail.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(BossPage, Extends<UIDialog>(),
         MEMBERS(Background, Land, txtBossName, txtAttemptRemaining, expiredTime,
                 pnlDecorDisappear, bossTierInfoComp, skillUltimate, skill1, skill2, modelHolder, swipeHero),
         Member<&Self::pnlReward>().Rows<ItemDetailsComp>(),
         Member<&Self::btnChallenge, &Self::OnClickedChallengeBoss>().Caption("UI_CHALLENGE"));

void BossPage::Init() {
    modelHolder->OnModelLoaded.Add(Ref(this),
                                   [this](const Ref<SceneObject>& model, const ConfigHeroRecord& hero) {
                                       swipeHero->SetCurrentTarget(model, hero);
                                   });
}

std::string BossPage::NameOf(int bossId) {
    const auto* hero = GameConfigManager::configHero->GetConfigRecordById(bossId);
    return hero ? GameUtils::GetNameHero(*hero) : "";
}

void BossPage::ShowBoss(int bossId) {
    const auto* boss = GameConfigManager::configBoss->GetConfigRecordById(bossId);
    if (!boss) return LogError("There is no boss {}", bossId);
    ShowRaceBackground(Background, boss->Race_(), Land);
    txtBossName->SetText(NameOf(bossId));
    bossTierInfoComp->LoadTier(*boss);
    const std::vector<std::string> skills = boss->abilities();
    int place = 0;
    for (const Ref<UIHeroSkillComp>& skill : {skillUltimate, skill1, skill2}) {
        const auto i = static_cast<size_t>(place++);
        skill->LoadUIBossSkill(i < skills.size() ? skills[i] : "", bossId, 0);
    }
    modelHolder->LoadBoss(bossId);
}

void BossPage::ShowDrops(const List<Text>& ids) {
    std::vector<ItemDetailRef> drops;
    for (const Text& id : ids) {
        if (const ItemDetailRef drop = MakeItemDetail(id, 0))
            drops.push_back(drop);
        else
            LogError("Cannot MakeItemDetail itemId = {}", id);
    }
    Rows(pnlReward, drops.size(), [&](int i, ItemDetailsComp& tile) { tile.SetupItem(drops[i]); });
}

void BossPage::ShowAttempts(int left, int all) {
    txtAttemptRemaining->Owner().SetActive(left > 0);
    txtAttemptRemaining->SetText(Translate("UI_ATTEMPT_REMAINING", left, all));
}

void BossPage::ShowCountdown(DateTime end, std::function<void()> over) {
    pnlDecorDisappear->SetActive(true);
    if (!over) over = [this] { pnlDecorDisappear->SetActive(false); };
    expiredTime->InitRenewal(end, std::move(over), "UI_EXPIRE_IN");
}

}  // namespace talvenor
