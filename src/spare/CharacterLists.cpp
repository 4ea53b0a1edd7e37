/*
 * Creates new character data from rows of the hero table, either drawn at random or looked up by
 * id. The table must be loaded before either function is called.
 */
#include "spare/CharacterLists.h"

#include "battle/units/CharacterData.h"
#include "engine/math/Random.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

CharacterLists::Characters CharacterLists::GetRandomCharacters(int count) {
    const auto rows = GameConfigManager::configHero->Records();
    Characters characters;
    // Rows are drawn independently, so a hero can appear more than once. An empty table gives an
    // empty list.
    for (int i = 0; i < count && !rows.empty(); ++i) {
        const int row = Random::Battle().Int(0, static_cast<int>(rows.size()));
        characters.push_back(std::make_shared<CharacterData>(rows[row]->id));
    }
    return characters;
}

CharacterLists::Characters CharacterLists::GetCharactersByIds(std::span<const int> ids) {
    Characters characters;
    for (const int id : ids) {
        const bool isKnown = GameConfigManager::configHero->GetConfigRecordById(id);
        // A null entry keeps the results in step with the ids: the third result belongs to the
        // third id.
        characters.push_back(isKnown ? std::make_shared<CharacterData>(id) : nullptr);
    }
    return characters;
}

}  // namespace talvenor
