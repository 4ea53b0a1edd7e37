#include <unordered_set>

#include "Answers.h"
#include "Owned.h"
#include "engine/math/Random.h"
#include "model/data/KeyEquippedGear.h"
#include "model/data/PFHero.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GearEnhancement.h"
#include "model/items/GearRules.h"
#include "model/net/messages/GearMessages.h"

// Upgrades that make a gear better than others of its kind.
namespace talvenor::backend {
namespace {

ItemInstance& GearOf(StoredPlayer& player, std::string_view instanceId) {
    ItemInstance* item = player.items.Find(instanceId);
    if (!item) throw Refusal{Error::GEAR_NOT_EXIST};
    if (!GearRules::RowOf(*item)) throw Refusal{Error::THIS_IS_NOT_A_GEAR};
    if (item->RemainingUses) throw Refusal{Error::NOT_A_UNSTACK_GEAR};
    return *item;
}

/// Uses up `quantity` of an item, and returns the points that they give.
int64_t ConsumeForPoints(StoredPlayer& player, const Text& instanceId, int quantity) {
    ItemInstance* item = player.items.Find(instanceId);
    if (!item || quantity < 1 || item->FindRemainQuantity() < quantity)
        throw Refusal{Error::NOT_ENOUGH_GEAR_MATERIAL};
    const int64_t points = GearEnhancement::PointsOf(*item);
    if (points == 0) throw Refusal{Error::WRONG_REQUEST};
    if (item->FindRemainQuantity() > quantity)
        item->RemainingUses = item->FindRemainQuantity() - quantity;
    else
        player.items.Remove(instanceId);
    return points * quantity;
}

HeroEnhanceGearResponse Enhance(StoredPlayer& player, const HeroEnhanceGearRequest& request) {
    if (request.gearMaterials.size() != request.gearQuantities.size() ||
        request.itemTokens.size() != request.itemQuantities.size() ||
        request.GetNumOfItemInstance() > GearEnhancement::kMaxMaterials)
        throw Refusal{Error::WRONG_REQUEST};
    HeroOf(player, request.heroInstanceId);
    const ItemInstance& before = GearOf(player, request.gearInstanceId);
    if (GearEnhancement::PointsToNextStar(before, PFGear::GetStar(before)) == 0)
        throw Refusal{Error::WRONG_REQUEST};

    // The gear itself and gear that heroes wear can't be used up.
    std::unordered_set<Text> kept =
        player.Section<KeyEquippedGear>(SyncEntityName::EQUIPPED_GEAR).GetALLEquippedGears();
    kept.insert(request.gearInstanceId);
    int64_t points = 0;
    for (const auto& [ids, quantities] : {std::pair{&request.gearMaterials, &request.gearQuantities},
                                          {&request.itemTokens, &request.itemQuantities}})
        for (size_t i = 0; i < ids->size(); ++i) {
            if (!kept.insert((*ids)[i]).second) throw Refusal{Error::GEAR_ALREADY_EQUIPPED};
            points += ConsumeForPoints(player, (*ids)[i], (*quantities)[i]);
        }
    Pay(player, "GO", points * GearEnhancement::kGoldForPoint);

    ItemInstance& gear = GearOf(player, request.gearInstanceId);
    const auto [star, rest] = GearEnhancement::After(gear, points);
    PFGear::SetStar(gear, star);
    PFGear::SetEnhancementPoint(gear, GearEnhancement::PointsToNextStar(gear, star) > 0 ? rest : 0);
    player.CountAction("ENHANCE_GEAR");
    return {};
}

EnhanceGearStoneResponse Strengthen(StoredPlayer& player, const EnhanceGearStoneRequest& request) {
    const ItemInstance& before = GearOf(player, request.gearInstanceId);
    if (!GearRules::IsUltimate(before)) throw Refusal{Error::GEAR_ENHANCE_STONE_RARITY};
    const int tier = PFGear::GetEnhanceStone(before);
    if (tier >= GearRules::kMaxTiers) throw Refusal{Error::GEAR_MAX_TIER};
    Use(player, GearRules::StoneFor(before), 1, Error::NOT_ENOUGH_ITEM_MATERIAL);
    PFGear::SetEnhanceStone(GearOf(player, request.gearInstanceId), tier + 1);
    return {};
}

// The race that a gear had before its last reset waits in the session, in case the player wants it back.

const SavedKey kFormerRace("formerRaceOf/");

/// Returns the gear whose race was reset last, or an empty text.
std::string LastReset(const StoredPlayer& player) {
    for (const auto& [key, race] : player.session)
        if (key.starts_with(kFormerRace.text)) return key.substr(kFormerRace.text.size());
    return "";
}

ResetRaceGearResponse ResetRace(StoredPlayer& player, const ResetRaceGearRequest& request) {
    const ERace old = PFGear::GetRaceBonus(GearOf(player, request.gearInstanceId));
    if (old == ERace::None || old == ERace::All) throw Refusal{Error::GEAR_RACE_NOT_EXISTED};
    Use(player, "RESET_SCROLL", 1, Error::ITEM_NOT_ENOUGH_QUANTITY);
    ERace race = old;
    while (race == old) race = GameShareUtils::GetRaceByIndex(Random::Battle().Int(0, 8));
    PFGear::SetRaceBonus(GearOf(player, request.gearInstanceId), race);
    player.session.Remove(kFormerRace + LastReset(player));
    player.session[kFormerRace + request.gearInstanceId] = static_cast<int>(old);
    return {.race = race};
}

RevertRaceGearResponse RevertRace(StoredPlayer& player, const RevertRaceGearRequest&) {
    const std::string gear = LastReset(player);
    if (gear.empty()) throw Refusal{Error::REVERT_RACE_GEAR_FAILED};
    const auto race = static_cast<ERace>(player.session.Get(kFormerRace + gear));
    PFGear::SetRaceBonus(GearOf(player, gear), race);
    player.session.Remove(kFormerRace + gear);
    return {.race = race};
}

const Answers answers(Enhance, Strengthen, ResetRace, RevertRace);

}  // namespace
}  // namespace talvenor::backend
