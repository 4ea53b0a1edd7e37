#include "social/clan/ClientClanManager.h"

#include <algorithm>

#include "data/ClientDataPlayer.h"
#include "data/PFDataManager.h"
#include "data/PlayerNotice.h"
#include "foundation/UtcTime.h"
#include "social/clan/ClanActivity.h"
#include "social/clan/ClanPlayer.h"
#include "social/clan/MasterClan.h"

namespace talvenor {

bool ClientClanManager::HasClanGiftNoticeAvailable() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me || !myClan || !myClan->sharedInfo) return false;
    const auto& notices = PFDataManager::Instance().notices;
    const DateTime seen = notices ? notices->dateTimeNewGift : DateTime();
    return std::ranges::any_of(myClan->sharedInfo->giftCandidates, [&](const auto& gift) {
        return gift && gift->playerBought && gift->playerBought->playFabId != me->PlayerId &&
               gift->timeExpired > seen;
    });
}

bool ClientClanManager::HasChangedClanWarPhaseNoti() {
    const auto& notices = PFDataManager::Instance().notices;
    return myClan && myClan->sharedInfo && notices &&
           notices->tickClanWarPhaseChanged < UtcTime::CurrentSeconds();
}

}  // namespace talvenor
