#include "model/config/ConfigEmote.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigEmoteRecord, id, catalogItemId, title, icon, isDefault, gemPrice);
TABLE(ConfigEmote);

std::vector<int> ConfigEmote::GetDefaultEmotes() const {
    std::vector<int> ids;
    for (const ConfigEmoteRecord* emote : Records())
        if (emote->IsDefault()) ids.push_back(emote->id);
    return ids;
}

}  // namespace talvenor
