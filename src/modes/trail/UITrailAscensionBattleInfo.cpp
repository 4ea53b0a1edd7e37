#include "modes/trail/UITrailAscensionBattleInfo.h"

#include <vector>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/GameConfigManager.h"
#include "modes/EnemyPlaces.h"
#include "modes/trail/AscensionChest.h"
#include "modes/trail/AscensionConditions.h"
#include "modes/trail/AscensionTeam.h"
#include "modes/trail/MyTrail.h"
#include "modes/trail/TrailBattle.h"
#include "modes/trail/UITrailAscensionLogComp.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(AscensionConditionComp, MEMBERS(imgChest, txtCondition),
         Member<&Self::heroContent>().Rows<HeroTierComp>(), MEMBERS(imgTick, group));
DESCRIBE(UITrailAscensionBattleInfo, Extends<OverPanel>(),
         MEMBERS(txtFloor, enemyContent),
         Member<&Self::conditionContent>().Rows<AscensionConditionComp>(), MEMBERS(txtTimeUnlock),
         Member<&Self::btnBattle, &Self::OnClickedBattle>(), MEMBERS(uiBattleLogs),
         Operation<&Self::OnClickedBattleLogs>());

void AscensionConditionComp::Show(int floor, const AscensionReward& reward) {
    const bool isEarned = MyTrail()->IsEarned(floor, reward.typeReward);
    imgChest->SetPicture(AscensionChest::PictureOf(reward.typeReward));
    txtCondition->SetText(GetStringQuestCondition(reward));
    imgTick->SetActive(isEarned);
    group->alpha = isEarned ? 0.5f : 1;
    std::vector<const ConfigHeroRecord*> heroes;
    if (reward.condition && reward.condition->haveHeroes)
        for (const Text& id : reward.condition->haveHeroes->heroes)
            if (const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(id))
                heroes.push_back(hero);
    heroContent->SetActive(!heroes.empty());
    Rows(heroContent, heroes.size(),
         [&](int i, HeroTierComp& tile) { tile.LoadUI(*heroes[i], 1, 0, 0, 0, true); });
}

void UITrailAscensionBattleInfo::LoadUI(int floorToShow) {
    floor_ = floorToShow;
    Open();
    uiBattleLogs->Owner().SetActive(false);
    txtFloor->SetText(Translate("UI_FLOOR_NAME", floor_));
    const auto* enemies = GameConfigManager::ConfigTrailAscension->GetEnemyInfoByFloor(floor_);
    const HeroTeam team = enemies ? AscensionTeam(*enemies) : HeroTeam(kEmpty);
    enemyContent->Show([&](int slot) { return team.Get(slot); });
    const auto* rewards = GameConfigManager::ConfigTrailAscension->GetListRewardsByFloor(floor_);
    Rows(conditionContent, rewards ? rewards->rewards.size() : 0,
         [&](int i, AscensionConditionComp& row) { row.Show(floor_, rewards->rewards[i]); });

    const auto trail = MyTrail();
    const bool isTooEarly = trail->IsTooEarly(floor_);
    txtTimeUnlock->Owner().SetActive(isTooEarly);
    if (isTooEarly)
        txtTimeUnlock->Init(
            {}, trail->nextTimeOpenFullFloor, [this] { LoadUI(floor_); }, "UI_OPEN_IN");
    btnBattle->SetInteractable(trail->IsOpen(floor_));
}

void UITrailAscensionBattleInfo::OnClickedBattle() {
    if (MyTrail()->currentFloorUnlocked < floor_) return ShowFloatingText("UI_NOT_UNLOCK_FLOOR");
    SetUpTrailBattle(floor_);
}

void UITrailAscensionBattleInfo::OnClickedBattleLogs() { uiBattleLogs->Fetch(floor_); }

}  // namespace talvenor
