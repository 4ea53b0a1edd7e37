#include "model/config/ConfigQuest.h"

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>

#include "engine/text/Strings.h"
#include "foundation/EnumExtension.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/UIDirection.h"
#include "model/modes/QuestActionID.h"

namespace talvenor {
namespace {

/// Reads an enum member, given by its name or number.
template <class E>
E ReadMember(std::string_view text, std::string_view enumeration, int quest) {
    if (auto member = EnumExtension::ReadMembers(NamesOf<E>(), text)) return static_cast<E>(*member);
    throw std::invalid_argument(
        fmt::format("Quest config: Can not convert string {} to enum {}, id={}", text, enumeration, quest));
}

List<int> ReadNumbers(std::string_view cell) {
    std::vector<int> numbers = ReadInts(cell);
    return cell.empty() ? List<int>() : List<int>(numbers.begin(), numbers.end());
}

int ReadStage(std::string_view cell) {
    if (cell.empty()) return 0;
    std::vector<int> numbers = ReadInts(cell);
    if (numbers.size() < 2) throw std::invalid_argument("no chapter and stage: " + std::string(cell));
    return numbers[0] * 100 + numbers[1];
}

}  // namespace

COLUMNS(ConfigQuestRecord, id, name, line, isDisable, startQuest, next, action, achievementId, chapter,
        gainActivityPoint, need, input_params, direction, gainGem, gainGold, gainVipPoint, gainHeroEXP,
        gainHeroEssence, gainArenaTicket, dungeonCoin, gainIdOfGears, gainQuantityOfGears, blessingEssence);
TABLE(ConfigQuest);
COLUMNS(ConfigQuestChestRecord, id, line, needQuestPoint, minChapter, maxChapter, gem, gold, heroEssence,
        arenaTicket, eventPoint, battlePassPoint, idOfItems, quantityOfItems, heroicPoint);
TABLE(ConfigQuestChest);

void ConfigQuest::RebuildIndex() {
    for (ConfigQuestRecord* quest : records) {
        quest->Chapter = ReadNumbers(quest->chapter);
        quest->Action = ReadMember<QuestActionID>(quest->action, "QuestActionID", quest->id);
        quest->Directions = nullptr;
        if (!quest->direction.empty())
            for (std::string_view name : Split(quest->direction, ';'))
                quest->Directions.push_back(ReadMember<UIDirection>(name, "UIDirection", quest->id));
        quest->InputParams = ReadNumbers(quest->input_params);
        ReadItems(quest->gainIdOfGears, quest->gainQuantityOfGears, quest->GainIdOfGears,
                  quest->GainQuantityOfGears);
        quest->AchievementID = {};
        if (!quest->achievementId.empty())
            quest->AchievementID =
                ReadMember<AchievementID>(quest->achievementId, "AchievementId", quest->id);
    }
}

const ConfigQuestRecord* ConfigQuest::NeighbourOf(int id, int step) const {
    auto quests = Records();
    auto quest = std::ranges::find(quests, std::max(id, 1), &ConfigQuestRecord::id);
    if (quest == quests.end()) return nullptr;
    auto place = quest - quests.begin() + step;
    bool isThere = place >= 0 && static_cast<size_t>(place) < quests.size();
    return isThere && quests[place]->AchievementID == (*quest)->AchievementID ? quests[place] : *quest;
}
const ConfigQuestRecord* ConfigQuest::GetNextConfigWithRequirement(int id) const {
    return NeighbourOf(id, 1);
}
const ConfigQuestRecord* ConfigQuest::GetPrevConfigWithRequirement(int id) const {
    return NeighbourOf(id, -1);
}

std::vector<const ConfigQuestRecord*> ConfigQuest::GetStartOfLine(std::string_view line) const {
    std::vector<const ConfigQuestRecord*> start;
    for (const ConfigQuestRecord* quest : Records())
        if (quest->startQuest > 0 && quest->line == line) start.push_back(quest);
    return start;
}

void ConfigQuestChest::RebuildIndex() {
    for (ConfigQuestChestRecord* chest : records) {
        ReadItems(chest->idOfItems, chest->quantityOfItems, chest->IdOfItems, chest->QuantityOfItems);
        chest->MinStage = ReadStage(chest->minChapter);
        chest->MaxStage = ReadStage(chest->maxChapter);
    }
}

ConfigQuestChest::Chests ConfigQuestChest::GetChestsByCampaignStage(std::string_view questLineName,
                                                                    int curStage) const {
    if (questLineName != "daily" && questLineName != "weekly") return {};
    auto rangeOf = [](const ConfigQuestChestRecord* chest) {
        return std::pair(chest->MinStage, chest->MaxStage);
    };
    const ConfigQuestChestRecord* best = nullptr;  // of the stage's range, or else of the highest one
    bool bestHolds = false;
    for (const ConfigQuestChestRecord* chest : Records()) {
        if (chest->line != questLineName) continue;
        bool holds = chest->MinStage <= curStage && curStage <= chest->MaxStage;
        if (!best || holds > bestHolds || (holds == bestHolds && rangeOf(chest) > rangeOf(best))) {
            best = chest;
            bestHolds = holds;
        }
    }
    Chests chests;
    for (const ConfigQuestChestRecord* chest : Records())
        if (chest->line == questLineName && rangeOf(chest) == rangeOf(best)) chests.push_back(chest);
    std::ranges::stable_sort(chests, {}, &ConfigQuestChestRecord::needQuestPoint);
    return chests;
}

}  // namespace talvenor
