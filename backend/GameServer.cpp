#include "GameServer.h"

#include <algorithm>

#include "Answers.h"
#include "ChangeHandler.h"
#include "Clans.h"
#include "ComputerPlayers.h"
#include "OwnServers.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "Schedule.h"
#include "Secrets.h"
#include "SendMail.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/SavedTeams.h"
#include "model/modes/IdleTime.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/MailMessages.h"

namespace talvenor::backend {
namespace {

/// Makes the first heroes the campaign's first team, so that nobody begins with an empty board.
void SaveFirstTeam(StoredPlayer& player) {
    auto saved = player.Section<CampaignFormation>();
    if (!saved.l.empty()) return;
    for (const auto& [id, item] : player.items)
        if (item.ItemClass == "Hero" && saved.l.Count() < QEVGameConst::MAX_HERO_EACH_SIDE)
            saved.l[saved.l.Count()] = id;
    player.SetSection(saved);
}

/// Gives a new account what everybody starts with. The items may have ids of their own, so that equipment and
/// formations can name them.
void AddStartingItems(StoredPlayer& player, int server) {
    const StoredPlayer start = NewPlayer();
    player.currencies = start.currencies;
    player.statistics = start.statistics;
    player.sections = start.sections;
    player.session = start.session;
    for (const auto& [key, item] : start.items) {
        ItemInstance own = player.AddItem(item.ItemId.empty() ? key : item.ItemId, item.FindRemainQuantity());
        player.items.Remove(own.ItemInstanceId);
        if (!item.ItemInstanceId.empty()) own.ItemInstanceId = item.ItemInstanceId;
        for (const auto& [name, value] : item.CustomData) own.CustomData[name] = value;
        player.items[own.ItemInstanceId] = own;
    }
    player.statistics["server"] = server;
    SaveFirstTeam(player);
    SendWelcomeMail(player);

    player.Edit<IdleTime>([&](auto& idle) { idle.lastCollect = UtcTime::CurrentSeconds(); });
}

/// Replaces sections that were damaged. Periodic updates fill these sections, but run only once a day or
/// month. So they run again on a copy of the player that has no session, and the lost sections are taken from
/// there. The player's clan is also known from the clan's record.
void RenewLostSections(StoredPlayer& player, GameServer& game) {
    if (!player.session.Remove(kHasLostSections)) return;
    if (!player.sections.Contains(kSectionOf<ClanPersistenceInfo>)) game.AllClans().RestoreMembership(player);
    StoredPlayer newcomer = player;
    newcomer.session = kEmpty;
    PeriodicUpdate::CatchUp(newcomer, game);
    for (const auto& [section, json] : newcomer.sections)
        if (!player.sections.Contains(section)) player.sections[section] = json;
}

/// Takes back what has changed between `before` and `after`, except what has changed again since.
template <class Key, class Value>
void TakeBack(Map<Key, Value>& now, const Map<Key, Value>& before, const Map<Key, Value>& after) {
    const auto isSame = [](const Value* one, const Value* other) {
        return one && other ? *one == *other : one == other;
    };
    for (const auto* state : {&before, &after})
        for (const auto& [key, value] : *state) {
            const Value *former = before.Find(key), *changed = after.Find(key);
            if (isSame(former, changed) || !isSame(changed, now.Find(key))) continue;
            if (former)
                now[key] = *former;
            else
                now.Remove(key);
        }
}

void TakeBack(StoredPlayer& now, const StoredPlayer& before, const StoredPlayer& after) {
    TakeBack(now.currencies, before.currencies, after.currencies);
    TakeBack(now.statistics, before.statistics, after.statistics);
    TakeBack(now.items, before.items, after.items);
    TakeBack(now.sections, before.sections, after.sections);
    TakeBack(now.session, before.session, after.session);
    TakeBack(now.notes, before.notes, after.notes);
}

}  // namespace

GameServer::GameServer(PlayerStore& players, const std::string& connectionKey)
    : SessionServer("game server"),
      players_(players),
      database_(players.Data()),
      clans_(std::make_unique<Clans>(*this)) {
    router_.Subscribe<LoginRequest>([this](const LoginRequest& request, Session& session) {
        AnswerErrors(request.Header, session, [&] { Login(request, session); });
    });
    Answers::SubscribeAll(*this);
    router_.SubscribeUnknown([](const RequestHeader& header, Session& session) {
        LogWarning("Unknown command {} ({})", header.NetCommand,
                   NetAPICommand::Table::Names().NameOf(header.NetCommand));
        session.Refuse(header, Error::COMMON_ERROR);
    });
    Start(connectionKey);
}

GameServer::~GameServer() = default;

void GameServer::Update() {
    for (const auto& [peer, session] : sessions_)
        if (session->takeBackBattle && peer->IsAllDelivered()) session->takeBackBattle = nullptr;
    const int64_t minute = UtcTime::CurrentSeconds() / 60;
    if (std::exchange(minute_, minute) != minute) {
        Schedule::Keep();
        for (const auto& [peer, session] : sessions_)
            if (session->player) CatchUp(*session->player);
        playersToUpdate_ = players_.Everybody();  // except computer players, who are renewed each day
        std::erase_if(playersToUpdate_, [](const StoredPlayer* player) {
            return player->isOnline || ComputerPlayers::Is(player) || !PeriodicUpdate::NeedsUpdate(*player);
        });
        clans_->Update();
    }
    if (!playersToUpdate_.empty()) {  // one at a time, since others wait for the server
        StoredPlayer& player = *playersToUpdate_.back();
        playersToUpdate_.pop_back();
        Guarded("the new season of an absent player",
                [&] { players_.Change(player, [&] { PeriodicUpdate::CatchUp(player, *this, true); }); });
    }
    SessionServer::Update();
}

void GameServer::CatchUp(StoredPlayer& player) {
    const bool hasBegun = player.Statistic("server") > 0;
    if (!hasBegun || std::exchange(player.lastUpdateMinute, minute_) == minute_) return;
    const auto tryAgain = [&player] { player.lastUpdateMinute = 0; };
    database_.OnUndo(tryAgain);
    const auto update = [&] {
        RenewLostSections(player, *this);
        PeriodicUpdate::CatchUp(player, *this);
    };
    if (!Guarded("the daily updates of a player", [&] { Change(player, update); })) tryAgain();
}

void GameServer::Change(StoredPlayer& player, const std::function<void()>& change) {
    CatchUp(player);
    const auto before = players_.Change(
        player, change, [&](const StoredPlayer& former) { ChangeHandler::RunAll(former, player); });
    if (Session* session = SessionOf(player); std::exchange(player.hasBegunBattle, false) && session) {
        battlesTakenBack_.erase(&player);
        session->takeBackBattle = [this, &player, before, after = std::make_shared<StoredPlayer>(player)] {
            TakeBack(player, *before, *after);
            battlesTakenBack_[&player] = [&player, before, after] { TakeBack(player, *after, *before); };
        };
    }
    SyncDataMessage news;
    news.Receipt = std::make_shared<SyncPlayerDataReceipt>(Changes(before.get(), player));
    for (const int entity : std::exchange(player.suppressedPushes, {}))
        news.Receipt->JsonEntities.Remove(entity);
    // A player who is offline sees at his next login what he was granted.
    if (SessionOf(player)) news.Receipt->ServerRewards = std::exchange(player.serverRewards, {});
    // Screens read the player's data as soon as they have their answer, so this has to be there first.
    if (!IsEmpty(*news.Receipt)) Push(player, news);
    if (before->documents.Get(PFPlayerDataKey::INBOX) != player.documents.Get(PFPlayerDataKey::INBOX))
        Push(player, NewInboxNotiFromServerMessage{});
}

void GameServer::OnSessionEnded(Session& session) {
    StoredPlayer* player = session.player;
    if (!player) return;
    if (!session.Peer()->IsAllDelivered()) TakeBackBattle(session);
    Guarded("the time when a player was last online", [&] {
        Change(*player, [player] { player->statistics["status"] = UtcTime::CurrentShiftSeconds(); });
    });
    player->isOnline = false;  // only now, or else the change would count as a comeback
}

/// Takes back the beginning of a battle, because the connection was lost before the client got the answer.
/// The player has never seen this battle, so he doesn't pay for it.
void GameServer::TakeBackBattle(Session& session) {
    if (const auto takeBack = std::exchange(session.takeBackBattle, nullptr))
        Guarded("a battle that nobody has seen", [&] { Change(*session.player, takeBack); });
}

void GameServer::RunAnswer(StoredPlayer& player, const std::function<void()>& answer) {
    Change(player, [&] {
        try {
            answer();
        } catch (const UnknownBattle&) {
            // The client may have got the answer to the beginning, and only the acknowledgement was lost.
            const auto battle = battlesTakenBack_.find(&player);
            if (battle == battlesTakenBack_.end()) throw;
            battle->second();
            answer();
            database_.OnSaved([this, &player] { battlesTakenBack_.erase(&player); });
        }
    });
}

void GameServer::RunCommand(const RequestHeader& header, Session& session,
                            const std::function<void()>& command) {
    if (!session.player || header.Token != session.Token)
        return session.Refuse(header, Error::AUTHENTICATE_SEASON_TICKET_INVALID);
    AnswerErrors(header, session, command);
    if (!session.IsConnected()) TakeBackBattle(session);  // the answer wasn't even sent
}

void GameServer::AnswerErrors(const RequestHeader& header, Session& session,
                              const std::function<void()>& command) {
    try {
        command();
    } catch (const Refusal& refusal) {
        session.Refuse(header, refusal.error);
    } catch (const std::exception& error) {
        LogError("{} failed: {}", NetAPICommand::Table::Names().NameOf(header.NetCommand), error.what());
        session.Refuse(header, Error::COMMON_ERROR);
    }
}

void GameServer::Login(const LoginRequest& request, Session& session) {
    StoredPlayer* player = players_.FindByTicket(request.sessionTicket);
    if (!player || player->id != request.playerId) throw Refusal{Error::AUTHENTICATE_SEASON_TICKET_INVALID};
    const int home = player->Statistic("server");
    if (!IsGameServer(request.serverId) || (home && home != request.serverId))
        throw Refusal{Error::INVALID_SERVER_ID};

    if (Session* former = SessionOf(*player); former && !former->Peer()->IsAllDelivered())
        TakeBackBattle(*former);
    EndFormerLogin(*player, session);
    player->login = Fingerprint(request.sessionTicket);
    player->pendingAccount = {};
    const StoredPlayer before = *player;  // as the client has just read it
    const Text master = MasterOf(*player, request);
    Change(*player, [&] {
        if (!home) AddStartingItems(*player, request.serverId);
        player->masterId = master;
        player->statistics["status"] = UtcTime::CurrentShiftSeconds();
    });
    CatchUp(*player);
    auto everything = std::make_shared<SyncPlayerDataReceipt>(Changes(nullptr, *player));
    everything->RevokeItems = Changes(&before, *player).RevokeItems;
    everything->ServerRewards = std::exchange(player->serverRewards, {});
    session.player = player;
    player->isOnline = true;
    session.PlayerId = player->id;
    session.Token = RandomHex(16);
    session.Reply(request,
                  LoginResponse{.token = session.Token, .masterId = player->masterId, .Receipt = everything});
    // The client read its documents before this login's mails were in them.
    if (before.documents.Get(PFPlayerDataKey::INBOX) != player->documents.Get(PFPlayerDataKey::INBOX))
        session.Send(NewInboxNotiFromServerMessage{}, true);
}

/// Returns the id that all accounts of a player share. Each of them gives access to the others. So a new
/// account gets this id only if another one has just asked for it, and only if it logs in with the custom id
/// that was told to nobody else.
Text GameServer::MasterOf(const StoredPlayer& player, const LoginRequest& request) {
    if (!player.masterId.empty()) return player.masterId;
    if (!request.createNode) return player.id;
    const auto accounts = players_.AccountsOf(request.masterId);
    if (std::ranges::any_of(accounts, [&](const StoredPlayer* account) {
            return account->Statistic("server") == request.serverId;
        }))
        throw Refusal{Error::ALREADY_CREATED_ACCOUNT_IN_THIS_SERVER};
    for (StoredPlayer* account : accounts) {
        const PendingAccount& expected = account->pendingAccount;
        if (expected.server != request.serverId || UtcTime::CurrentSeconds() > expected.until ||
            players_.FindByLogin("custom", expected.customId) != &player)
            continue;
        account->pendingAccount = {};
        return request.masterId;
    }
    return player.id;
}

}  // namespace talvenor::backend
