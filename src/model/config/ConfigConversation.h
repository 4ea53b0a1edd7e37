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

    /// The next line; the first again after the last.
    const std::string& GetConversation() const;
};

class ConfigConversation : public ZKConfigDataTable<ConfigConversationRecord, &ConfigConversationRecord::id> {
public:
    const ConfigConversationRecord* GetConfigByHeroId(int id) const { return GetRecordByIndex(id); }
    /// Empty for a hero without lines.
    std::string GetConversationbyHeroId(int id) const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
