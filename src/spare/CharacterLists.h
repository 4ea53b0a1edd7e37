#pragma once

#include <memory>
#include <span>
#include <vector>

namespace talvenor {

class CharacterData;

namespace CharacterLists {

using Characters = std::vector<std::shared_ptr<CharacterData>>;

Characters GetRandomCharacters(int count);
/// One entry for each id, empty where the table has none.
Characters GetCharactersByIds(std::span<const int> ids);

}  // namespace CharacterLists
}  // namespace talvenor
