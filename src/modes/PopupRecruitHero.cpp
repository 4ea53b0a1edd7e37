#include "modes/PopupRecruitHero.h"

#include <algorithm>
#include <utility>

#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/ItemRarity.h"
#include "modes/dungeon/DungeonStep.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

/// A hero on offer, with his power below.
struct RecruitComp : Component {
    Ref<HeroTierComp> hero;
    Ref<Label> txt_power;
};

DESCRIBE(RecruitComp, MEMBERS(hero, txt_power));
DESCRIBE(PopupRecruitHero, Extends<UIDialog>(), Member<&Self::content>().Rows<RecruitComp>(),
         Member<&Self::btnRecruit, &Self::OnClickedRecruit>());

static PopupRecruitHero::Param SampleRecruits() {
    PopupRecruitHero::Param param;
    for (int id : {4, 9, 15})
        param.listRecruits.push_back(
            std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = id, .level = 60, .tier = 3}));
    return param;
}

void PopupRecruitHero::Shown() {
    if (useMockupData) param_ = SampleRecruits();
    idxSelected_ = -1;
    isTaken_ = false;
    Load();
}

void PopupRecruitHero::Load() {
    ButtonExtension::SetImageMaterial(*btnRecruit, idxSelected_ >= 0 && param_.canRecruit);
    // Leaves out heroes that the tables don't know. The others keep their index, by which they are chosen.
    std::vector<int> known;
    for (int i = 0; i < static_cast<int>(param_.listRecruits.size()); ++i)
        if (param_.listRecruits[i] &&
            GameConfigManager::configHero->GetConfigRecordById(param_.listRecruits[i]->id))
            known.push_back(i);
    Rows(content, known.size(), [&](int row, RecruitComp& tile) {
        const int i = known[row];
        BattleHeroInfo recruit = *param_.listRecruits[i];
        const auto& config = *GameConfigManager::configHero->GetConfigRecordById(recruit.id);
        constexpr int kLowest = 0, kHighest = static_cast<int>(ItemRarity::Ultimate);
        recruit.tier =
            std::clamp(std::max(recruit.tier, static_cast<int>(config.GetHeroRarity())), kLowest, kHighest);
        tile.hero->source = HeroTierComp::Source::Others;
        tile.hero->LoadUI(config, recruit.level, recruit.tier, recruit.division, 0, false, -1,
                          recruit.skinId);
        tile.hero->SetSelected(i == idxSelected_);
        tile.hero->OnClick = [this, i](HeroTierComp&) {
            idxSelected_ = i;
            Load();
        };
        recruit.listGearEquipped = kEmpty;
        recruit.skinId = recruit.levelTree = 0;
        tile.txt_power->SetText(GameUtils::MinimizeValue(HeroHelper::FindHeroStats(recruit).power));
    });
}

void PopupRecruitHero::OnClickedRecruit() {
    const bool isMatrix = param_.gameMode == GameMode::MATRIX;
    if (!param_.canRecruit) {
        if (isMatrix) ShowFloatingText("UI_CANT_REACH");
        return;
    }
    if (idxSelected_ < 0) return ShowFloatingText("UI_CHOOSE_A_HERO");
    if (isMatrix) {
        if (std::exchange(isTaken_, true)) return;
        if (param_.OnSelectHero) param_.OnSelectHero(idxSelected_);
        CloseDialog();
    } else if (param_.gameMode == GameMode::DUNGEON) {
        DungeonStep::Complete(
            {.idxItem = idxSelected_, .result = BattleResult::NONE, .pathChosen = param_.nodeChosen},
            [self = Ref(this)](DungeonCompletedNodeResponse&) {
                if (self) self->CloseDialog();
            });
    }
}

}  // namespace talvenor
