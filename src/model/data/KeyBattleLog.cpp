#include "model/data/KeyBattleLog.h"

#include "engine/describe/Describe.h"
#include "engine/values/FindBy.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/data/CreateRecords.h"

namespace talvenor {

DESCRIBE(KeyBattleLog, Member<&Self::camp>("1"), Member<&Self::tower>("2"), Member<&Self::arena>("3"),
         Member<&Self::tournament>("4"), Member<&Self::castleLord>("5"));

KeyBattleLog::KeyBattleLog() { CreateRecords(*this); }

namespace {

/// Adds an entry at the front, and removes at most one old entry, so a longer log from older data keeps its
/// length.
template <class Entry>
void Insert(List<Entry>& log, const Entry& entry) {
    log.insert(log.begin(), entry);
    if (log.Count() > KeyBattleLog::MAX_LOG) log.RemoveAt(KeyBattleLog::MAX_LOG);
}

template <class Section>
Section& Of(std::shared_ptr<Section>& section) {
    if (!section) section = std::make_shared<Section>();
    return *section;
}

MatchLog ToMatchLog(const List<KeyBattleLog::Log>& battles) {
    return {{0, battles[0]}, {1, battles[1]}, {2, battles[2]}};
}

}  // namespace

void KeyBattleLog::InsertCampaignLog(const Log& battle) { Insert(Of(camp).battleLog, battle); }
void KeyBattleLog::InsertTowerLog(const Log& battle) { Insert(Of(tower).battleLog, battle); }
void KeyBattleLog::InsertArenaLog(const Log& battle) { Insert(Of(arena).battleLog, battle); }

bool KeyBattleLog::InsertTournamentLog(const List<Log>& match) {
    if (match.size() < 3) return false;
    Insert(Of(tournament).teamBattleLog, ToMatchLog(match));
    return true;
}
bool KeyBattleLog::InsertCastleLordLog(const List<Log>& match, int castleId) {
    if (match.size() < 3) return false;
    Insert(Of(castleLord).teamBattleLog[castleId], ToMatchLog(match));
    return true;
}

KeyBattleLog::Log KeyBattleLog::FindBattleLogById(GameMode mode, int64_t battleId) const {
    const auto find = [&](const auto& section) -> Log {
        return section ? FindBy(section->battleLog, &PFBattleLogInfo::battleId, battleId) : nullptr;
    };
    switch (mode) {
        case GameMode::CAMPAIGN:
            return find(camp);
        case GameMode::TOWER:
            return find(tower);
        case GameMode::ARENA:
            return find(arena);
        case GameMode::TOURNAMENT:
            return find(tournament);
        default:
            return nullptr;
    }
}

}  // namespace talvenor
