#include "model/shop/PassKind.h"

#include "model/config/GameConfigManager.h"
#include "model/data/PlayerSections.h"
#include "model/data/SyncEntityName.h"

namespace talvenor {

const std::array<PassKind, 3>& PassKind::All() {
    using Config = ConfigBattlePass;
    using Type = BattlePassType;
    static constexpr std::array<PassKind, 3> all{{
        {Type::HEROIC, &KeyBattlePass::heroic, SyncEntityName::BATTLE_PASS_HEROIC, &Config::HEROIC,
         &Config::HEROIC_MAX_LEVEL, "img_decor_rune_legendary"},
        {Type::CRUSADE, &KeyBattlePass::crusade, SyncEntityName::BATTLE_PASS_CRUSADE, &Config::CRUSADE,
         &Config::CRUSADE_MAX_LEVEL, "img_decor_rune_epic"},
        {Type::GLORIUS, &KeyBattlePass::glorius, SyncEntityName::BATTLE_PASS_GLORIUS, &Config::GLORIUS,
         &Config::GLORIUS_MAX_LEVEL, "img_decor_rune_immortal"},
    }};
    return all;
}

const PassKind* PassKind::Find(std::string_view alias) {
    const auto type = ParseEnum<BattlePassType>(alias);
    return type ? &Of(*type) : nullptr;
}

const ConfigBattlePassIAPRecord& PassKind::Product() const {
    static const ConfigBattlePassIAPRecord none;
    const auto* product = GameConfigManager::ConfigBattlePassIAP->GetConfigByAlias(Alias());
    return product ? *product : none;
}

List<int> PassKind::Waiting(const BattlePass& pass, bool (BattlePass::*canClaim)(int) const) const {
    List<int> waiting = kEmpty;
    for (const auto& [level, row] : levels())
        if ((pass.*canClaim)(level)) waiting.push_back(level);
    return waiting;
}

}  // namespace talvenor
