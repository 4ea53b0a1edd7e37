#include <algorithm>

#include "Answers.h"
#include "BattleReward.h"
#include "config/ConfigTower.h"
#include "engine/text/Strings.h"
#include "modes/TowerRace.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/CampaignMessages.h"

namespace talvenor::backend {
namespace {

constexpr const char* kFought = "tower floor";  // between the beginning of a battle and its end
constexpr const char* kTower = "tower";

std::string LevelOf(TowerRace tower) {
    return tower == TowerRace::Normal ? "towerLevel" : "towerLevel" + std::string(ToString(tower));
}

std::shared_ptr<GiftPack> RewardOf(const ConfigTowerRecord& floor, TowerRace tower) {
    auto reward = BattleReward(floor);
    reward->IncGem(floor.gemReward);
    auto add = [&](std::string_view item, int quantity) {
        if (quantity > 0) reward->AddItem(item, quantity);
    };
    add("RARE_SOULSTONE", floor.rareSoulStone);
    add("EPIC_SOULSTONE", floor.epicSoulStone);
    add("ENHANCE_TOKEN", floor.enhanceToken);
    if (tower != TowerRace::Normal) {
        std::string card = "_" + ToUpper(ToString(tower)) + "_CARD";
        add("RARE" + card, floor.rareCard);
        add("EPIC" + card, floor.epicCard);
        add("LEGENDARY" + card, floor.legendaryCard);
    }
    for (const CustomItemReward& item : floor.CustomItemReward) add(item.itemId, item.quantity);
    return reward;
}

TowerBeginResponse Begin(StoredPlayer& player, const TowerBeginRequest& request) {
    int level = std::max(player.Statistic(LevelOf(request.towerType)), 1);
    if (request.towerLevel != level) throw Refusal{NetAPIErrorCode::TOWER_LEVEL_INVALID};
    if (!ConfigTower::Of(request.towerType).GetConfigByLevel(level))
        throw Refusal{NetAPIErrorCode::CONF_TOWER_NOT_FOUND};
    player.session[kFought] = level;
    player.session[kTower] = static_cast<int>(request.towerType);
    return {};
}

/// A battle counts once, as in the campaign.
TowerCompletedResponse Complete(StoredPlayer& player, const TowerCompletedRequest& request) {
    auto tower = static_cast<TowerRace>(player.session.Get(kTower));
    int level = player.session.Get(kFought);
    const auto* floor = ConfigTower::Of(tower).GetConfigByLevel(level);
    if (level == 0 || !floor) throw Refusal{NetAPIErrorCode::TOWER_END_INVALID};
    player.session.Remove(kFought);
    player.Did("TOWER_BATTLE");

    TowerCompletedResponse answer{.battleResult = request.result, .nextTower = level, .towerType = tower};
    if (request.result == BattleResult::WIN) {
        answer.giftPack = RewardOf(*floor, tower);
        player.Grant(*answer.giftPack);
        answer.nextTower = player.statistics[LevelOf(tower)] = level + 1;
    }
    return answer;
}

const Answers answers(Begin, Complete);

}  // namespace
}  // namespace talvenor::backend
