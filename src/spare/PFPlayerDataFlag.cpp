#include "spare/PFPlayerDataFlag.h"

#include <iterator>

#include "model/data/PFPlayerDataKey.h"

namespace talvenor {

List<Text> PFPlayerDataFlag::ConvertToUserDataNames(int flags) {
    using Key = PFPlayerDataKey;
    static constexpr std::string_view kKeys[] = {
        Key::ACCOUNT,           Key::REWARD,     Key::FORMATION,
        Key::EQUIPPED_GEAR,     Key::SHOP,       Key::ACTIVITY,
        Key::UNDEFINED_MAILBOX, Key::BATTLE_LOG, Key::GAME_MODE,
        Key::VERSION,           Key::BIG_OFFER,  Key::FRIEND,
        Key::BATTLE_PASS,       Key::CLAN,       Key::EVENT,
        Key::MATRIX_GAME_MODE,  Key::ELDER_TREE, Key::TRAIL_ASCENSION,
        Key::CASTLE_LORD,       Key::ADS};
    List<Text> names = kEmpty;
    for (size_t bit = 0; bit < std::size(kKeys); ++bit)
        if (flags & 1 << bit) names.push_back(kKeys[bit]);
    return names;
}

}  // namespace talvenor
