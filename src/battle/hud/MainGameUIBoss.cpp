// The damage that a boss has taken, and how far it is to the next reward. Some bosses count the damage
// itself, others its share of the most that they can take.

#include <fmt/core.h>

#include "assets/SpriteResource.h"
#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/hud/MainGameUI.h"
#include "battle/replay/ReplayType.h"
#include "battle/units/AIController.h"
#include "battle/units/BossCharacter.h"
#include "battle/units/CharacterData.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigWorldBossReward.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

void MainGameUI::ShowBossPanel(GameMode mode) {
    const BattleModeTraits& traits = BattleMode::Of(mode);
    pnlClanBoss->SetActive(traits.HasBoss());
    imgClanBossEnrage->Owner().SetActive(traits.countsDamage);
    bossChar = nullptr;
    if (!traits.HasBoss()) return;
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
        if (unit && !bossChar) bossChar = unit->Character().As<BossCharacter>();
    if (!bossChar || !traits.countsDamage) return;
    constexpr size_t kEnrages = 2;
    const std::vector<std::string> abilities = bossChar->Data->info.abilities();
    if (abilities.size() > kEnrages)
        imgClanBossEnrage->SetPicture(SpriteResource::GetAbilitySprite(abilities[kEnrages]));
}

void MainGameUI::ResetBossPanel(GameMode mode) {
    tier_ = nullptr;
    txtNumBossPowerRate->SetText("1");
    if (BattleMode::Of(mode).HasBoss()) ShowDamage(mode, 0, 0);
}

void MainGameUI::FollowBoss(GameMode mode) {
    if (!bossChar || !BattleMode::Of(mode).HasBoss()) return;
    bossChar->OnBossTakeDamaged.Add<&MainGameUI::OnBossTakeDamage>(this);
    if (BattleMode::Of(mode).countsDamage)
        bossChar->OnChangedTotalEnrage.Add<&MainGameUI::UpdateUIClanBossEnrage>(this);
    else
        bossChar->OnRealDead.Add<&MainGameUI::OnBossDied>(this);
}

void MainGameUI::OnBossTakeDamage() {
    ShowDamage(GameManager::instance->setup.gameMode, bossChar->DamagedReceive, bossChar->PercentReceive());
}

void MainGameUI::ShowDamage(GameMode mode, uint32_t damage, float share) {
    BattleMode::Of(mode).countsDamage ? UpdateUIClanBossDealDamage(damage) : UpdateUIBossDealtShare(share);
}

/// Shows the death of a boss. A dead boss has taken all the damage that it can, whatever killed it.
void MainGameUI::OnBossDied() {
    bossChar->DamagedReceive = bossChar->MaxDamagedCanReceive;
    OnBossTakeDamage();
}

/// Shows that the player has won a chest when the tier changes. The first tier that a battle shows is only
/// its starting point.
void MainGameUI::ReachTier(const void* next) {
    const void* before = std::exchange(tier_, next);
    if (!before || before == next) return;
    const Ref<SceneObject> chest = &imgClanBossChest->Owner();
    Tween::CompleteAll(chest);
    Tween::PunchScale(chest, Vector3(0.4f), 0.5f, 5, 0.6f);
    if (!bossChar) return;
    if (BattleMode::Of(GameManager::instance->setup.gameMode).countsDamage)
        bossChar->OnBossLosingAHealthBar();
    else
        bossChar->OnBossLose1_5Life();
}

void MainGameUI::UpdateUIClanBossEnrage(uint32_t total) {
    txtNumBossPowerRate->SetText(std::to_string(total));
}

void MainGameUI::UpdateUIClanBossDealDamage(uint32_t damage) {
    const auto& tiers = *GameConfigManager::configClanBossReward;
    const int next = tiers.GetNextIndexConfigRecordByDamage(damage);
    txtGoldReward->SetText(std::to_string(tiers.GetGoldRewardByDamage(damage)));
    if (next < 0) {
        const int all = tiers.Records().back()->requiredDamage;
        sliderDealDamage->SetValue(1);
        txtChestReward->SetText(std::to_string(tiers.Records().back()->itemChest));
        return txtClanBossTotalDamage->SetText(fmt::format("{0}/{0}", all));
    }
    const ConfigClanBossRewardRecord& tier = *tiers.Records()[next];
    const int before = next > 0 ? tiers.Records()[next - 1]->requiredDamage : 0;
    txtClanBossTotalDamage->SetText(
        fmt::format("{}/{}", damage, tier.requiredDamage < 1 ? "--" : std::to_string(tier.requiredDamage)));
    sliderDealDamage->SetValue((static_cast<float>(damage) - static_cast<float>(before)) /
                               static_cast<float>(tier.requiredDamage - before));
    txtChestReward->SetText(std::to_string(tier.itemChest - 1));
    ReachTier(&tier);
}

/// Writes two percentages with two decimals at most, such as "0.25/0.6%".
static std::string PartOf(float percent, float all) {
    const auto shorten = [](float number) {
        std::string text = fmt::format("{:.2f}", number);
        text.erase(text.find_last_not_of('0') + 1);
        if (text.back() == '.') text.pop_back();
        return text;
    };
    return WithUnit(shorten(percent) + "/" + shorten(all), "%");
}

void MainGameUI::UpdateUIBossDealtShare(float share) {
    const auto rewards = BattleMode::Of(GameManager::instance->setup.gameMode).shareRewards;
    if (!rewards || rewards().Records().empty()) return;
    const BossRewardTable& tiers = rewards();
    const float percent = share * 100;
    const int next = tiers.GetNextIndexConfigByPercentDealt(percent);
    txtGoldReward->SetText(std::to_string(tiers.GetGoldRewardByPercentDealt(percent)));
    if (next < 1) {
        sliderDealDamage->SetValue(1);
        const ConfigWorldBossRewardRecord& last = *tiers.Records().back();
        txtClanBossTotalDamage->SetText(PartOf(last.requiredPercent, last.requiredPercent));
        return txtChestReward->SetText(std::to_string(last.amount));
    }
    const ConfigWorldBossRewardRecord& tier = *tiers.Records()[next];
    const float before = next > 1 ? tiers.Records()[next - 1]->requiredPercent : 0;
    txtClanBossTotalDamage->SetText(PartOf(percent, tier.requiredPercent));
    sliderDealDamage->SetValue((percent - before) / (tier.requiredPercent - before));
    txtChestReward->SetText(std::to_string(tier.amount - tiers.Records()[1]->amount));
    ReachTier(&tier);
}

void MainGameUI::OnReplayBoss(ReplayType type, double value) {
    switch (type) {
        case ReplayType::CLAN_BOSS_DAMAGE:
            return UpdateUIClanBossDealDamage(static_cast<uint32_t>(value));
        case ReplayType::CLAN_BOSS_ENRAGE:
            return UpdateUIClanBossEnrage(static_cast<uint32_t>(value));
        default:
            return UpdateUIBossDealtShare(static_cast<float>(value));
    }
}

}  // namespace talvenor
