#pragma once

#include <string>
#include <string_view>

#include "engine/core/Ref.h"
#include "engine/values/Text.h"

namespace talvenor {

class ClientDataPlayer;
class SceneObject;
struct ConfigHeroRecord;
struct ConfigSignatureItemRecord;
struct ItemInstance;

/// Texts and prices of signature items. Only one hero can carry each of them.
namespace SignatureItem {

/// The level of an item that isn't awake yet, also for the server and in the player's data.
constexpr int kNotActivated = -1;

/// Returns a text of an item. `part` is "_NAME", "_SKILLNAME", "_DESCRIPTION" or, for example, "_UNLOCK_10".
std::string TextOf(const ConfigSignatureItemRecord& item, std::string_view part);
/// Returns the name in the colour of the item's level, with "+7" at level 7.
std::string NameOf(const ConfigSignatureItemRecord& item, int level);
/// Fills `rows` with a HeroStatsUpComp for each stat that the item raises: by how much, and by which share.
void ShowStats(const Ref<SceneObject>& rows, const ConfigSignatureItemRecord& item,
               const ClientDataPlayer& owner, const ItemInstance& hero);
/// Fills `rows` in the same way with what changes between two levels of the item.
void ShowChanges(const Ref<SceneObject>& rows, const ConfigSignatureItemRecord& item, int from, int to);

/// The emblems that a level costs.
struct Price {
    Text emblem;
    int required = 0, owned = 0;
    int chests = 0;  // each can replace a missing emblem

    bool CanPay() const { return owned + chests >= required; }
};
Price PriceOf(const ConfigHeroRecord& hero, int level);

}  // namespace SignatureItem
}  // namespace talvenor
