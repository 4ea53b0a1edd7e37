#include "shop/VipPerks.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

DESCRIBE(PopupVipInfoRow, MEMBERS(ImageBullet, Text));

namespace {

using Record = ConfigVipRecord;
struct Perk {
    int Record::*value;
    const char* term;
    int sortValue;
};
constexpr Perk kPerks[] = {{&Record::afkGoldBonus, "UI_VIP_AFK_GOLD", 1},
                           {&Record::afkHeroXP, "UI_VIP_AFK_HERO_XP", 2},
                           {&Record::fastRewardCount, "UI_VIP_FAST_REWARD_COUNT", 3},
                           {&Record::freeArenaTicket, "UI_VIP_FREE_ARENA_TICKET", 4},
                           {&Record::afkCumTime, "UI_VIP_AFK_CUM_TIME", 5},
                           {&Record::bountyNormalQuest, "UI_VIP_SOLO_BOUNTY_QUEST", 6},
                           {&Record::bountyEliteQuest, "UI_VIP_TEAM_BOUNTY_QUEST", 7},
                           {&Record::unlockAutoFillBounty, "UI_VIP_AUTOFILL_BOUNTY_HUNTER", 5},
                           {&Record::unlockX2Speed, "UI_VIP_UNLOCK_BATTLE_SPEED", 5},
                           {&Record::goldDungeonTrial, "UI_VIP_GOLD_DUNGEON", 5},
                           {&Record::coinDungeonTrial, "UI_VIP_COIN_DUNGEON", 5},
                           {&Record::bonusDesiredSummon, "UI_VIP_DESIRED_SUMMON", 8}};

}  // namespace

VipPerk::State VipPerk::IsNew(int before, int now) {
    return before == 0 && now >= 1 ? State::NEW : before < now ? State::CHANGED : State::SAME;
}

std::vector<VipPerk> VipPerk::MakeRowData(int beforeLevel, int afterLevel) {
    const auto& table = *GameConfigManager::ConfigVip;
    const Record *before = table.GetConfigRecordByLevel(beforeLevel),
                 *after = table.GetConfigRecordByLevel(afterLevel);
    std::vector<VipPerk> perks;
    if (!after) return perks;
    for (const Perk& perk : kPerks)
        if (const int value = after->*perk.value; value > 0)
            perks.push_back({Translate(perk.term), value, perk.sortValue,
                             IsNew(before ? before->*perk.value : 0, value)});
    std::ranges::stable_sort(perks, [](const VipPerk& a, const VipPerk& b) {
        const bool isNew = a.state == State::NEW;
        return isNew != (b.state == State::NEW) ? isNew : a.sortValue > b.sortValue;
    });
    return perks;
}

void PopupVipInfoRow::Render(const VipPerk& perk) {
    constexpr std::string_view kNew = "<color=#9aff9c>{0}</color>";
    ImageBullet->SetPicture(perk.state == VipPerk::State::NEW ? "Icons/star" : "Icons/check");
    const std::string value = std::to_string(perk.value);
    Text->SetText(perk.state == VipPerk::State::NEW       ? Format(kNew, Format(perk.text, value))
                  : perk.state == VipPerk::State::CHANGED ? Format(perk.text, Format(kNew, value))
                                                          : Format(perk.text, value));
}

}  // namespace talvenor
