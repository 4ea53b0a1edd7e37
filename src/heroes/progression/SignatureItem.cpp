#include "heroes/progression/SignatureItem.h"

#include "data/Me.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/ERace.h"
#include "model/heroes/HeroHelper.h"
#include "model/rules/GameUtils.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/HeroStatsUpComp.h"

namespace talvenor::SignatureItem {
namespace {

struct Stat {
    const char* term;
    float (ConfigSignatureItemRecord::*at)(int level) const;
    float ConfigSignatureItemRecord::*most;
    int BaseAttribute::*gain;  // null: only the percentage is shown
};
using Item = ConfigSignatureItemRecord;
constexpr Stat kStats[]{
    {"UI_HP", &Item::GetHpStats, &Item::maxHP, &BaseAttribute::maxHP},
    {"UI_ATTACK_DAMAGE", &Item::GetAtkStats, &Item::maxAttack, &BaseAttribute::atkDamage},
    {"UI_ATTACK_SPEED", &Item::GetASStats, &Item::maxAS, nullptr},
    {"UI_CRITICAL_RATE", &Item::GetCritStats, &Item::maxCrit, nullptr},
    {"UI_DEFENSE", &Item::GetDefStats, &Item::maxDef, &BaseAttribute::defense},
    {"UI_EVASION", &Item::GetDodgeStats, &Item::maxDodge, nullptr},
    {"UI_LIFE_LEECH", &Item::GetLLStats, &Item::maxLL, nullptr},
    {"UI_MAGICAL_DAMAGE_R", &Item::GetMRStats, &Item::maxMR, nullptr},
    {"UI_PHYSICAL_DAMAGE_R", &Item::GetPRStats, &Item::maxPR, nullptr},
};

std::vector<const Stat*> StatsOf(const Item& item) {
    std::vector<const Stat*> stats;
    for (const Stat& stat : kStats)
        if (item.*stat.most > 0) stats.push_back(&stat);
    return stats;
}

std::string Percent(float share) { return WithUnit(FormatNumber(share * 100, "0.##"), "%"); }

}  // namespace

std::string TextOf(const Item& item, std::string_view part) {
    return Translate("Signature/UI_SIGNATURE_" + ToUpper(Trim(item.heroName)) + std::string(part));
}
std::string NameOf(const Item& item, int level) {
    const std::string color = GameUtils::GetItemRarityColorCode(GameUtils::GetSignatureRarityByLevel(level));
    return "<color=" + color + ">" + TextOf(item, "_NAME") + (level > 0 ? " +" + std::to_string(level) : "") +
           "</color>";
}

void ShowStats(const Ref<SceneObject>& rows, const Item& item, const ClientDataPlayer& owner,
               const ItemInstance& hero) {
    const auto* record = HeroHelper::RowOf(hero);
    const auto stats = record ? StatsOf(item) : std::vector<const Stat*>();
    const int level = std::max(PFHero::GetSignatureLevel(hero), 0);
    BaseAttribute basic, gain;
    if (record) {
        basic = HeroHelper::BasicAttribute(*record, owner.GetBattleHeroInfo(hero));
        gain = HeroHelper::SignatureAttribute(*record, level, basic);
    }
    Rows(rows, stats.size(), [&](int i, HeroStatsUpComp& row) {
        const Stat& stat = *stats[i];
        std::string amount;
        if (stat.gain) amount = "+" + GameUtils::MinimizeValue(gain.*stat.gain);
        if (stat.at == &Item::GetASStats)
            amount = "+" + WithUnit(FormatNumber(gain.atkSpeed * basic.atkSpeed, "0.##"), "");
        row.LoadStat(stat.term, Percent((item.*stat.at)(level)), amount);
        row.imgNextIcon->SetActive(false);
    });
}

void ShowChanges(const Ref<SceneObject>& rows, const Item& item, int from, int to) {
    const auto stats = StatsOf(item);
    const bool hasLevel = from != kNotActivated;  // else the item has only just got its first level
    Rows(rows, stats.size() + hasLevel, [&](int i, HeroStatsUpComp& row) {
        if (hasLevel && i == 0) return row.LoadStat("UI_LEVEL", to, from);
        const Stat& stat = *stats[i - hasLevel];
        row.LoadStat(stat.term, Percent((item.*stat.at)(to)), Percent((item.*stat.at)(from)));
    });
}

Price PriceOf(const ConfigHeroRecord& hero, int level) {
    const auto* row = GameConfigManager::ConfigSignatureEnhance->GetConfigByLevel(level);
    if (!row) return {};
    const bool isOfRace = row->regular < 1 && row->super < 1;
    const std::string kind = row->regular > 0 ? "REGULAR"
                             : row->super > 0 ? "SUPER"
                                              : ToUpper(ToString(hero.Race_()));
    Price price{.emblem = "EMBLEM_" + kind, .required = row->GetResourceRequired()};
    price.owned = Me().Inventory.CountOf(price.emblem);
    if (isOfRace) price.chests = Me().Inventory.CountOf("ITEM_EMBLEM");
    return price;
}

}  // namespace talvenor::SignatureItem
