#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigBadWordRecord {
    std::string word;
};
using ConfigBadNicknameRecord = ConfigBadWordRecord;

/// A list of words. Blank lines are left out, or else every text would contain them.
class WordTable : public ZKConfigDataTable<ConfigBadWordRecord, &ConfigBadWordRecord::word> {
protected:
    void RebuildIndex() override;
};

/// Words that the chat masks.
class ConfigBadWord : public WordTable {
public:
    /// Returns the words, or null until the table has been read.
    static List<Text> listBadWords();
};

/// Words that the names of players and of saved teams may not contain.
class ConfigBadNickname : public WordTable {
public:
    const ConfigBadNicknameRecord* GetConfigByIndex(std::string_view word) const {
        return GetRecordByIndex(word);
    }
    /// Returns whether a name contains one of the words, in upper or lower case.
    bool ContainsBadWord(std::string_view name) const;
    /// Returns whether the text is part of a listed word, not whether it contains one.
    bool ContainBadWord(std::string_view badWord) const;
};

}  // namespace talvenor
