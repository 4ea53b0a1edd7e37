#include "items/PopupLevelUp.h"

#include <fmt/core.h>

#include "assets/audio/SfxManager.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/sound/AudioClip.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/time/Clock.h"
#include "engine/ui/Rows.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "model/config/ConfigBounty.h"
#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/ShopResonate.h"
#include "model/modes/BountyHunter.h"
#include "model/social/MasterClan.h"
#include "platform/GameAnalytic.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/CollectParticleController.h"

namespace talvenor {

struct LevelUpQuestRow : Component {
    Ref<Label> txtRarity;
};
struct LevelUpAttributeRow : Component {
    Ref<Label> txt_attr_name, txt_attr;
};
struct LevelUpChangeRow : Component {
    Ref<Label> txt_attr_name, txt_attr_old, txt_attr_new;
    Ref<Image> decor_1, decor_2;
};
DESCRIBE(LevelUpQuestRow, MEMBERS(txtRarity));
DESCRIBE(LevelUpAttributeRow, MEMBERS(txt_attr_name, txt_attr));
DESCRIBE(LevelUpChangeRow, MEMBERS(txt_attr_name, txt_attr_old, txt_attr_new, decor_1, decor_2));
DESCRIBE(PopupLevelUp, Extends<UIDialog>(), MEMBERS(decor), Member<&Self::txt_lvl_old>().In("decor"),
         Member<&Self::txt_lvl_new>().In("decor"), MEMBERS(itemGrid, PanelBountyLevelUp),
         Member<&Self::txt_bounty_lvl_old>().In("PanelBountyLevelUp"),
         Member<&Self::txt_bounty_lvl_new>().In("PanelBountyLevelUp"),
         Member<&Self::pnl_new_quest>().In("PanelBountyLevelUp").Rows<LevelUpQuestRow>(),
         MEMBERS(pnlClanLevelUp), Member<&Self::txtNewlyAppoint>().In("pnlClanLevelUp"),
         Member<&Self::pnlClanComp>().In("pnlClanLevelUp").Rows<LevelUpAttributeRow>(), MEMBERS(pnlSBLevelUp),
         Member<&Self::pnlSBComp>().In("pnlSBLevelUp").Rows<LevelUpChangeRow>(), MEMBERS(pnlElderTree),
         Member<&Self::txtOldTreeLevel>().In("pnlElderTree"),
         Member<&Self::txtNewTreeLevel>().In("pnlElderTree"),
         Member<&Self::txtElderSPReceived>().In("pnlElderTree"), Operation<&Self::OnBackgroundClick>());

void PopupLevelUp::OpenAfterReward(StepOwner page, const PopupLevelUpParam& level) {
    constexpr float kLooksAgain = 0.5f;  // seconds
    AfterUnscaled(kLooksAgain, page, [page, level] {
        const bool isOtherOpen = ShownDialog<PopupReward>() || ShownDialog<PopupLevelUp>();
        if (isOtherOpen || CollectParticleController::IsFlying() || GameManager::IsInBattle())
            return OpenAfterReward(page, level);
        OpenDialog<PopupLevelUp>(level);
    });
}

void PopupLevelUp::Shown() {
    startShowAt_ = Clock::Time();
    SfxManager::Play2D("SFX_PlayerLevelUp");
    if (useMockupData) {
        param_.giftPack.PrimitiveInts = {{"GE", 100}, {"GO", 100}};
        for (const char* item : {"HERO_SCROLL_COMMON", "ELIXIR", "ARENA_TICKET"})
            param_.giftPack.AddItem(item, 1);
        param_.giftPack.tag = 1;
    }
    Setup(param_.type);
}

void PopupLevelUp::CloseDialog() {
    constexpr float kMinSeconds = 1.5f;
    if (Clock::Time() - startShowAt_ > kMinSeconds) UIDialog::CloseDialog();
}

void PopupLevelUp::Setup(LevelUpType type) {
    const struct {
        LevelUpType type;
        Ref<SceneObject> panel;
        void (PopupLevelUp::*fill)();
    } kinds[] = {{LevelUpType::PlayerLevel, decor, &PopupLevelUp::ShowPlayerLevel},
                 {LevelUpType::BountyLevel, PanelBountyLevelUp, &PopupLevelUp::ShowBountyLevel},
                 {LevelUpType::Clan, pnlClanLevelUp, &PopupLevelUp::ShowClanLevel},
                 {LevelUpType::StrengthendBlessing, pnlSBLevelUp, &PopupLevelUp::ShowBlessing},
                 {LevelUpType::ElderTree, pnlElderTree, &PopupLevelUp::ShowElderTree}};
    itemGrid->Owner().SetActive(type == LevelUpType::PlayerLevel);
    for (const auto& kind : kinds) kind.panel->SetActive(kind.type == type);
    for (const auto& kind : kinds)
        if (kind.type == type) (this->*kind.fill)();
}

void PopupLevelUp::ShowPlayerLevel() {
    txt_lvl_old->SetText(std::to_string(param_.giftPack.tag));
    txt_lvl_new->SetText(std::to_string(useMockupData ? 2 : Me().Statistic.Level));
    if (!useMockupData) GameAnalytic::EarnVirtualCurrency(param_.giftPack.PrimitiveInts, "player_level_up");
    itemGrid->SetGiftPack(param_.giftPack);
}

void PopupLevelUp::ShowBountyLevel() {
    constexpr int kMockupLevel = 2;
    const auto& hunter = Me().Data.KeyActivity.bounty;
    if (!hunter && !useMockupData) return;
    const int level = useMockupData ? kMockupLevel : hunter->level;
    const auto name = [](int shown) { return Translate("UI_LEVEL_NUMBER", shown); };
    txt_bounty_lvl_old->SetText(name(level - 1));
    txt_bounty_lvl_new->SetText(name(level));
    const ConfigBountyRecord* record = GameConfigManager::configBounty->GetRecordByIndex(level);
    Rows(pnl_new_quest, record ? record->rarityRequired + 1 : 0, [](int rarity, LevelUpQuestRow& row) {
        row.txtRarity->SetText(Translate("UI_" + ToUpper(GameUtils::GetStringRarityByInt(rarity))));
        row.txtRarity->SetColor(GameUtils::GetItemColorByRarity(rarity, 1));
    });
}

void PopupLevelUp::ShowClanLevel() {
    const ConfigClanRecord* record = GameConfigManager::configClan->GetConfigByLevel(param_.newLevel);
    if (!record) return;
    txtNewlyAppoint->SetText(Translate("UI_CLAN_LEVEL_UP_DESC", record->maxElder));
    const std::pair<const char*, int> attributes[] = {{"UI_CLAN_LEVEL", param_.newLevel},
                                                      {"UI_MAX_CLAN_DEPUTY", record->maxDeputy},
                                                      {"UI_MAX_MEMBER", record->maxMember},
                                                      {"UI_CLAN_BADGE_UNLOCKED", record->badgeUnlocked},
                                                      {"UI_MAX_CLAN_AP", record->maxActivityPoint}};
    Rows(pnlClanComp, std::size(attributes), [&](int i, LevelUpAttributeRow& row) {
        row.txt_attr_name->SetText(Translate(attributes[i].first));
        row.txt_attr->SetText(std::to_string(attributes[i].second));
    });
}

void PopupLevelUp::ShowBlessing() {
    ClientDataPlayer* me = PlayerMe();
    if (!me) return;
    const int level = ShopResonate::BlessedLevelOf(param_.newLevelStrengthen);
    const int oldPower = me->Inventory.UpdateTotalPowerRating(*me, level - 1),
              newPower = me->Inventory.UpdateTotalPowerRating(*me, level);
    const struct {
        const char* name;
        int before, after;
        std::string prefix;
        std::string_view icon, color;
    } changes[] = {{"UI_LEVEL", level - 1, level, Translate("UI_LEVEL_COMPACT"), "", "#ffffff"},
                   {"UI_CURRENT_POWER_RATING", oldPower, newPower, "", sprPowerRating, colorVanila}};
    Rows(pnlSBComp, std::size(changes), [&](int i, LevelUpChangeRow& row) {
        const auto& change = changes[i];
        const auto write = [&](int value) {
            return fmt::format("<color={}>{}{}</color>", change.color, change.prefix, value);
        };
        row.txt_attr_name->SetText(Translate(change.name));
        row.txt_attr_old->SetText(write(change.before));
        row.txt_attr_new->SetText(write(change.after));
        for (const Ref<Image>& decoration : {row.decor_1, row.decor_2}) {
            if (!decoration) continue;
            decoration->Owner().SetActive(!change.icon.empty());
            if (!change.icon.empty()) decoration->SetPicture(change.icon);
        }
    });
}

void PopupLevelUp::ShowElderTree() {
    txtOldTreeLevel->SetText(std::to_string(param_.oldLevel));
    txtNewTreeLevel->SetText(std::to_string(param_.newLevel));
    txtElderSPReceived->SetText(std::to_string(param_.newLevel - param_.oldLevel));
}

}  // namespace talvenor
