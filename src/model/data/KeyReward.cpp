#include "model/data/KeyReward.h"

#include <iterator>

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigEventLogin.h"
#include "model/data/CreateRecords.h"
#include "model/events/LoginRewards.h"
#include "model/modes/IdleTime.h"
#include "model/pvp/PvpRewards.h"
#include "model/shop/AdsReward.h"
#include "model/shop/ShopPacks.h"

namespace talvenor {

DESCRIBE(KeyReward, Member<&Self::IdleTime>("0"), Member<&Self::CreatePlayerAt>("2"),
         Member<&Self::NewComerLoginReward>("3"), Member<&Self::DailyLoginReward>("4"),
         Member<&Self::FastReward>("5"), Member<&Self::ArenaReward>("6"),
         Member<&Self::TournamentReward>("7"), Member<&Self::MonthlyCardRewards>("8"),
         Member<&Self::AdsReward>("a"), Member<&Self::HallOfFameReward>("h"), Member<&Self::FreeGem>("fg"),
         Member<&Self::LoginNewYear>("ny"), Member<&Self::LoginLunarNewYear>("lny"),
         Member<&Self::LoginValentine>("va"), Member<&Self::LoginWomenDay>("wd"),
         Member<&Self::LoginAprilFool>("af"), Member<&Self::LoginInternationalWorker>("iw"),
         Member<&Self::LoginMotherDay>("md"), Member<&Self::LoginChildrenDay>("cd"),
         Member<&Self::LoginFatherDay>("fd"), Member<&Self::LoginGameLaunch>("gl"),
         Member<&Self::LoginInternationalYouth>("iy"), Member<&Self::LoginBack2School>("bs"),
         Member<&Self::LoginHalloween>("hw"), Member<&Self::LoginChristmas>("cm"),
         Member<&Self::ComebackLoginReward>("cb"));

KeyReward::KeyReward() : CreatePlayerAt(UtcTime::Now()) { CreateRecords(*this); }

IEventLoginModel* KeyReward::GetLoginModelByType(EventLoginType type) const {
    IEventLoginModel* const calendars[] = {
        LoginNewYear.get(),    LoginLunarNewYear.get(),       LoginValentine.get(),
        LoginWomenDay.get(),   LoginAprilFool.get(),          LoginInternationalWorker.get(),
        LoginMotherDay.get(),  LoginChildrenDay.get(),        LoginFatherDay.get(),
        LoginGameLaunch.get(), LoginInternationalYouth.get(), LoginBack2School.get(),
        LoginHalloween.get(),  LoginChristmas.get()};
    const auto place = static_cast<size_t>(type);
    return place < std::size(calendars) ? calendars[place] : nullptr;
}

bool KeyReward::HasClaimableLoginReward(const ConfigEventLoginRecord& event) const {
    if (!event.IsActive()) return false;
    const IEventLoginModel* calendar = GetLoginModelByType(event.EventLoginType());
    if (!calendar || !calendar->HasClaimable()) return false;
    // CurrentDayIndex is that of the last day claimed.
    const auto* inTurn = dynamic_cast<const LoginAutoClaimModel*>(calendar);
    return !inTurn || inTurn->CurrentDayIndex < event.Rewards.Count() - 1;
}

}  // namespace talvenor
