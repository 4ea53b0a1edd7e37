#include "Equipment.h"

#include <algorithm>

#include "Answers.h"
#include "Owned.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEquippedGear.h"
#include "model/data/PFHero.h"
#include "model/data/SyncEntityName.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GearRules.h"
#include "model/net/messages/GearMessages.h"
#include "model/net/messages/HeroMessages.h"

namespace talvenor::backend {
namespace {

/// Puts a gear back on its stack, if it has no stars or other properties of its own.
void PutOnStack(StoredPlayer& player, const Text& id) {
    const ItemInstance* item = player.items.Find(id);
    const auto* gear = item ? GearRules::RowOf(*item) : nullptr;
    if (!gear || gear->unstackCatalogId != item->ItemId || !PFGear::CanStackMe(*item)) return;
    player.items.Remove(Text(id));
    player.AddItem(gear->stackCatalogId);
}

template <class Change>
void Save(StoredPlayer& player, Change change) {
    player.Edit<KeyEquippedGear>(SyncEntityName::EQUIPPED_GEAR, [&](auto& equipment) {
        const auto before = equipment.GetALLEquippedGears();
        change(equipment);
        const auto worn = equipment.GetALLEquippedGears();
        for (const Text& id : before)
            if (!worn.contains(id)) PutOnStack(player, id);
        // The client expects the holders in the first places, without gaps.
        for (auto& [artifact, holders] : equipment.EquipedArtifactOfHero) holders->SortList();
    });
}

template <class Slots>
Slots& SlotsOf(Map<Text, std::shared_ptr<Slots>>& all, const Text& key) {
    auto& slots = all[key];
    if (!slots) slots = std::make_shared<Slots>();
    return *slots;
}

// gear

bool CanWear(const ItemInstance& hero, const ConfigGearRecord& gear) {
    const auto* record = HeroHelper::RowOf(hero);
    return record && std::ranges::any_of(record->Classes(), [&](EClass one) {
               return std::ranges::count(gear.HeroClazzes, one) > 0;
           });
}

/// Takes a gear off its stack before a hero wears it, because it can get stars of its own then.
Text Unstack(StoredPlayer& player, const ItemInstance& item, const ConfigGearRecord& gear) {
    if (!item.RemainingUses) return item.ItemInstanceId;
    Use(player, gear.stackCatalogId, 1, Error::GEAR_NOT_EXIST);
    return player.AddItem(gear.unstackCatalogId).ItemInstanceId;
}

/// Puts a gear on a hero, and returns the one that it replaces.
Text PutOn(StoredPlayer& player, KeyEquippedGear& equipment, const Text& hero, const Text& gearId) {
    const ItemInstance* item = player.items.Find(gearId);
    if (!item) throw Refusal{Error::GEAR_NOT_EXIST};
    const auto* gear = GearRules::RowOf(*item);
    if (!gear) throw Refusal{Error::THIS_IS_NOT_A_GEAR};
    if (!CanWear(HeroOf(player, hero), *gear)) throw Refusal{Error::WRONG_EQUIP_GEAR_CLAZZ};

    Text id = Unstack(player, *item, *gear);
    for (auto& [other, worn] : equipment.EquippedOfHeroes) worn->Remove(id);
    auto& worn = SlotsOf(equipment.EquippedOfHeroes, hero);
    const int place = GameShareUtils::ConvertGearTypeToIndex(gear->GearType);
    Text former = worn.Get(place);
    worn.Set(place, id);
    return former;
}

HeroEquipGearsResponse Equip(StoredPlayer& player, const HeroEquipGearsRequest& request) {
    if (request.IsDuplicate()) throw Refusal{Error::DUPLICATE_PARAMS};
    Save(player, [&](KeyEquippedGear& equipment) {
        for (const Text& id : request.gearInstanceIds) PutOn(player, equipment, request.heroInstanceId, id);
    });
    return {};
}

/// Puts a gear on a hero. If another hero wore it, the two exchange their gear, as long as both can wear it.
HeroChangeGearResponse Change(StoredPlayer& player, const HeroChangeGearRequest& request) {
    Save(player, [&](KeyEquippedGear& equipment) {
        const Text& hero = request.heroInstanceId;
        const Text owner = equipment.FindOwnerHero(request.gearInstanceId);
        const Text former = PutOn(player, equipment, hero, request.gearInstanceId);
        const ItemInstance *other = player.items.Find(owner), *gear = player.items.Find(former);
        const auto* row = gear ? GearRules::RowOf(*gear) : nullptr;
        if (other && row && owner != hero && CanWear(*other, *row)) PutOn(player, equipment, owner, former);
    });
    return {};
}

// artifacts, which several heroes share

void UnequipArtifact(KeyEquippedGear& equipment, const Text& hero) {
    SlotsOf(equipment.EquippedOfHeroes, hero).Set(EquippedGears::INDEX_ARTIFACT, nullptr);
    for (auto& [artifact, holders] : equipment.EquipedArtifactOfHero) holders->Remove(hero);
}

ItemInstance& ArtifactOf(StoredPlayer& player, std::string_view instanceId) {
    ItemInstance* item = player.items.Find(instanceId);
    if (!item) throw Refusal{Error::ARTIFACT_NOT_EXIST};
    if (item->ItemClass != "Artifact") throw Refusal{Error::THIS_IS_NOT_AN_ARTIFACT};
    if (!PFArtifact::IsUnlocked(*item)) throw Refusal{Error::LOCKED_ARTIFACT};
    return *item;
}

/// Adds a star to an artifact, for some of its fragments. The stack holds the artifact itself, too, so one
/// piece has to stay.
EnhanceArtifactResponse EnhanceArtifact(StoredPlayer& player, const EnhanceArtifactRequest& request) {
    ItemInstance& artifact = ArtifactOf(player, request.artifactInstanceId);
    const int star = PFArtifact::GetStar(artifact) + 1;
    const auto* cost = GameConfigManager::ConfigArtifactEnhance->GetRecordByIndex(star);
    if (!cost) throw Refusal{Error::ARTIFACT_MAX_STAR};
    const int left = artifact.FindRemainQuantity() - cost->fragmentRequired;
    if (left < 1) throw Refusal{Error::NOT_ENOUGH_ARTIFACT_FRAGMENT};
    Pay(player, "GO", cost->goldRequired);
    artifact.RemainingUses = left;
    PFArtifact::SetStar(artifact, star);
    return {};
}

/// Gives the hero a place among the artifact's holders. The hero who had this place loses it.
HeroChangeArtifactResponse TakeArtifact(StoredPlayer& player, const HeroChangeArtifactRequest& request) {
    const Text& hero = HeroOf(player, request.heroInstanceId).ItemInstanceId;
    const auto item = std::make_shared<ItemInstance>(ArtifactOf(player, request.artifactInstanceId));
    const auto* artifact = GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(item->ItemId);
    const int places = artifact ? artifact->AttributeAt(PFArtifact::GetStar(*item)).canEquiped : 0;
    if (request.slot < 0 || request.slot >= std::min(places, HeroEquipedArtifact::COUNT))
        throw Refusal{Error::INVALID_ARTIFACT_SLOT};

    Save(player, [&](KeyEquippedGear& equipment) {
        auto& holders = SlotsOf(equipment.EquipedArtifactOfHero, item->ItemId);
        Text former = holders.equips[request.slot];
        if (!former.empty()) UnequipArtifact(equipment, former);
        UnequipArtifact(equipment, hero);
        holders.Set(request.slot, hero);
        SlotsOf(equipment.EquippedOfHeroes, hero).Set(EquippedGears::INDEX_ARTIFACT, item->ItemInstanceId);
    });
    return {};
}

void TakeOff(StoredPlayer& player, const Text& hero, const List<Text>& ids, int error) {
    HeroOf(player, hero);
    Save(player, [&](KeyEquippedGear& equipment) {
        auto& worn = SlotsOf(equipment.EquippedOfHeroes, hero);
        for (const Text& id : ids) {
            if (id.empty() || !worn.IsContains(id)) throw Refusal{error};
            if (id == worn.Get(EquippedGears::INDEX_ARTIFACT)) UnequipArtifact(equipment, hero);
            worn.Remove(id);
        }
    });
}

HeroRemoveGearResponse Remove(StoredPlayer& player, const HeroRemoveGearRequest& request) {
    if (request.IsDuplicate()) throw Refusal{Error::DUPLICATE_PARAMS};
    TakeOff(player, request.heroInstanceId, request.gearInstanceIds, Error::EQUIPPED_GEAR_NOT_EXIST);
    return {};
}
HeroRemoveArtifactResponse RemoveArtifact(StoredPlayer& player, const HeroRemoveArtifactRequest& request) {
    TakeOff(player, request.heroInstanceId, {request.artifactInstanceId}, Error::EQUIPPED_ARTIFACT_NOT_EXIST);
    return {};
}

SkinEquipResponse WearSkin(StoredPlayer& player, const SkinEquipRequest& request) {
    const ItemInstance& hero = HeroOf(player, request.heroInstanceId);
    const auto* record = HeroHelper::RowOf(hero);
    const auto* skin = GameConfigManager::configHeroSkin->GetConfigRecordById(request.skinId);
    const bool isOwn = skin && record && skin->heroId == record->id && player.FindItem(skin->catalogId);
    if (request.skinId != 0 && !isOwn) throw Refusal{Error::WRONG_REQUEST};
    Save(player, [&](KeyEquippedGear& equipment) {
        equipment.SetSkinEquippedByHero(request.heroInstanceId, request.skinId);
    });
    return {};
}

const Answers answers(Equip, Change, Remove, EnhanceArtifact, TakeArtifact, RemoveArtifact, WearSkin);

}  // namespace

void UnequipAll(StoredPlayer& player, const Text& hero) {
    Save(player, [&](KeyEquippedGear& equipment) {
        UnequipArtifact(equipment, hero);
        equipment.EquippedOfHeroes.Remove(hero);
    });
}

}  // namespace talvenor::backend
