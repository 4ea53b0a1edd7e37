#include "model/data/PFData.h"

#include <array>
#include <stdexcept>
#include <utility>

#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/describe/Equal.h"
#include "engine/describe/Json.h"
#include "engine/values/FindBy.h"
#include "model/data/KeyEvent.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/data/PlayerRecords.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/net/Debugger.h"
#include "model/shop/ShopPacks.h"

namespace talvenor {
namespace {

using Entity = SyncEntityName;

/// One of PlayerRecords, without its template parameters.
struct Place {
    int entity;
    const Description& (*section)();
    void* (*inSection)(PFData&);
    void* (*in)(PFData&);
};
template <class... Places>
constexpr auto Listed(RecordPlaces<Places...>) {
    return std::array{Place{
        Places::kEntity, &DescriptionOf<typename Places::Section>,
        [](PFData& data) -> void* { return &SectionIn(data.*Places::kSection); },
        [](PFData& data) -> void* { return &(SectionIn(data.*Places::kSection).*Places::kRecord); }}...};
}
constexpr auto kPlaces = Listed(PlayerRecords());

/// Returns the type of a record, from the description of its section.
const Type& TypeAt(const Place& place, PFData& data) {
    for (const Field& field : place.section().Fields())
        if (field.In(place.inSection(data)) == place.in(data)) return *field.type;
    throw std::logic_error(std::string(place.section().Name()) + " does not describe one of its records");
}

/// Replaces a record, or keeps the old one if the text can't be read. Returns the error.
std::string Replace(const Type& type, void* record, const Text& json) {
    if (json.IsNull()) return "nothing came";
    std::shared_ptr<void> before = type.container->take(record);
    std::string error = json.empty() ? "" : ReadJson(type, record, json);  // empty: removes the record
    if (!error.empty()) type.container->put(record, std::move(before));
    return error;
}

/// Replaces a record that must not be null. An empty text replaces it by a new record.
template <class Record>
std::string ReplaceOrRenew(std::shared_ptr<Record>& record, const Text& json, Record renewed) {
    if (!json.empty()) return Replace(TypeOf<std::shared_ptr<Record>>::value, &record, json);
    record = std::make_shared<Record>(std::move(renewed));
    return "";
}

/// Reads a whole section, which is held by value.
template <class Section>
std::string ReadSection(std::string_view json, Section& section) {
    auto read = FromJson<Section>(json);
    if (!read) return read.Error();
    section = std::move(*read);
    return "";
}

std::string Read(PFData& data, int entity, const Text& json) {
    switch (entity) {
        case Entity::EQUIPPED_GEAR:
            if (json.IsNull()) return "nothing came";
            return ReadSection(json.empty() ? "{}" : std::string_view(json), data.KeyEquippedGear);
        case Entity::SHOP_INVESTMENT_PACK_2:
            return ReplaceOrRenew(data.KeyShop.investmentPack2, json, {.isUnlimited = true});
        case Entity::SHOP_INVESTMENT_PACK_3:
            return ReplaceOrRenew(data.KeyShop.investmentPack3, json, {.isUnlimited = true});
        case Entity::SHOP_SUBSCRIPTION:
            return ReplaceOrRenew(data.KeyShop.subscriptionPack, json, {});
        default:
            const auto* place = FindBy(kPlaces, &Place::entity, entity);
            if (!place) return "Unknown entity name: " + std::to_string(entity) + ", value=" + json;
            return Replace(TypeAt(*place, data), place->in(data), json);
    }
}

/// The sections that the account service keeps as documents, in the order they are read.
struct Document {
    std::string_view key;
    std::string (*read)(PFData&, std::string_view json);
    std::string (*write)(const PFData&);
};
template <auto Section>
constexpr Document MakeDocument(std::string_view key) {
    return {key,
            [](PFData& data, std::string_view json) { return ReadSection(json, SectionIn(data.*Section)); },
            [](const PFData& data) { return ToJson(SectionIn(data.*Section)); }};
}

using Key = PFPlayerDataKey;
constexpr Document kDocuments[] = {MakeDocument<&PFData::KeyFormation>(Key::FORMATION),
                                   MakeDocument<&PFData::KeyReward>(Key::REWARD),
                                   MakeDocument<&PFData::KeyEquippedGear>(Key::EQUIPPED_GEAR),
                                   MakeDocument<&PFData::KeyShop>(Key::SHOP),
                                   MakeDocument<&PFData::KeyActivity>(Key::ACTIVITY),
                                   MakeDocument<&PFData::KeyUndefinedMailBox>(Key::UNDEFINED_MAILBOX),
                                   MakeDocument<&PFData::KeyBattleLog>(Key::BATTLE_LOG),
                                   MakeDocument<&PFData::KeyGameMode>(Key::GAME_MODE),
                                   MakeDocument<&PFData::KeyBigOffer>(Key::BIG_OFFER),
                                   MakeDocument<&PFData::KeyFriend>(Key::FRIEND),
                                   MakeDocument<&PFData::KeyBattlePass>(Key::BATTLE_PASS),
                                   MakeDocument<&PFData::KeyClan>(Key::CLAN),
                                   MakeDocument<&PFData::KeyEvent>(Key::EVENT),
                                   MakeDocument<&PFData::KeyMatrix>(Key::MATRIX_GAME_MODE),
                                   MakeDocument<&PFData::KeyElderTree>(Key::ELDER_TREE),
                                   MakeDocument<&PFData::KeyTrailAscension>(Key::TRAIL_ASCENSION),
                                   MakeDocument<&PFData::KeyAds>(Key::ADS)};

}  // namespace

PFData::PFData() : KeyEvent(std::make_shared<talvenor::KeyEvent>()) {}

std::vector<int> PFData::Sync(const SyncPlayerDataReceipt& receipt) {
    std::vector<int> replaced;
    for (const auto& [entity, json] : receipt.JsonEntities) {
        if (entity == Entity::PROFILE) continue;  // not part of the sections
        const std::string error = Read(*this, entity, json);
        if (error.empty())
            replaced.push_back(entity);
        else
            Debugger::WriteError("Player data {0}: {1}", Entity::Names().NameOf(entity), error);
    }
    return replaced;
}

std::vector<int> PFData::UpdateFrom(const PFData& now) {
    PFData before = std::exchange(*this, now);
    std::vector<int> changed;
    for (const Place& place : kPlaces)
        if (!IsEqual(TypeAt(place, *this), place.in(before), place.in(*this)))
            changed.push_back(place.entity);
    if (!IsEqual(before.KeyEquippedGear, KeyEquippedGear)) changed.push_back(Entity::EQUIPPED_GEAR);
    return changed;
}

void PFData::ReadDocument(std::string_view key, std::string_view json) {
    const auto* document = FindBy(kDocuments, &Document::key, key);
    if (!document || json.empty()) return;
    const auto offer = KeyEvent->EventOffer;
    if (const std::string error = document->read(*this, json); !error.empty())
        Debugger::WriteError("Player data {0}: {1}", key, error);
    KeyEvent->EventOffer = offer;
}

Map<Text, Text> PFData::WriteDocuments() const {
    Map<Text, Text> documents = kEmpty;
    for (const Document& document : kDocuments) documents[document.key] = document.write(*this);
    return documents;
}

}  // namespace talvenor
