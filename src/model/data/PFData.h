#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/data/KeyActivity.h"
#include "model/data/KeyBattleLog.h"
#include "model/data/KeyCastleLord.h"
#include "model/data/KeyEquippedGear.h"
#include "model/data/KeyFormation.h"
#include "model/data/KeyReward.h"
#include "model/data/KeyShop.h"
#include "model/data/PlayerSections.h"

namespace talvenor {

struct KeyEvent;
struct SyncPlayerDataReceipt;

/// The sections of a player's data. A record in them may be null, and each change by the server replaces it
/// by a new object, so look it up each time.
class PFData {
public:
    talvenor::KeyReward KeyReward;
    talvenor::KeyFormation KeyFormation;
    talvenor::KeyEquippedGear KeyEquippedGear;
    talvenor::KeyShop KeyShop;
    talvenor::KeyActivity KeyActivity;
    talvenor::KeyUndefinedMailBox KeyUndefinedMailBox;
    talvenor::KeyBattleLog KeyBattleLog;
    talvenor::KeyGameMode KeyGameMode;
    talvenor::KeyBigOffer KeyBigOffer;
    talvenor::KeyFriend KeyFriend;
    talvenor::KeyBattlePass KeyBattlePass;
    talvenor::KeyClan KeyClan;
    /// Never null. It is a pointer so that a new event doesn't recompile all code that includes this header.
    std::shared_ptr<talvenor::KeyEvent> KeyEvent;
    talvenor::KeyMatrix KeyMatrix;
    talvenor::KeyElderTree KeyElderTree;
    talvenor::KeyTrailAscension KeyTrailAscension;
    talvenor::KeyCastleLord KeyCastleLord;
    talvenor::KeyEventOffer KeyEventOffer;
    talvenor::KeyEventTrial KeyEventTrial;
    talvenor::KeyAds KeyAds;

    PFData();

    /// Stores the records of a receipt, and returns the entities that were replaced. A record that can't be
    /// read stays as it was.
    std::vector<int> Sync(const SyncPlayerDataReceipt& receipt);
    /// Imports the data of a new login. Returns the entities of the records that differ, also of those that
    /// are gone.
    std::vector<int> UpdateFrom(const PFData& now);

    /// Reads a whole section as the account service stores it under a PFPlayerDataKey. A section that can't
    /// be read stays as it was, and other keys are ignored.
    void ReadDocument(std::string_view key, std::string_view json);
    /// Returns the sections that the account service stores, by key, in the form that ReadDocument reads.
    Map<Text, Text> WriteDocuments() const;
};

}  // namespace talvenor
