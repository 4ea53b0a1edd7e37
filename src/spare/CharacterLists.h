#pragma once

#include <memory>
#include <span>
#include <vector>

namespace talvenor {

class CharacterData;

namespace CharacterLists {

using Characters = std::vector<std::shared_ptr<CharacterData>>;

Characters GetRandomCharacters(int count);
/// Returns an entry for each id. It is null if the table has no such id.
Characters GetCharactersByIds(std::span<const int> ids);

}  // namespace CharacterLists
}  // namespace talvenor
