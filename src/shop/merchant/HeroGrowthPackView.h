#pragma once

#include "shop/merchant/HeroGrowthLadder.h"

namespace talvenor {

/// The growth packs of one of the month's heroes. Each step has a free pack and one for sale.
class HeroGrowthPackView : public HeroGrowthLadder {
public:
    int place = 0;  // among the heroes of the month

    bool IsOffered(const ClientDataPlayer& me) const override;
    bool HasNotice(const ClientDataPlayer& me) const override;
    std::string TabName(const ClientDataPlayer& me) const override { return NameOf(HeroOf(me)); }
    void Draw(const ClientDataPlayer& me) override;
    void Seen(const ClientDataPlayer& me) override;

    /// Adds a section for each hero of the month that has none yet, because the publisher may feature many.
    static void AddMissing(SceneObject& sections, const ClientDataPlayer& me);

private:
    /// Returns the hero at `place`; empty if there are fewer heroes.
    static Text HeroAt(int place, const ClientDataPlayer& me);
    Text HeroOf(const ClientDataPlayer& me) const { return HeroAt(place, me); }
    void ClaimFree(const Text& hero, const PackageInfo& pack);
};

}  // namespace talvenor
