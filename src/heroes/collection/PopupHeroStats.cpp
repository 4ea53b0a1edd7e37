#include "heroes/collection/PopupHeroStats.h"

#include <algorithm>
#include <array>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroHelper.h"
#include "ui/widgets/HeroStatRow.h"

namespace talvenor {

DESCRIBE(HeroStatRow, MEMBERS(txt_name, txt_stat));
DESCRIBE(PopupHeroStats, Extends<UIDialog>(), Member<&Self::content>().Rows<HeroStatRow>());

void PopupHeroStats::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (!param_.hero)
        param_ = {GameConfigManager::configHero->GetConfigRecordById(kFirstHero),
                  HeroHelper::FindHeroStats({.id = kFirstHero, .level = 1})};
    const auto& [hero, stats] = param_;
    struct Stat {
        std::string_view name;
        float value;
        std::string_view unit = "";
    };
    const std::array all{Stat{"UI_MAX_HP", static_cast<float>(stats.maxHP)},
                         Stat{"UI_ATTACK_DAMAGE", static_cast<float>(stats.atkDamage)},
                         Stat{"UI_ATTACK_SPEED", stats.atkSpeed, "/s"},
                         Stat{"UI_ATTACK_RANGE", hero->atkRange},
                         Stat{"UI_MOVE_SPEED", hero->movSpeed},
                         Stat{"UI_DEFENSE", static_cast<float>(stats.defense)},
                         Stat{"UI_EVASION", std::min(stats.evasion, BaseAttribute::kMaxEvasion), "%"},
                         Stat{"UI_CRITICAL_RATE", stats.criticalRate, "%"},
                         Stat{"UI_PHYSIC_RESIST", stats.physicResist, "%"},
                         Stat{"UI_MAGIC_RESIST", stats.magicResist, "%"},
                         Stat{"UI_LIFE_LEECH", stats.lifeLeech, "%"},
                         Stat{"UI_REDUCE_CC", hero->reduceCC, "%"},
                         Stat{"UI_RECOVERY", static_cast<float>(stats.recovery), "HP/s"}};
    Rows(content, all.size(), [&](int i, HeroStatRow& row) {
        row.txt_name->SetIcon(SpriteResource::GetStatSprite(all[i].name));
        row.txt_name->SetText(Translate(all[i].name));
        row.txt_stat->SetText(WithUnit(FormatNumber(all[i].value, "0.##"), all[i].unit));
    });
}

}  // namespace talvenor
