#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigBadWordRecord {
    std::string word;
};
using ConfigBadNicknameRecord = ConfigBadWordRecord;

/// Lists of words. Blank lines are no words: every text would contain them.
class WordTable : public ZKConfigDataTable<ConfigBadWordRecord, &ConfigBadWordRecord::word> {
protected:
    void RebuildIndex() override;
};

/// Words that the chat masks.
class ConfigBadWord : public WordTable {
public:
    /// Null until the table has been read.
    static List<Text> listBadWords();
};

/// Words that no name may contain.
class ConfigBadNickname : public WordTable {
public:
    const ConfigBadNicknameRecord* GetConfigByIndex(std::string_view word) const {
        return GetRecordByIndex(word);
    }
    /// Whether a name contains one, however that is written.
    bool HasWordIn(std::string_view name) const;
    /// Whether the text is part of a listed word, not the other way round.
    bool ContainBadWord(std::string_view badWord) const;
};

}  // namespace talvenor
