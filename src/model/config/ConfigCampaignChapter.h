#pragma once

#include "model/config/EnemyTeam.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

enum class ItemRewardType : int;

/// A stage of the campaign. Its id is chapter * 100 + the number of the stage.
struct ConfigCampaignChapterRecord {
    int id = 0;
    std::string stage;          // "12_5"
    int interstitialStage = 0;  // 1: no battle, only the way to the next chapter
    int arenaId = 0;
    std::string enemyId, enemyGear;
    std::string listEnemyId, listEnemyGear;  // for stages with several teams of enemies
    int goldReward = 0, heroExpReward = 0, playerExpReward = 0, heroEssence = 0;
    int heroReward = 0;  // the id of a hero, if above 0
    std::string gearReward;
    int commonScrollReward = 0, specialScrollReward = 0;
    float bossScale = 0;  // size of the strongest enemy, if above 1

    HeroTeam listEnemyInfo = kEmpty;
    List<int> listGearReward;  // null when the stage grants none
    std::vector<HeroTeam> listEnemyIdGroupStage;
    Map<int, List<EnemyGearJsonInfo>> listGearGroupStage = kEmpty;

    bool IsInterstitialStage() const { return interstitialStage == 1; }
    int GetChapter() const { return id / 100; }
    std::string GetTextStage() const;
    /// Returns whether several teams fight in this stage.
    bool IsSpecialStage() const { return id > 3099 && id % 4 == 0; }
    /// Returns the items that enemies drop during the fight: the hero, then the gears.
    std::vector<std::pair<ItemRewardType, int>> GetListItemReward() const;
    /// Copies the columns except id, interstitialStage and bossScale, and adds "(Copy)" to `stage`.
    void CopyFrom(const ConfigCampaignChapterRecord& record);
};

/// The stages in the order of play.
class ConfigCampaignChapter
    : public ZKConfigDataTable<ConfigCampaignChapterRecord, &ConfigCampaignChapterRecord::id> {
public:
    const ConfigCampaignChapterRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigCampaignChapterRecord* GetConfigByStage(std::string_view stage) const {
        return Find(&ConfigCampaignChapterRecord::stage, stage);
    }
    /// These return the next or previous stage, or null if `id` is no stage. The last stage is followed by
    /// itself, and none comes before the first.
    const ConfigCampaignChapterRecord* GetNextStageFromCurrentId(int id) const;
    const ConfigCampaignChapterRecord* GetPrevStageFromCurrentId(int id) const;
    /// Returns the stage to fight at. At the end of a chapter, that is the first stage of the next one.
    int GetStageToFight(int id) const;
    /// Returns the last stage, or null if the table is empty.
    const ConfigCampaignChapterRecord* GetLastCampaign() const;
    bool IsFinishedAllChapter(int id) const;
    /// Returns the stage, or the last one for a player who has won them all.
    const ConfigCampaignChapterRecord* GetConfigOrLast(int id) const {
        return IsFinishedAllChapter(id) ? GetLastCampaign() : GetConfigById(id);
    }
    /// Returns the chapter of a stage. When all stages are won, it is one more than there are chapters.
    int GetCurrentChapter(int id) const { return id / 100 + IsFinishedAllChapter(id); }

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
