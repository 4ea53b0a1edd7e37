/*
 * Holds what the client knows about players: the local one in PlayerMe, and the others in a map by
 * id. Lookups go through GetPlayerModelByID, which tries PlayerMe first and makes a placeholder
 * for an id that it hasn't met. PlayerMe can be null, so the methods here check it before use.
 */
#include "spare/realtime/PlayerModel.h"

#include <fmt/core.h>

#include "model/config/ConfigAccountLevel.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

std::string PlayerStatistics::ToString() const {
    return fmt::format(
        "<color=green>Statistics: Level={}, Exp={}, Rank={}, RankPoint={}, Lose={}, Win={}</color>", level_,
        exp_, rank_, rankPoint_, Lose, Win);
}

std::string PlayerCurrency::ToString() const {
    return fmt::format("<color=green>Currencies: Gem={}, Gold={}, HeroEssence={}</color>", gem_, gold_,
                       heroEssence_);
}

void PlayerInventory::AddItem(const ItemRef& item) {
    if (!item || item->ItemInstanceId.empty()) return;
    // Heroes are kept by ItemId, so a later item of the same hero replaces the earlier one.
    if (item->ItemClass == "Hero")
        listHeroes[item->ItemId] = {item->ItemId, item->ItemInstanceId, item->RemainingUses.value_or(0)};
    if (item->ItemClass == "BattlePass") masterPassItems.push_back(item->ItemId);
}

Text PlayerInventory::FindAndRemoveMasterPass() {
    if (masterPassItems.empty()) return nullptr;
    // This is a copy, since std::erase changes the list that front() refers to.
    const Text pass = masterPassItems.front();
    std::erase(masterPassItems, pass);
    return pass;
}

void PlayerInventory::Clear() {
    listHeroes.clear();
    listEmotes.clear();
    listAvatars.clear();
}

// Gives the experience gained within the current level: with 250 in all and a cumXP of 200 in the
// record before, that is 50. Below level 2, or if either record is missing, it gives the whole
// amount.
int PlayerMeModel::GetAccountExp() const {
    const auto& levels = *GameConfigManager::configAccountLevel;
    int level = Statistics.Level();
    const ConfigAccountLevelRecord* before = level < 2 ? nullptr : levels.GetRecordByIndex(level - 1);
    return before && levels.GetRecordByIndex(level) ? Statistics.Exp() - before->cumXP : Statistics.Exp();
}
float PlayerMeModel::GetCurrentExpPercent() const {
    return ConfigAccountLevel::GetFillExpPercent(Statistics.Level(), Statistics.Exp());
}

void ZKPlayersManager::CreatePlayerMe(std::string_view playFabId, std::string_view nickname,
                                      std::string_view fbId, std::string_view googleId) {
    PlayerMe = std::make_shared<PlayerMeModel>(playFabId, nickname, fbId, googleId);
}

// The local player's model is emptied but not replaced, so pointers to it stay valid.
void ZKPlayersManager::ClearData() {
    otherPlayers_.clear();
    if (PlayerMe) PlayerMe->ClearAllData();
}

std::shared_ptr<PlayerModel> ZKPlayersManager::GetPlayerModelByID(std::string_view id) {
    if (id.empty()) return nullptr;
    if (PlayerMe && PlayerMe->playFabId == id) return PlayerMe;
    // An unknown id gets an entry here, so later calls return the same model. For the id "42" its
    // name is "dummy_42", which GetPlayerNameByID then returns too.
    auto& player = otherPlayers_[std::string(id)];
    if (!player) player = std::make_shared<PlayerModel>(id, "dummy_" + std::string(id), "", "");
    return player;
}

std::string ZKPlayersManager::GetPlayerNameByID(std::string_view id) {
    auto player = GetPlayerModelByID(id);
    return player ? player->nickName : "";
}

}  // namespace talvenor
