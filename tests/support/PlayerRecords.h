#pragma once

#include <vector>

#include "engine/describe/Description.h"
#include "engine/describe/TypeOf.h"
#include "model/data/KeyEvent.h"
#include "model/data/PFData.h"

namespace talvenor {

/// A place for a record in one of the player's sections.
struct HeldRecord {
    const Type* type;
    void* holder;
    const void* Record() const { return type->container->first(holder); }
};

/// Returns all records in the sections, except for what the heroes wear.
inline std::vector<HeldRecord> RecordsOf(PFData& data) {
    std::vector<HeldRecord> records;
    const auto add = [&]<class... Section>(Section&... sections) {
        const auto look = [&](const Description& type, void* section) {
            for (const Field& field : type.Fields())
                if (field.type->kind == Kind::Shared) records.push_back({field.type, field.In(section)});
        };
        (look(DescriptionOf<Section>(), &sections), ...);
    };
    add(data.KeyReward, data.KeyFormation, data.KeyShop, data.KeyActivity, data.KeyUndefinedMailBox,
        data.KeyBattleLog, data.KeyGameMode, data.KeyBigOffer, data.KeyFriend, data.KeyBattlePass,
        data.KeyClan, *data.KeyEvent, data.KeyMatrix, data.KeyElderTree, data.KeyTrailAscension,
        data.KeyCastleLord, data.KeyEventOffer, data.KeyEventTrial, data.KeyAds);
    return records;
}

}  // namespace talvenor
