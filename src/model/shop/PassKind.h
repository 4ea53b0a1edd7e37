#pragma once

#include <array>
#include <memory>
#include <string>

#include "engine/describe/Enum.h"
#include "model/config/ConfigBattlePass.h"
#include "model/shop/BattlePass.h"

namespace talvenor {

struct KeyBattlePass;

/// The three battle passes, which run at the same time.
ENUM(BattlePassType, int, HEROIC, CRUSADE, GLORIUS)

/// How a battle pass differs from the others. Texts, rewards and requests use the name of its type: "HEROIC".
struct PassKind {
    BattlePassType type{};
    std::shared_ptr<BattlePass> KeyBattlePass::*record = nullptr;
    int entity = 0;  // a SyncEntityName
    const ConfigBattlePass::Levels& (*levels)() = nullptr;
    int (*maxLevel)() = nullptr;
    const char* decor = "";

    std::string Alias() const { return std::string(ToString(type)); }
    /// Returns the key of the pass's points in rewards.
    std::string PointCode() const { return Alias() + "_POINT"; }
    /// Returns the pass as a product of the store.
    const ConfigBattlePassIAPRecord& Product() const;
    /// Returns the levels whose reward can be claimed. `canClaim` is &BattlePass::CanClaimFree or
    /// CanClaimPaid.
    List<int> Waiting(const BattlePass& pass, bool (BattlePass::*canClaim)(int level) const) const;

    static const std::array<PassKind, 3>& All();
    static const PassKind& Of(BattlePassType type) { return All()[static_cast<int>(type)]; }
    /// Returns the pass with this name, or null if there is none.
    static const PassKind* Find(std::string_view alias);
};

}  // namespace talvenor
