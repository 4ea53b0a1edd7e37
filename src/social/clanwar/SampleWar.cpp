#include "social/clanwar/SampleWar.h"

#include <string>

#include "data/Me.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/social/ClanChat.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "social/clan/ClientClanManager.h"

namespace talvenor {
namespace {

using Manager = ClientClanManager;
constexpr std::string_view kOurs[] = {"Bramble", "Quill", "Rook", "Sable", "Thistle", "Wren"},
                           kTheirs[] = {"Ash", "Flint", "Gale", "Hail", "Ember", "Frost"};

std::shared_ptr<ClanPlayer> Member(std::string_view name, int number) {
    auto member = std::make_shared<ClanPlayer>();
    member->playFabId = "sample-" + std::string(name);
    member->displayName = name;
    member->level = 40 + 7 * number;
    member->avatar = 1 + number;
    return member;
}

List<std::shared_ptr<BattleHeroInfo>> Team(int first) {
    List<std::shared_ptr<BattleHeroInfo>> team = kEmpty;
    const auto heroes = GameConfigManager::configHero->Records();
    for (int slot = 0; slot < 7 && !heroes.empty(); ++slot) {
        if (slot == first % 7) continue;  // some teams have only six heroes
        const int id = heroes[static_cast<size_t>(first * 5 + slot) % heroes.size()]->id;
        team.push_back(std::make_shared<BattleHeroInfo>(BattleHeroInfo{
            .idx = slot, .id = id, .instanceId = std::to_string(id), .level = 60 + first, .tier = 3}));
    }
    return team;
}

/// Makes one side. Each member defends a tower; the last member has lost his tower.
template <class Names>
std::shared_ptr<ClanWar> Side(const Names& names, const ClientDataPlayer* me) {
    auto war = std::make_shared<ClanWar>();
    war->conquestPoint = 2200;
    war->totalWarTicket = 36;
    war->ticketUsed = 9;
    int number = 0;
    for (std::string_view name : names) {
        const int tower = ++number;
        auto& bases = war->listTowerDefenseStatus[tower];
        const ClanTowerConfig* config = ConfigClanWar::GetTowerBase(tower);
        for (int id = 1; config && id <= config->maxBase; ++id) {
            const auto base = std::make_shared<ClanTowerDefenseBasePlayer>();
            base->id = id;
            base->conquestPoint = base->maxConquestPoint = 200;
            bases.push_back(base);
        }
        if (bases.empty()) continue;
        ClanTowerDefenseBasePlayer& held = *bases[0];
        held.memberAssigned = Member(name, number);
        held.listHeroes = Team(number);
        held.numDefSuccess = number % 3;
        if (me && number == 1) {
            held.memberAssigned->playFabId = me->PlayerId;
            held.memberAssigned->displayName = me->Profile.DisplayName();
        }
        if (tower != static_cast<int>(std::size(names))) continue;
        held.status = ClanTowerStatus::DESTROYED;
        held.conquestPoint = 0;
        held.numDefFailed = 2;
    }
    return war;
}

bool isRunning = false;

}  // namespace

void SampleWar::Begin() {
    if (Manager::myClan) return;
    isRunning = true;
    ClientDataPlayer* me = PlayerMe();
    auto clan = std::make_shared<MasterClan>();
    clan->sharedInfo->name = "Night Owls";
    clan->sharedInfo->level = 5;
    clan->sharedInfo->badge = 3;
    clan->sharedInfo->CountMember = 14;
    clan->joinedClanWar = true;
    clan->clanWar = Side(kOurs, me);
    if (me) {
        const auto member = std::make_shared<ClanMember>();
        member->playFabId = me->PlayerId;
        member->role = ClanRoleType::MASTER;
        clan->members.push_back(member);
        auto& mine = me->Data.KeyClan.clanWar;
        if (!mine) mine = std::make_shared<PlayerClanWar>();
        mine->warTicker = 3;
        mine->listTowerDefBaseHadFight[2] = {1};
    }
    Manager::myClan = clan;
    Manager::clanOpponentData = std::make_shared<ClanOpponent>();
    Manager::clanOpponentData->name = "Storm Callers";
    Manager::clanOpponentData->level = 6;
    Manager::clanOpponentData->badge = 7;
    Manager::clanOpponentData->clanWar = Side(kTheirs, nullptr);

    const auto line = std::make_shared<ClanCommonMessage>();
    line->senderId = "sample-Quill";
    line->createAt = UtcTime::CurrentSeconds() - 90;
    line->sysMsg = EClanSystemMessage::PLAYER_CHAT;
    line->chatMsg = std::make_shared<ClanPlayerChatMessage>(ClanPlayerChatMessage{
        .playerName = "Quill", .avatar = 2, .textMessage = "Who takes the west tower?"});
    Manager::listWarChat = {line};
}

void SampleWar::End() {
    if (!std::exchange(isRunning, false)) return;
    Manager::myClan = nullptr;
    Manager::clanOpponentData = nullptr;
    Manager::listWarChat = kEmpty;
}

}  // namespace talvenor
