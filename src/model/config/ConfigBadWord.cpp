#include "model/config/ConfigBadWord.h"

#include <algorithm>

#include "engine/text/Strings.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

COLUMNS(ConfigBadWordRecord, word);
TABLE(ConfigBadWord);
TABLE(ConfigBadNickname);

void WordTable::RebuildIndex() {
    std::erase_if(records, [](const ConfigBadWordRecord* record) { return Trim(record->word).empty(); });
}

List<Text> ConfigBadWord::listBadWords() {
    const auto& table = *GameConfigManager::ConfigBadWord;
    if (!table.isLoaded) return {};
    List<Text> words = kEmpty;
    for (const ConfigBadWordRecord* record : table.Records()) words.push_back(Text(record->word));
    return words;
}

bool ConfigBadNickname::ContainsBadWord(std::string_view name) const {
    const std::string lower = ToLower(name);
    return std::ranges::any_of(Records(), [&](const ConfigBadNicknameRecord* bad) {
        return lower.find(ToLower(ReplaceAll(bad->word, " ", ""))) != lower.npos;
    });
}

bool ConfigBadNickname::ContainBadWord(std::string_view badWord) const {
    std::string text(badWord);
    std::erase(text, ' ');
    text = ToLower(text);
    for (const ConfigBadNicknameRecord* record : Records())
        if (ToLower(record->word).find(text) != std::string::npos) return true;
    return false;
}

}  // namespace talvenor
