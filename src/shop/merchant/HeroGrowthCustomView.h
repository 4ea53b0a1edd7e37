#pragma once

#include "shop/merchant/HeroGrowthLadder.h"

namespace talvenor {

/// Growth packs for a hero of the player's choice. He may look at the packs of several heroes. Once he has
/// chosen one for the rest of the month, its packs are for sale.
class HeroGrowthCustomView : public HeroGrowthLadder {
public:
    bool IsOffered(const ClientDataPlayer& me) const override;
    bool HasNotice(const ClientDataPlayer& me) const override;
    void Draw(const ClientDataPlayer& me) override;
    void Seen(const ClientDataPlayer& me) override;
    /// Keeps the hero that is shown.
    void OnMore() override;

private:
    void DrawPacks(const ClientDataPlayer& me, const Text& hero, bool isKept);
    void ChooseHero();
    void SetSeen(const ClientDataPlayer& me);

    Text lastSelectedHero_;
    Asking ask_{this};
};

}  // namespace talvenor
