#include "model/config/ConfigConversation.h"

#include "engine/text/Strings.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigConversationRecord, id, name, conversation);
TABLE(ConfigConversation);

const std::string& ConfigConversationRecord::GetConversation() const {
    if (idx >= listConversation.size()) idx = 0;
    return listConversation[idx++];
}

void ConfigConversation::RebuildIndex() {
    for (ConfigConversationRecord* hero : records) {
        std::vector<std::string_view> lines = Split(hero->conversation, ';');
        hero->listConversation.assign(lines.begin(), lines.end());
    }
}

std::string ConfigConversation::GetConversationbyHeroId(int id) const {
    const ConfigConversationRecord* hero = GetConfigByHeroId(id);
    return hero ? hero->GetConversation() : "";
}

}  // namespace talvenor
