#include "heroes/progression/UIConfirmLevelUpSB.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/GameConfigManager.h"
#include "ui/widgets/CostLabel.h"

namespace talvenor {

DESCRIBE(UIConfirmLevelUpSB,
         MEMBERS(txtOldPR, txtNewPR, txtOldLevel, txtNewLevel, txtGoldRe, txtExpRe, txtEssRe));

void UIConfirmLevelUpSB::OnEnabled() {
    ClientDataPlayer* me = PlayerMe();
    if (!me || !me->IsOpenedStrengthenBlessing()) return;
    const int level = me->GetHeroLevelStrengthenBlessing();
    const std::pair<Ref<Label>, std::string> texts[] = {
        // UpdateTotalPowerRating stores its result as the player's power, so the real level has to come last.
        {txtNewPR, std::to_string(me->Inventory.UpdateTotalPowerRating(*me, level + 1))},
        {txtOldPR, std::to_string(me->Inventory.UpdateTotalPowerRating(*me))},
        {txtOldLevel, Translate("UI_LEVEL_COMPACT") + std::to_string(level)},
        {txtNewLevel, Translate("UI_LEVEL_COMPACT") + std::to_string(level + 1)}};
    for (const auto& [label, text] : texts) label->SetText(text);
    const auto* price = GameConfigManager::ConfigStrengthenBlessing->GetRecordByIndex(level);
    if (!price) return;
    CostLabel::Show(*txtGoldRe, "GO", price->Gold);
    CostLabel::Show(*txtExpRe, "HX", price->HeroExp);
    CostLabel::Show(*txtEssRe, "HE", price->HeroEssence);
}

}  // namespace talvenor
