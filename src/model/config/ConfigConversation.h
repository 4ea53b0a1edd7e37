#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// What a hero says in the idle scene, line by line.
struct ConfigConversationRecord {
    int id = 0;  // of the hero
    std::string name;
    std::string conversation;  // text keys, separated by ;

    std::vector<std::string> listConversation;
    mutable size_t idx = 0;  // of the next line

    /// Returns the text key of the next line. After the last line, the first one follows again.
    const std::string& GetConversation() const;
};

class ConfigConversation : public ZKConfigDataTable<ConfigConversationRecord, &ConfigConversationRecord::id> {
public:
    const ConfigConversationRecord* GetConfigByHeroId(int id) const { return GetRecordByIndex(id); }
    /// Returns the text key of the hero's next line, or an empty text if the hero has none.
    std::string GetConversationbyHeroId(int id) const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
