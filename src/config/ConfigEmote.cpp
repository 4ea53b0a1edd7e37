/*
 * Registers the tables of emotes, countries, hero conversations and tips, and holds their lookups
 * that need more than a key. Conversations are cut into lines once by RebuildIndex and then handed
 * out in turn, with the position kept in the row itself. All callers therefore share one sequence
 * per hero.
 */
#include "config/ConfigEmote.h"

#include "config/Cells.h"
#include "config/Columns.h"
#include "engine/text/Strings.h"
#include "foundation/ExtensionMethods.h"

namespace talvenor {

COLUMNS(ConfigEmoteRecord, id, catalogItemId, title, icon, isDefault, gemPrice);
TABLE(ConfigEmote);
COLUMNS(ConfigCountryRecord, code, countryName, iconName);
TABLE(ConfigCountry);
COLUMNS(ConfigConversationRecord, id, name, conversation);
TABLE(ConfigConversation);
COLUMNS(ConfigTipRecord, id, tip);
TABLE(ConfigTip);

std::vector<int> ConfigEmote::GetDefaultEmotes() const {
    std::vector<int> ids;
    for (const ConfigEmoteRecord* emote : Records())
        if (emote->IsDefault()) ids.push_back(emote->id);
    return ids;
}

const std::string& ConfigConversationRecord::GetConversation() const {
    // Wraps on use, not after the last line: with two lines the third call finds idx at 2 and
    // returns to 0. This also covers a list that became shorter in a rebuild, which leaves idx as
    // it was. The list must hold at least one line.
    if (idx >= listConversation.size()) idx = 0;
    return listConversation[idx++];
}

void ConfigConversation::RebuildIndex() {
    for (ConfigConversationRecord* hero : records) {
        std::vector<std::string_view> lines = Split(hero->conversation, ';');
        // Split gives views into the cell; the list makes strings of its own from them.
        hero->listConversation.assign(lines.begin(), lines.end());
    }
}

std::string ConfigConversation::GetConversationbyHeroId(int id) const {
    const ConfigConversationRecord* hero = GetConfigByHeroId(id);
    return hero ? hero->GetConversation() : "";
}

const ConfigTipRecord* ConfigTip::GetRandom() const {
    auto tips = Records();
    return tips.empty() ? nullptr : tips[GenericExtension::rng().Int(0, static_cast<int>(tips.size()))];
}

}  // namespace talvenor
