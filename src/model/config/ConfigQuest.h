#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

enum class AchievementID : int;
enum class QuestActionID : int;
enum class UIDirection : int;

struct ConfigQuestRecord {
    int id = 0;
    std::string name;
    std::string line;    // "daily", "weekly", "progress", "bootcamp_1" to "bootcamp_5"
    int isDisable = 0;   // 1: shown, but switched off
    int startQuest = 0;  // above 0: one of the first quests of its line
    int next = 0;
    std::string action;         // a QuestActionID
    std::string achievementId;  // an AchievementID, for the action Achievement
    std::string chapter;        // "3;10": locked before that stage
    int gainActivityPoint = 0;
    int need = 0;
    std::string input_params;
    std::string direction;  // "TAB_STORE;PORTAL_STORE": the way to where the quest can be done
    int gainGem = 0, gainGold = 0, gainVipPoint = 0, gainHeroEXP = 0, gainHeroEssence = 0;
    int gainArenaTicket = 0, dungeonCoin = 0;
    std::string gainIdOfGears, gainQuantityOfGears;
    int blessingEssence = 0;

    // The same cells, parsed. Lists are null if the cell is empty.
    List<int> Chapter;
    QuestActionID Action{};
    talvenor::AchievementID AchievementID{};
    List<UIDirection> Directions;
    List<int> InputParams;
    List<Text> GainIdOfGears;
    List<int> GainQuantityOfGears;

    int StageRequire() const { return Chapter.size() < 2 ? 0 : Chapter[0] * 100 + Chapter[1]; }
};

class ConfigQuest : public ZKConfigDataTable<ConfigQuestRecord, &ConfigQuestRecord::id> {
public:
    const ConfigQuestRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    /// These return the next or previous quest if it has the same achievement, or else the quest itself.
    const ConfigQuestRecord* GetNextConfigWithRequirement(int id) const;
    const ConfigQuestRecord* GetPrevConfigWithRequirement(int id) const;
    /// Returns the quests with which a line begins.
    std::vector<const ConfigQuestRecord*> GetStartOfLine(std::string_view line) const;

protected:
    void RebuildIndex() override;

private:
    const ConfigQuestRecord* NeighbourOf(int id, int step) const;
};

/// A chest that opens for points from daily or weekly quests. Players get it at the campaign stages from
/// `minChapter` to `maxChapter`.
struct ConfigQuestChestRecord {
    int id = 0;
    std::string line;
    int needQuestPoint = 0;
    std::string minChapter, maxChapter;  // "3;10"
    int gem = 0, gold = 0, heroEssence = 0, arenaTicket = 0, eventPoint = 0, battlePassPoint = 0;
    std::string idOfItems, quantityOfItems;
    int heroicPoint = 0;

    List<Text> IdOfItems;
    List<int> QuantityOfItems;
    int MinStage = 0, MaxStage = 0;
};

class ConfigQuestChest : public ZKConfigDataTable<ConfigQuestChestRecord, &ConfigQuestChestRecord::id> {
public:
    using Chests = std::vector<const ConfigQuestChestRecord*>;

    const ConfigQuestChestRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    /// Returns the chests for a campaign stage, sorted by the points they need. If no chest covers the stage,
    /// it returns those of the highest stages.
    Chests GetChestsByCampaignStage(std::string_view questLineName, int curStage) const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
