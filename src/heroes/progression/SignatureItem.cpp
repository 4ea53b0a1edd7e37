#include "heroes/progression/SignatureItem.h"

#include "data/Me.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/ERace.h"
#include "model/heroes/HeroHelper.h"
#include "model/rules/GameUtils.h"
#include "ui/GameUtilsTexts.h"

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

template <class Line>
std::string Lines(const Item& item, Line line) {
    std::string lines;
    for (const Stat& stat : kStats)
        if (item.*stat.most > 0)
            lines += (lines.empty() ? "" : "\n") + Translate("UI_NAMED", Translate(stat.term), line(stat));
    return lines;
}

std::string Percent(float share) { return Format("{0:0.##}%", share * 100); }

}  // namespace

std::string TextOf(const Item& item, std::string_view part) {
    return Translate("Signature/UI_SIGNATURE_" + ToUpper(Trim(item.heroName)) + std::string(part));
}
std::string NameOf(const Item& item, int level) {
    const std::string color = GameUtils::GetItemRarityColorCode(GameUtils::GetSignatureRarityByLevel(level));
    return "<color=" + color + ">" + TextOf(item, "_NAME") + (level > 0 ? " +" + std::to_string(level) : "") +
           "</color>";
}

std::string Stats(const Item& item, const ClientDataPlayer& owner, const ItemInstance& hero) {
    const auto* record = HeroHelper::RowOf(hero);
    if (!record) return "";
    const int level = std::max(PFHero::GetSignatureLevel(hero), 0);
    const BaseAttribute basic = HeroHelper::BasicAttribute(*record, owner.GetBattleHeroInfo(hero)),
                        gain = HeroHelper::SignatureAttribute(*record, level, basic);
    return Lines(item, [&](const Stat& stat) {
        std::string text = "<color=#9aff9c>" + Percent((item.*stat.at)(level)) + "</color>";
        if (stat.gain) text += " (+" + GameUtils::MinimizeValue(gain.*stat.gain) + ")";
        if (stat.at == &Item::GetASStats) text += Format(" (+{0:0.##})", gain.atkSpeed * basic.atkSpeed);
        return text;
    });
}

std::string Changes(const Item& item, int from, int to) {
    const auto change = [](const std::string& before, const std::string& after) {
        return before + " > <color=#9aff9c>" + after + "</color>";
    };
    std::string lines;
    if (from != kNotActivated)  // else the item has only just got its first level
        lines =
            Translate("UI_NAMED", Translate("UI_LEVEL"), change(std::to_string(from), std::to_string(to))) +
            "\n";
    return lines + Lines(item, [&](const Stat& stat) {
               return change(Percent((item.*stat.at)(from)), Percent((item.*stat.at)(to)));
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
