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

/// The sections that a player's data consist of, beside numbers and items. A record inside them may be null,
/// and a new one takes its place whenever the server has changed it: look it up each time.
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
    /// Never null. Nearly all sources include this, and need not be compiled anew for each new event.
    std::shared_ptr<talvenor::KeyEvent> KeyEvent;
    talvenor::KeyMatrix KeyMatrix;
    talvenor::KeyElderTree KeyElderTree;
    talvenor::KeyTrailAscension KeyTrailAscension;
    talvenor::KeyCastleLord KeyCastleLord;
    talvenor::KeyEventOffer KeyEventOffer;
    talvenor::KeyEventTrial KeyEventTrial;
    talvenor::KeyAds KeyAds;

    PFData();

    /// Puts the records of a receipt in their places. Answers which ones: what can't be read leaves the old
    /// record.
    std::vector<int> Sync(const SyncPlayerDataReceipt& receipt);
    /// Becomes what another login has told. Answers which records differ, as those do that are gone.
    std::vector<int> Become(const PFData& now);

    /// Takes over a whole section as the account service keeps it, under a PFPlayerDataKey. What can't be
    /// read leaves the old one, and other keys are ignored.
    void ReadDocument(std::string_view key, std::string_view json);
    /// All that ReadDocument reads, by key.
    Map<Text, Text> WriteDocuments() const;
};

}  // namespace talvenor
