#pragma once

#include "shop/merchant/HeroGrowthLadder.h"

namespace talvenor {

/// Growth packs for a hero of the player's choice. The player can look at the packs of several heroes. After
/// choosing one of them for the rest of the month, the player can buy its packs.
class HeroGrowthCustomView : public HeroGrowthLadder {
public:
    bool IsOffered(const ClientDataPlayer& me) const override;
    bool HasNotice(const ClientDataPlayer& me) const override;
    std::string TabName(const ClientDataPlayer& me) const override;
    void Draw(const ClientDataPlayer& me) override;
    void Seen(const ClientDataPlayer& me) override;
    /// Lets the player choose a hero, or keep the hero that is shown for the rest of the month.
    void OnMore() override;

private:
    void DrawPacks(const ClientDataPlayer& me, const Text& hero, bool isKept);
    void ChooseHero();
    void SetSeen(const ClientDataPlayer& me);

    Text lastSelectedHero_;
    RequestSender ask_{this};
};

}  // namespace talvenor
