#include "model/data/PFHero.h"

#include "model/net/Debugger.h"

namespace talvenor {
namespace {

void SetAtLeast(int lowest, ItemInstance& item, std::string_view key, int value, std::string_view refusal) {
    if (value >= lowest)
        item.SetInt(key, value);
    else
        Debugger::WriteError(refusal, value);
}

}  // namespace

void PFHero::SetLevel(ItemInstance& hero, int newLevel) {
    SetAtLeast(1, hero, "lv", newLevel, "SET HERO LV <= 0, {0}");
}
void PFHero::SetTier(ItemInstance& hero, int newTier) {
    SetAtLeast(0, hero, "t", newTier, "SET HERO TIER < 0, {0}");
}
void PFHero::SetDivision(ItemInstance& hero, int newDivision) {
    SetAtLeast(0, hero, "d", newDivision, "SET HERO DIVISION < 0, {0}");
}
void PFHero::SetSignature(ItemInstance& hero, int newLevel) {
    SetAtLeast(-1, hero, "sig", newLevel, "SET HERO SIGNATURE < -1, {0}");
}
void PFHero::SetSkinId(ItemInstance& hero, int skinId) {
    SetAtLeast(0, hero, "skin", skinId, "SET HERO SKIN < 0, {0}");
}

void PFHeroTrial::SetGearInfo(ItemInstance& hero, const Text& gearInfo) {
    if (gearInfo.empty()) return Debugger::WriteError("SET HERO TRIAL GEAR NULL");
    hero.SetString("g", gearInfo);
}

void PFGear::SetEnhancementPoint(ItemInstance& gear, int newEnhancementPoint) {
    SetAtLeast(0, gear, "ep", newEnhancementPoint, "SET GEAR ENHANCEMENT POINT <= 0, {0}");
}
void PFGear::SetStar(ItemInstance& gear, int newStar) {
    SetAtLeast(0, gear, "star", newStar, "SET GEAR STAR <= 0, {0}");
}
void PFGear::SetEnhanceStone(ItemInstance& gear, int newTier) {
    SetAtLeast(0, gear, "stone", newTier, "SET GEAR TIER <= 0, {0}");
}
void PFArtifact::SetStar(ItemInstance& artifact, int newStar) {
    SetAtLeast(0, artifact, "star", newStar, "SET ARTIFACT STAR <= 0,{0}");
}

}  // namespace talvenor
