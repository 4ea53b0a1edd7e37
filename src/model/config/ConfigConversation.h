#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// What a hero says in the idle scene, line by line.
struct ConfigConversationRecord {
    int id = 0;  // of the hero
    std::string name;
    std::string conversation;  // lines separated by ;

    std::vector<std::string> listConversation;
    mutable size_t idx = 0;  // of the next line

    /// Returns the next line. After the last line, it begins again with the first.
    const std::string& GetConversation() const;
};

class ConfigConversation : public ZKConfigDataTable<ConfigConversationRecord, &ConfigConversationRecord::id> {
public:
    const ConfigConversationRecord* GetConfigByHeroId(int id) const { return GetRecordByIndex(id); }
    /// Returns the hero's next line, or an empty text if the hero has none.
    std::string GetConversationbyHeroId(int id) const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
