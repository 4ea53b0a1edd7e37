#include "social/bosses/GreatBossPage.h"

#include <string>

#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

/// What an amount of damage brings.
struct BossDamageRow : Component {
    Ref<Label> txtDamage, txtChests, txtGold, txtClanCoins;
};
DESCRIBE(BossDamageRow, MEMBERS(txtDamage, txtChests, txtGold, txtClanCoins));
DESCRIBE(GreatBossPage, Extends<BossPage>(), MEMBERS(pnlInfo, pnlRewardInfo),
         Member<&Self::damageRewards>().Rows<BossDamageRow>(), Operation<&Self::OnShowHidePnlInfo>(),
         Operation<&Self::OnShowHidePnlRewardInfo>());

void GreatBossPage::Shown() {
    pnlInfo->Hide();
    pnlRewardInfo->Hide();
}

void GreatBossPage::OnShowHidePnlInfo() { pnlInfo->Open(); }

void GreatBossPage::OnShowHidePnlRewardInfo() {
    const auto& tiers = GameConfigManager::configClanBossReward->Records();
    Rows(damageRewards, tiers.size(), [&](int i, BossDamageRow& row) {
        const ConfigClanBossRewardRecord& tier = *tiers[i];
        row.txtDamage->SetText(GameUtils::MinimizeValue(tier.requiredDamage, false));
        row.txtChests->SetText(std::to_string(tier.itemChest));
        row.txtGold->SetText(GameUtils::MinimizeValue(
            ConfigClanBossReward::GetGoldRewardByDamage(tier.requiredDamage), false));
        row.txtClanCoins->SetText(std::to_string(tier.clanCoinPerBattle));
    });
    pnlRewardInfo->Open();
}

}  // namespace talvenor
