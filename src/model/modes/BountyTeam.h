#pragma once

#include <optional>
#include <vector>

#include "engine/values/List.h"
#include "model/heroes/ERace.h"

namespace talvenor {

struct BountyQuest;
struct ItemInstance;

/// A hero that can be sent on a bounty quest.
struct BountyCandidate {
    int heroId = 0;  // of the hero table
    int tier = -1;   // -1: an empty place
    ERace race{};

    /// Returns the hero that an item stands for, or nothing for other items.
    static std::optional<BountyCandidate> Of(const ItemInstance& hero);
};

/// The heroes that can be sent, the lowest tiers first. Requests name heroes by ids of the hero table, so
/// only the best of several copies counts.
class BountyCandidates {
public:
    explicit BountyCandidates(List<int> busy) : busy_(std::move(busy)) {}
    void Add(const ItemInstance& hero);
    void Remove(const List<int>& heroIds);
    const std::vector<BountyCandidate>& All() const { return all_; }
    const BountyCandidate* Find(int heroId) const;

private:
    List<int> busy_;
    std::vector<BountyCandidate> all_;
};

/// Which conditions of a quest a team fulfils. `team` has a place for each race that the quest asks for,
/// which may be empty.
struct BountyTeamCheck {
    int rarityFulfilled = 0;  // heroes who reach the quest's rarity, as far as they are needed
    std::vector<bool> races;  // for each that is required

    BountyTeamCheck(const BountyQuest& quest, const std::vector<BountyCandidate>& team);
    bool CanDepart(const BountyQuest& quest) const;
};

/// Finds a whole team for a quest, and prefers heroes of low tiers. Returns nothing if there is no such team.
std::optional<List<int>> AutoFillQuest(const BountyQuest& quest, const BountyCandidates& candidates);

}  // namespace talvenor
