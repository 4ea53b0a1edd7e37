#pragma once

#include <string>
#include <string_view>

#include "engine/values/Text.h"

namespace talvenor {

class ClientDataPlayer;
struct ConfigHeroRecord;
struct ConfigSignatureItemRecord;
struct ItemInstance;

/// What the screens tell about the item that only one hero can carry.
namespace SignatureItem {

/// The level of an item that isn't awake yet, also for the server and in the player's data.
constexpr int kAsleep = -1;

/// Returns a text of an item. `part` is "_NAME", "_SKILLNAME", "_DESCRIPTION" or such as "_UNLOCK_10".
std::string TextOf(const ConfigSignatureItemRecord& item, std::string_view part);
/// The name in the colour of its level, with "+7".
std::string NameOf(const ConfigSignatureItemRecord& item, int level);
/// A line for each stat that it raises: "Health: 5% (+320)".
std::string Stats(const ConfigSignatureItemRecord& item, const ClientDataPlayer& owner,
                  const ItemInstance& hero);
/// The same on the way to the next level: "Health: 5% > 6%".
std::string Changes(const ConfigSignatureItemRecord& item, int from, int to);

/// The emblems that a level costs.
struct Price {
    Text emblem;
    int required = 0, owned = 0;
    int chests = 0;  // each can stand for one that is missing

    bool CanPay() const { return owned + chests >= required; }
};
Price PriceOf(const ConfigHeroRecord& hero, int level);

}  // namespace SignatureItem
}  // namespace talvenor
