#include <nlohmann/json.hpp>
#include <set>

#include "BackendTest.h"
#include "HttpServer.h"
#include "data/Me.h"
#include "engine/io/Preferences.h"
#include "engine/time/Clock.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/data/PFHero.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/events/ItemEvents.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/SavedTeams.h"
#include "model/heroes/TrialHeroes.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/BossMessages.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/CastleLordMessages.h"
#include "model/net/messages/ChatMessages.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/EventMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "model/net/messages/GearMessages.h"
#include "model/net/messages/HeroMessages.h"
#include "model/net/messages/HeroRatingMessages.h"
#include "model/net/messages/ItemMessages.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/net/messages/MatrixMessages.h"
#include "model/net/messages/SummonMessages.h"
#include "model/net/messages/TrailAscensionMessages.h"
#include "model/rules/GameFormula.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanWar.h"
#include "model/social/PrivateMail.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/accounts/PFClientHelper.h"
#include "net/accounts/PlayFabAuthService.h"
#include "net/accounts/PlayFabWebClient.h"
#include "net/api/ServerAPINetwork.h"
#include "net/chat/ServerChatNetwork.h"
#include "social/chat/ClientWhisperManager.h"
#include "support/Filler.h"
#include "support/PlayerRecords.h"
#include "ui/UIManager.h"

namespace talvenor::backend {

/// A player who tries again whenever the game asks.
struct PatientPlayer : UIManager {
    int asked = 0;
    PatientPlayer() { instance = this; }
    ~PatientPlayer() override { instance = nullptr; }
    void Show(MessageBox::MessageItem question) override {
        ++asked;
        if (question.buttons != MessageBox::OK) question.callback(MessageBox::DialogResult::Yes);
    }
};

/// The game's own connections, without a window, and the back end.
struct PlayingTest : BackendTest {
    PatientPlayer human;
    PlayFabWebClient accounts{backend->Url()};
    Object listener;  // removes its handlers at the end of the test

    PlayingTest() {
        PlayFabClient::Instance = &accounts;
        GameServerSuggestion::Instance().servers = nullptr;
        Preferences::RemoveAll();
    }
    ~PlayingTest() override {
        Network().StopService();
        PlayFabClient::Instance = nullptr;
    }
    ServerAPINetwork& Network() { return ServerAPINetwork::Instance(); }
    ClientDataPlayer& Me() { return *Network().PlayerMe(); }
    bool Wait(auto condition) {
        return Until(condition, [] {});
    }
    void LogIn() {
        Network().LoginAPISuccess = false;
        Network().StartService();
        ASSERT_TRUE(Wait([&] { return Network().LoginAPISuccess; }));
    }
    /// Returns the player's record in the back end.
    StoredPlayer& MyRecord() { return *backend->Game().Players().Find(Me().PlayerId); }
    /// Gives the player something, as a reward would.
    void Give(const char* itemId, int quantity = 1) {
        backend->Game().Change(MyRecord(), [&] { MyRecord().AddItem(itemId, quantity); });
        ASSERT_TRUE(Wait([&] { return !Me().Inventory.FindFromItemId(itemId).empty(); }));
    }
    ItemInstance Item(const char* itemId) {
        Items found = Me().Inventory.FindFromItemId(itemId);
        return found.empty() ? ItemInstance() : *found.front();
    }
    template <class Question>
    int ErrorOf(Question question) {
        return Ask(question).Header.Error;
    }
    template <class Question>
    typename Question::Answer Ask(Question question) {
        typename Question::Answer result;
        bool isDone = false;
        auto take = [&](typename Question::Answer& answer, ClientDataPlayer&) {
            result = answer;
            isDone = true;
        };
        EXPECT_TRUE(Network().SendRequest(question, {.finally = take}));
        EXPECT_TRUE(Wait([&] { return isDone; })) << "no answer";
        return result;
    }
};

TEST_F(PlayingTest, FromTheLoginToTheReward) {
    LogIn();
    Text hero = Item("hero_Durin").ItemInstanceId;
    EXPECT_EQ(Me().Statistic.Stage, 101);
    int gold = Me().Currency.Gold;
    const int power = MyRecord().Statistic("powerCampaign");
    const auto firstTeam = Me().Data.KeyFormation.camp->l;
    EXPECT_EQ(ErrorOf(SetupFormationRequest{.gameMode = GameMode::CAMPAIGN, .heroes = firstTeam}), 0);
    EXPECT_EQ(MyRecord().Statistic("powerCampaign"), power) << "others see it from the start";

    EXPECT_EQ(ErrorOf(SetupFormationRequest{.gameMode = GameMode::CAMPAIGN, .heroes = {{0, hero}}}), 0);
    EXPECT_EQ(ErrorOf(CampaignStageBeginRequest{.playerStage = 101}), 0);
    auto won = Ask(CampaignStageCompletedRequest{.result = BattleResult::WIN});
    ASSERT_TRUE(won.giftPack);
    EXPECT_EQ(won.newStage, 102);
    EXPECT_EQ(Me().Statistic.Stage, 102);
    EXPECT_EQ(Me().Currency.Gold, gold + won.giftPack->PrimitiveInts.Get("GO"));

    Text id = Me().PlayerId;
    LogIn();
    EXPECT_EQ(Me().PlayerId, id) << "the device remembers the account";
    EXPECT_TRUE(Me().Inventory.FindFromInstanceId(hero));
    EXPECT_EQ(Me().Statistic.Stage, 102);

    size_t owned = 0;
    PFClientHelper::GetPlayerCombinedInfo(
        Me().PlayerId, [&](Result<PlayerCombinedInfo> info) { owned = info->UserInventory.size(); });
    EXPECT_TRUE(Wait([&] { return owned; })) << "the account service knows the items, too";
}

/// Returns a record for every part of the player's data, each with something in all of its members.
Map<int, Text> FullSections() {
    PFData data;
    Map<int, Text> sections = {
        {SyncEntityName::EQUIPPED_GEAR, R"({"0":{"kha":["blade",null]},"2":{"kha":3}})"}};
    const auto put = [&](int entity, const char* json) { data.Sync({.JsonEntities = {{entity, json}}}); };
    for (const HeldRecord& held : RecordsOf(data)) held.type->container->setNull(held.holder);
    Filler filler;
    for (const auto& [name, number] : SyncEntityName::Names().entries) {
        const int entity = static_cast<int>(number);
        if (entity == SyncEntityName::PROFILE || entity == SyncEntityName::EVENT_MATRIX) continue;
        put(entity, "{}");
        for (const HeldRecord& held : RecordsOf(data)) {
            if (!held.Record()) continue;
            filler.Fill(*held.type, held.holder);
            sections[entity] = WriteJson(*held.type, held.holder);
        }
        put(entity, "null");
    }
    return sections;
}

TEST_F(PlayingTest, AllDataAreThereAgainAtTheNextLogin) {
    LogIn();
    const auto sections = FullSections();
    ASSERT_EQ(sections.size(), SyncEntityName::Names().entries.size() - 2);
    backend->Game().Change(MyRecord(), [&] {
        for (const auto& [entity, json] : sections) MyRecord().sections[entity] = json;
    });
    ASSERT_TRUE(Wait([&] { return Me().Data.KeyElderTree.elderTreeInfo->currentRank > 0; }));

    const auto documents = [](ClientDataPlayer& player) {
        auto all = player.Data.WriteDocuments();
        Json reward = Json::parse(all["Reward"]);
        reward.erase("2");  // the creation date only comes with the login
        all["Reward"] = reward.dump();
        return all;
    };
    const auto before = documents(Me());
    Map<Text, Text> after;
    const DateTime created = MyRecord().created;
    // Runs before the game server has sent anything.
    ClientDataPlayer::OnPayload().Add(
        Ref(&listener), [&](ClientDataPlayer& player, const Map<Text, Text>& read) {
            if (!read.Contains("Reward")) return;
            after = documents(player);
            EXPECT_EQ(player.Data.KeyReward.CreatePlayerAt.ToText(), created.ToText());
        });
    LogIn();
    for (const auto& [key, text] : before) EXPECT_EQ(after.Get(key), text) << key;
    EXPECT_EQ(after.size(), 17u);
    EXPECT_EQ(Me().PlayedDays, 0);
    EXPECT_EQ(Me().Profile.playfabId, Me().PlayerId);
}

TEST_F(PlayingTest, OnesOwnFileSaysHowPlayersStart) {
    const std::string file = Files::Data("NewPlayer.json");
    Files::Write(file, R"({"statistics":{"stage":1405},"items":{
        "first":{"ItemId":"hero_Vy","ItemInstanceId":"vy","CustomData":{"lv":"90"}},
        "second":{"ItemId":"hero_Vy"},"ELIXIR":{"RemainingUses":7}},
        "sections":{"100":"{\"l\":{\"0\":\"vy\"}}"}})");
    LogIn();
    std::filesystem::remove(file);
    EXPECT_EQ(Me().Statistic.Stage, 1405);
    EXPECT_EQ(Me().Inventory.FindFromItemId("hero_Vy").size(), 2u);
    EXPECT_EQ(Me().Inventory.CountOf("ELIXIR"), 7);
    EXPECT_EQ(PFHero::GetLevel(*Me().Inventory.FindFromInstanceId("vy")), 90);
    EXPECT_TRUE(Me().Data.KeyFormation.IsHeroInFormation("vy", GameMode::CAMPAIGN));
}

TEST_F(PlayingTest, GoesOnAfterACut) {
    LogIn();
    EXPECT_EQ(ErrorOf(CampaignStageBeginRequest{.playerStage = 101}), 0);
    Me().Disconnect();
    ASSERT_TRUE(Wait([&] { return human.asked > 0; }));
    ASSERT_TRUE(Wait([&] { return Me().IsValidConnection(); }));
    EXPECT_EQ(Ask(CampaignStageCompletedRequest{.result = BattleResult::WIN}).newStage, 102);
    EXPECT_EQ(Me().Statistic.Stage, 102);
}

TEST_F(PlayingTest, ABattleOfAnyModeCountsOnce) {
    Clock::SetUtcNow(DateTime::Of(2030, 5, 10));  // the trail rests in the first days of a month
    LogIn();
    const auto fight = [&](auto begin, auto end) {
        EXPECT_EQ(ErrorOf(begin), 0) << begin.kCommand;
        EXPECT_EQ(ErrorOf(end), 0) << end.kCommand;
        end.result = BattleResult::LOSE;
        EXPECT_NE(ErrorOf(end), 0) << end.kCommand;
    };
    fight(CastleLordBeginRequest{}, CastleLordCompletedRequest{});
    fight(MatrixStartBattleRequest{}, MatrixCompletedBattleRequest{});
    fight(TrailAscensionStartBattleRequest{.floor = 1}, TrailAscensionCompletedBattleRequest{.floor = 1});
}

TEST_F(PlayingTest, TheFirstNewNameIsFree) {
    LogIn();
    EXPECT_EQ(ErrorOf(ChangeNameRequest{.newNickName = "Al"}), Error::WRONG_REQUEST);
    EXPECT_EQ(ErrorOf(ChangeNameRequest{.newNickName = "Alina"}), 0);
    int gems = Me().Currency.Gem;
    EXPECT_EQ(ErrorOf(ChangeNameRequest{.newNickName = "Berta"}), 0);
    EXPECT_EQ(Me().Currency.Gem, gems - 300);
    EXPECT_EQ(ErrorOf(ChangeNameRequest{.newNickName = "Clara"}), Error::NOT_ENOUGH_GEM);
    EXPECT_EQ(ErrorOf(ChangeAvatarRequest{.heroId = 2}), 0);
    EXPECT_EQ(Me().Statistic.Avatar, 2);
    EXPECT_EQ(MyRecord().displayName, "Berta");

    MyRecord().currencies["GE"] = 300;
    backend->Game().Players().Create("device", "emil").displayName = "Emil";
    EXPECT_EQ(ErrorOf(ChangeNameRequest{.newNickName = "emil"}), Error::NAME_NOT_AVAILABLE);
    EXPECT_EQ(ErrorOf(ChangeNameRequest{.newNickName = "Dora\xFF"}), 0);
    LogIn();
    EXPECT_EQ(MyRecord().displayName, "Dora\xFF") << "a broken letter locks nobody out";
}

TEST_F(PlayingTest, TheNewerOfTwoLoginsWins) {
    std::vector<Text> players;
    PlayFabAuthService::Instance().OnLoginSuccess.Add(
        Ref(&listener),
        [&](const auto& login, const auto&, const auto&) { players.push_back(login->PlayFabId); });
    Network().StartService();
    LogIn();
    EXPECT_EQ(players, std::vector{Me().PlayerId});
}

TEST_F(PlayingTest, ABanComesWithItsReason) {
    HttpServer strict([](const HttpServer::Request&) {
        return HttpServer::Answer{
            403, R"({"errorCode": 1002, "errorDetails": {"Cheating": ["2031-05-01T00:00:00Z"]}})"};
    });
    PlayFabWebClient client("http://127.0.0.1:" + std::to_string(strict.Port()));
    PlayFabClient::Instance = &client;
    PlayFabError error;
    PlayFabAuthService::Instance().OnLoginFail.Add(Ref(&listener),
                                                   [&](const PlayFabError& failure) { error = failure; });
    PlayFabAuthService::Instance().Start();
    ASSERT_TRUE(Until([&] { return error.Error; }, [&] { strict.Update(); }));
    EXPECT_EQ(error.Error, PlayFabError::AccountBanned);
    EXPECT_EQ(error.ErrorDetails.Get("Cheating"), List<Text>{"2031-05-01T00:00:00Z"});
}

TEST_F(PlayingTest, TheNewestTextOfADocumentArrivesLast) {
    std::vector<std::string> saved;
    HttpServer service([&](const HttpServer::Request& request) {
        if (request.path.ends_with("UpdateUserData"))
            saved.push_back(Json::parse(request.body)["Data"].dump());
        return HttpServer::Answer{200, R"({"data": {"SessionTicket": "x", "NewlyCreated": true}})"};
    });
    PlayFabWebClient client("http://127.0.0.1:" + std::to_string(service.Port()));
    PlayFabClient::Instance = &client;
    PlayFabClient::LogIn({.SessionTicket = "x"});
    int kept = 0;
    for (const char* text : {"1", "2", "3"})
        PlayFabClient::UpdateUserData({{"Whisper", text}, {text, text}},
                                      [&](bool isKept) { kept += isKept; });
    ASSERT_TRUE(Until([&] { return kept == 3; }, [&] { service.Update(); }));
    ASSERT_EQ(saved.size(), 2u);
    EXPECT_EQ(saved[0], R"({"1":"1","Whisper":"1"})") << "the others wait for the answer, together";
    EXPECT_EQ(saved[1], R"({"2":"2","3":"3","Whisper":"3"})");
}

TEST_F(PlayingTest, ADocumentThatACutHasCaughtGoesWithTheNext) {
    std::vector<std::string> saved;
    bool isCut = true;
    HttpServer service([&](const HttpServer::Request& request) {
        if (isCut) return HttpServer::Answer{500, ""};
        saved.push_back(Json::parse(request.body)["Data"].dump());
        return HttpServer::Answer{200, R"({"data": {}})"};
    });
    PlayFabWebClient client("http://127.0.0.1:" + std::to_string(service.Port()));
    PlayFabClient::Instance = &client;
    PlayFabClient::LogIn({.SessionTicket = "x"});
    std::optional<bool> isKept;
    const auto isAnswered = [&] { return isKept.has_value(); };
    PlayFabClient::UpdateUserData({{"Tutorial", "1"}});
    PlayFabClient::UpdateUserData({{"Inbox", "2"}}, [&](bool is) { isKept = is; });
    ASSERT_TRUE(Until(isAnswered, [&] { service.Update(); }));
    EXPECT_FALSE(*isKept);
    isKept.reset();
    PlayFabClient::UpdateUserData(
        {{"News", "4"}}, [&](bool is) { isKept = is; }, true);
    ASSERT_TRUE(Until(isAnswered, [&] { service.Update(); }));
    isCut = false;
    PlayFabClient::UpdateUserData({{"Notice", "3"}});
    ASSERT_TRUE(Until([&] { return !saved.empty(); }, [&] { service.Update(); }));
    EXPECT_EQ(saved[0], R"({"News":"4","Notice":"3","Tutorial":"1"})")
        << "whoever waits for the answer tries by himself";
}

TEST_F(PlayingTest, HeroesThatThePlayerHasComeAsShards) {
    LogIn();
    auto& heroes = *GameConfigManager::configHero;
    backend->Game().Change(MyRecord(), [&] {
        for (const auto* hero : heroes.Records()) MyRecord().AddItem(hero->catalogId);
        MyRecord().currencies["GE"] = 100000;
    });
    auto answer = Ask(SummonHeroRequest{.summonType = SummonHeroType::GEM_PACK10});
    ASSERT_EQ(answer.listHeroId.Count(), 10);
    Map<Text, int> shards;
    for (int id : answer.listHeroId) {
        const auto* hero = heroes.GetConfigRecordById(id);
        if (ItemRarity rarity = hero->GetHeroRarity(); rarity != ItemRarity::Common)
            shards[hero->GetHeroShardId()] += GameFormula::GetConvertShardByItemRarity(rarity);
    }
    for (const auto& [id, count] : shards) EXPECT_EQ(Me().Inventory.CountOf(id), count) << id;

    MyRecord().created = MyRecord().created.AddDays(-7);
    const auto present = Ask(ClaimNewComerLoginRequest{.day = 7}).reward;
    ASSERT_TRUE(present);
    EXPECT_EQ(present->Items, List<Text>{"shard_Swift"}) << "and are shown as that";
}

TEST_F(PlayingTest, AHeroAscendsAndStartsAgain) {
    LogIn();
    Give("shard_Kha", 40);
    EXPECT_EQ(ErrorOf(HeroAscendRequest{.heroId = 2}), 0);
    EXPECT_EQ(PFHero::GetDivision(Item("hero_Kha")), 1);
    EXPECT_EQ(Me().Inventory.CountOf("shard_Kha"), 10);
    EXPECT_EQ(ErrorOf(HeroAscendRequest{.heroId = 2}), Error::NOT_ENOUGH_HERO_SHARD);
    EXPECT_EQ(PFHero::GetDivision(Item("hero_Kha")), 1);

    Text kha = Item("hero_Kha").ItemInstanceId;
    const auto balances = [&] {
        const PFCurrency& all = Me().Currency;
        return std::array{all.Gold, all.HeroExp, all.HeroEssence, all.Gem};
    };
    auto expected = balances();
    EXPECT_EQ(ErrorOf(HeroResetRequest{.heroInstanceId = kha}), Error::HERO_LEVEL_RESET_INVALID);
    Map<int, Text> team;
    team[0] = kha;
    EXPECT_EQ(ErrorOf(SetupFormationRequest{.gameMode = GameMode::CAMPAIGN, .heroes = team}), 0);
    const int power = MyRecord().Statistic("powerCampaign");
    EXPECT_EQ(ErrorOf(HeroLevelUpRequest{.heroInstanceId = kha, .currentLevel = 1, .uptoLevel = 3}), 0);
    EXPECT_GT(MyRecord().Statistic("powerCampaign"), power) << "others see a team grow with its heroes";
    EXPECT_EQ(ErrorOf(HeroResetRequest{.heroInstanceId = kha}), 0);
    EXPECT_EQ(PFHero::GetLevel(Item("hero_Kha")), 1);
    const auto& first = *GameConfigManager::ConfigLevelUpHeroRequire->GetRecordByIndex(1);
    expected[0] += first.Gold, expected[1] += first.HeroExp, expected[3] -= 20;
    EXPECT_EQ(balances(), expected) << "all that the levels had cost is back, and a little more";
}

TEST_F(PlayingTest, AnItemIsNotUsedIfItsGoldWouldOverflow) {
    LogIn();
    Give("GOLD_2_HOURS", 3);
    const auto use = [&](int gold) {
        MyRecord().currencies["GO"] = gold;
        return ErrorOf(UseItemConsumableRequest{.itemType = ItemConsumableType::GOLD_2_HOURS, .quantity = 2});
    };
    EXPECT_EQ(use(INT32_MAX - 100), Error::ITEM_CHOICE_QUANTITY_INVALID);
    EXPECT_EQ(Me().Inventory.CountOf("GOLD_2_HOURS"), 3);
    EXPECT_EQ(use(INT32_MAX - 1'000'000), 0);
    EXPECT_EQ(Me().Inventory.CountOf("GOLD_2_HOURS"), 1);
}

TEST_F(PlayingTest, AHeroRisesAsFarAsItsRarityAllows) {
    LogIn();
    Give("hero_Kha");
    Text kha = Item("hero_Kha").ItemInstanceId;
    MyRecord().items[kha].SetInt("lv", 59);
    for (const char* currency : {"GO", "HX", "HE"}) MyRecord().currencies[currency] = 1'000'000'000;
    EXPECT_EQ(ErrorOf(HeroLevelUpRequest{.heroInstanceId = kha, .currentLevel = 59, .uptoLevel = 60}), 0);
    EXPECT_EQ(ErrorOf(HeroLevelUpRequest{.heroInstanceId = kha, .currentLevel = 60, .uptoLevel = 61}),
              Error::HERO_LEVEL_CAP);
}

TEST_F(PlayingTest, HeroesWearGearAndShareArtifacts) {
    LogIn();
    Give("Gear_Common_Weapon_K_W_Stack", 2);
    Give("Gear_Common_Weapon_M_W_Stack");
    Give("ZEUS_AEGIS");
    Text durin = Item("hero_Durin").ItemInstanceId, kha = Item("hero_Kha").ItemInstanceId;
    auto worn = [&](const Text& hero, int slot) {
        auto gears = Me().Data.KeyEquippedGear.GetEquippedGearsOfHero(hero);
        return gears ? gears->Get(slot) : Text();
    };

    Text stack = Item("Gear_Common_Weapon_K_W_Stack").ItemInstanceId;
    EXPECT_EQ(ErrorOf(HeroEquipGearsRequest{.heroInstanceId = durin, .gearInstanceIds = {stack}}), 0);
    Text blade = Item("Gear_Common_Weapon_K_W").ItemInstanceId;
    EXPECT_EQ(worn(durin, EquippedGears::INDEX_WEAPON), blade);
    EXPECT_EQ(Me().Inventory.CountOf("Gear_Common_Weapon_K_W_Stack"), 1);
    EXPECT_EQ(ErrorOf(HeroChangeGearRequest{.heroInstanceId = kha, .gearInstanceId = blade}), 0);
    EXPECT_EQ(worn(kha, EquippedGears::INDEX_WEAPON), blade);
    EXPECT_TRUE(worn(durin, EquippedGears::INDEX_WEAPON).empty()) << "there is only one";
    EXPECT_EQ(
        ErrorOf(HeroChangeGearRequest{.heroInstanceId = kha,
                                      .gearInstanceId = Item("Gear_Common_Weapon_M_W_Stack").ItemInstanceId}),
        Error::WRONG_EQUIP_GEAR_CLAZZ);
    stack = Item("Gear_Common_Weapon_K_W_Stack").ItemInstanceId;
    EXPECT_EQ(ErrorOf(HeroEquipGearsRequest{.heroInstanceId = durin, .gearInstanceIds = {stack}}), 0);
    const Text second = worn(durin, EquippedGears::INDEX_WEAPON);
    EXPECT_EQ(ErrorOf(HeroChangeGearRequest{.heroInstanceId = durin, .gearInstanceId = blade}), 0);
    EXPECT_EQ(worn(durin, EquippedGears::INDEX_WEAPON), blade);
    EXPECT_EQ(worn(kha, EquippedGears::INDEX_WEAPON), second) << "they exchange their blades";
    EXPECT_EQ(ErrorOf(HeroRemoveGearRequest{.heroInstanceId = kha, .gearInstanceIds = {second}}), 0);
    EXPECT_EQ(ErrorOf(HeroChangeGearRequest{.heroInstanceId = kha, .gearInstanceId = blade}), 0);

    Text aegis = Item("ZEUS_AEGIS").ItemInstanceId;
    auto take = [&](const Text& hero, int slot) {
        return ErrorOf(
            HeroChangeArtifactRequest{.heroInstanceId = hero, .artifactInstanceId = aegis, .slot = slot});
    };
    EXPECT_EQ(take(durin, 0), 0);
    EXPECT_EQ(take(kha, 1), 0);
    EXPECT_EQ(take(kha, 2), Error::INVALID_ARTIFACT_SLOT) << "more stars open more places";
    EXPECT_EQ(worn(durin, EquippedGears::INDEX_ARTIFACT), aegis);
    EXPECT_EQ(take(kha, 0), 0);
    EXPECT_TRUE(worn(durin, EquippedGears::INDEX_ARTIFACT).empty()) << "Kha took Durin's place";

    EXPECT_EQ(ErrorOf(HeroRemoveGearRequest{.heroInstanceId = kha, .gearInstanceIds = {blade, aegis}}), 0);
    EXPECT_EQ(Me().Data.KeyEquippedGear.GetEquippedGearsOfHero(kha)->CountNumOfWearingGears(), 0);
    EXPECT_EQ(Me().Inventory.CountOf("Gear_Common_Weapon_K_W_Stack"), 2) << "the blade lies with its like";
    EXPECT_EQ(Me().Data.KeyEquippedGear.EquipedArtifactOfHero.Get("ZEUS_AEGIS")->GetIndex(kha), -1);
    EXPECT_EQ(ErrorOf(HeroRemoveGearRequest{.heroInstanceId = "nobody", .gearInstanceIds = {blade}}),
              Error::HERO_INSTANCE_NOT_EXIST);
}

TEST_F(PlayingTest, OnlyOwnSkinsAreWorn) {
    LogIn();
    Give("hero_Ares");
    Give("heroSkin_1");
    Give("heroSkin_2");  // of another hero
    const Text ares = Item("hero_Ares").ItemInstanceId;
    const auto wear = [&](int skin) {
        return ErrorOf(SkinEquipRequest{.heroInstanceId = ares, .skinId = skin});
    };
    EXPECT_EQ(wear(1), 0);
    EXPECT_EQ(Me().Data.KeyEquippedGear.GetSkinEquippedByHero(ares), 1);
    for (int foreign : {2, 3, 99}) EXPECT_EQ(wear(foreign), Error::WRONG_REQUEST) << foreign;
    EXPECT_EQ(wear(0), 0);
    EXPECT_EQ(Me().Data.KeyEquippedGear.GetSkinEquippedByHero(ares), 0);
}

TEST_F(PlayingTest, ASignatureItemTakesChestsForMissingEmblemsOfItsRace) {
    LogIn();
    const Text id = Item("hero_Kha").ItemInstanceId;
    const auto kha = [&]() -> ItemInstance& { return MyRecord().items[id]; };
    const auto raise = [&](int from, int to) {
        return ErrorOf(SignatureLevelUpRequest{.heroInstanceId = id, .currentLevel = from, .uptoLevel = to});
    };
    EXPECT_EQ(raise(-1, 0), Error::WRONG_REQUEST) << "not yet immortal";
    kha().SetInt("t", 4);
    EXPECT_EQ(raise(-1, 0), Error::SIGNATURE_NOT_ENOUGH_RESOURCE);
    EXPECT_EQ(raise(-1, 30), Error::HERO_INSTANCE_IS_DIRTY);
    Give("EMBLEM_REGULAR", 2);
    EXPECT_EQ(raise(-1, 0), 0);
    EXPECT_EQ(PFHero::GetSignatureLevel(Item("hero_Kha")), 0);
    EXPECT_EQ(Me().Inventory.CountOf("EMBLEM_REGULAR"), 0);

    kha().SetInt("sig", 29);
    const int price = GameConfigManager::ConfigSignatureEnhance->GetConfigByLevel(30)->mighty;
    ASSERT_GT(price, 1);
    Give("EMBLEM_BEAST", 1);
    Give("ITEM_EMBLEM", price);
    EXPECT_EQ(raise(29, 30), 0);
    EXPECT_EQ(Me().Inventory.CountOf("EMBLEM_BEAST"), 0);
    EXPECT_EQ(Me().Inventory.CountOf("ITEM_EMBLEM"), 1);
    EXPECT_EQ(raise(30, 31), Error::SIGNATURE_LEVEL_CAP);
}

TEST_F(PlayingTest, AHeroIsRatedOnceADay) {
    LogIn();
    const auto score = [&](int hero, int points) {
        return Ask(ScoreHeroRequest{.heroId = hero, .score = points});
    };
    StoredPlayer& other = backend->Game().Players().Create("device", "another");
    backend->Game().Players().Change(other, [&] {
        other.statistics["level"] = 1;
        other.SetSection(
            RateHero{.rateCache = {std::make_shared<RateHeroCache>(RateHeroCache{.heroId = 2, .score = 5})}});
        other.reviews[2] = {.text = "Strong"};
    });
    EXPECT_EQ(score(2, 2).aveScore, 3.5f);
    EXPECT_EQ(score(2, 5).Header.Error, Error::RATE_HERO_SCORED);
    EXPECT_EQ(score(3, 6).Header.Error, Error::WRONG_REQUEST);
    EXPECT_EQ(score(72, 5).Header.Error, Error::HERO_INSTANCE_NOT_EXIST);
    const auto review = [&] {
        return Ask(ReviewHeroRequest{
            .playerId = "me", .playerName = "Somebody else", .review = "Brave", .heroId = 2});
    };
    const auto written = review().clientHeroRating->ratingData;
    EXPECT_EQ(written.Count(), 2);
    EXPECT_NE(written.Get(Me().PlayerId)->playerName, "Somebody else");
    EXPECT_EQ(review().Header.Error, Error::RATE_HERO_REVIEWED);

    using enum ReviewReactState;
    for (ReviewReactState reaction : {LIKE, LIKE, DISLIKE, NONE}) {
        const auto rating =
            Ask(ReactReviewRequest{
                    .heroId = 2, .reactorId = "x", .reviewId = other.id, .reactState = reaction})
                .clientHeroRating;
        EXPECT_EQ(rating->ratingData.Get(other.id)->likes, reaction == LIKE);
        EXPECT_EQ(rating->ratingData.Get(other.id)->dislikes, reaction == DISLIKE);
    }
}

TEST_F(PlayingTest, AHeroOnTrialComesOnceAWeekAndLikeTheBestOne) {
    LogIn();
    Give("hero_Midu");
    ItemInstance& best = MyRecord().items[Item("hero_Midu").ItemInstanceId];
    best.SetInt("lv", 50);
    best.SetInt("d", 1);
    const auto claim = [&](const Text& hero) {
        return ErrorOf(
            GetTrialHeroRequest{.heroTrialId = hero, .highestPowerHeroId = Item("hero_Midu").ItemInstanceId});
    };
    EXPECT_EQ(claim("hero_Bram_Trial"), Error::WRONG_REQUEST) << "nobody has offered him";
    const Text offered = Me().Data.KeyEventTrial.TrialHero->trialHeroes.at(0)->heroId;
    EXPECT_EQ(claim(offered), 0);
    EXPECT_EQ(claim(offered), Error::WRONG_REQUEST);
    EXPECT_TRUE(Me().Data.KeyActivity.trialHeroesOwned->IsActive(offered));
    const Items lent = Me().Inventory.FindFromItemClass("HeroTrial");
    ASSERT_EQ(lent.size(), 1u);
    EXPECT_EQ(PFHero::GetLevel(*lent[0]), 50);
    EXPECT_EQ(Me().GetBattleHeroInfo(*lent[0]).level, 50);
    EXPECT_EQ(PFHero::GetDivision(*lent[0]), 0) << "his tier is a higher one";
    const auto powerWith = [&](const Map<int, Text>& team) {
        EXPECT_EQ(ErrorOf(SetupFormationRequest{.gameMode = GameMode::CAMPAIGN, .heroes = team}), 0);
        return MyRecord().Statistic("powerCampaign");
    };
    const Text midu = Item("hero_Midu").ItemInstanceId;
    const int alone = powerWith({{0, midu}});
    EXPECT_GT(powerWith({{0, midu}, {1, lent[0]->ItemInstanceId}}), alone);

    const auto mails = [&] {
        return std::ranges::count(MyRecord().Document<List<PrivateMail>>(PFPlayerDataKey::INBOX),
                                  "UI_MAIL_TRIAL_OVER", &PrivateMail::title);
    };
    for (const int days : {3, 11}) {
        EXPECT_EQ(mails(), days == 3 ? 0 : 1);
        Clock::SetUtcNow(UtcTime::Now().AddDays(days));
        LogIn();
        EXPECT_EQ(MyRecord().Statistic("powerCampaign"), alone);
        EXPECT_TRUE(Me().Inventory.FindFromItemClass("HeroTrial").empty()) << "he has gone home";
        EXPECT_EQ(mails(), 1);
    }
    EXPECT_NE(Me().Data.KeyEventTrial.TrialHero->trialHeroes.at(0)->heroId, offered);
}

TEST_F(PlayingTest, AHeroOnTrialIsOneWhomThePlayerDoesNotHave) {
    LogIn();
    const auto offers = [&] { return Me().Data.KeyEventTrial.TrialHero->trialHeroes; };
    const auto own = [&] { return offers().at(0)->heroId.substr(0, offers().at(0)->heroId.rfind('_')); };
    const size_t all =
        GameConfigManager::configHero->GetListRecordsByRarity(ItemRarity::Legendary, true).size();
    std::set<std::string> tried;
    for (size_t i = 0; i < all; ++i) {
        ASSERT_EQ(offers().Count(), 1);
        EXPECT_TRUE(tried.insert(own()).second) << own() << " has come while he was on offer";
        Give(own().c_str());
    }
    EXPECT_TRUE(offers().empty()) << "he has them all";
    Clock::SetUtcNow(UtcTime::Now().AddDays(7));
    LogIn();
    EXPECT_TRUE(offers().empty());
}

TEST_F(PlayingTest, PrestigeIsTradedSoOftenAMonth) {
    LogIn();
    Give("PRESTIGE", 2000);
    const auto trade = [&](int quantity) {
        return ErrorOf(
            ExchangeItemRequest{.itemType = ItemRewardType::PRESTIGE, .confId = 1, .quantity = quantity});
    };
    EXPECT_EQ(trade(3), Error::ITEM_NOT_ENOUGH_QUANTITY) << "two a month";
    EXPECT_EQ(trade(-1), Error::WRONG_REQUEST);
    EXPECT_EQ(trade(2), 0);
    EXPECT_EQ(Me().Inventory.CountOf("PRESTIGE"), 800);
    EXPECT_EQ(Me().Inventory.CountOf("HERO_LEGENDARY_CARD"), 2);
    EXPECT_EQ(trade(1), Error::ITEM_NOT_ENOUGH_QUANTITY);
    Clock::SetUtcNow(UtcTime::NextMonth());
    LogIn();
    EXPECT_EQ(TimesExchanged(Me().Data.KeyClan.clanWar->listExchanged, 1), 0) << "the page offers it anew";
}

TEST_F(PlayingTest, WhispersAreThereOnTheNextDay) {
    LogIn();
    auto& whispers = ClientWhisperManager::Instance();
    bool isRead = false;
    whispers.PullListMessages([&] { isRead = true; });
    ASSERT_TRUE(Wait([&] { return isRead; }));
    whispers.UpdateLockedByGuest("guest", 1, "Vy \"the\" Wise", 3, 0, true);
    LogIn();
    ASSERT_TRUE(Wait([&] { return whispers.GetWhisperData("guest") != nullptr; }));
    EXPECT_EQ(whispers.GetWhisperData("guest")->guestName, "Vy \"the\" Wise");
}

TEST_F(PlayingTest, ChatsWithTheWorld) {
    LogIn();
    auto& chat = ServerChatNetwork::Instance();
    auto enter = [&](const Text& ticket) {
        chat.StartService(Me().PlayerId, ticket, 1, GameServerSuggestion::Instance().servers.get());
        return Wait([&] { return chat.PlayerMe() && chat.PlayerMe()->IsValidConnection(); });
    };
    ASSERT_TRUE(enter(Network().PlayFabToken()));

    std::shared_ptr<ChatMessage> said;
    chat.SendRequest(
        ChatPlayerSendChatRequest{.server = 1, .message = "Hello", .roomName = ""},
        {.success = [&](ChatPlayerSendChatResponse& answer, ClientChatPlayer&) { said = answer.msg; }});
    ASSERT_TRUE(Wait([&] { return said; }));
    EXPECT_EQ(said->textMessage, "Hello");
    EXPECT_EQ(said->playerId, Me().PlayerId);

    ASSERT_TRUE(enter(Network().PlayFabToken()));
    auto remembered = chat.GetNotShowMessages(ChatChanel::GLOBAL, "");
    ASSERT_EQ(remembered.Count(), 1);
    EXPECT_EQ(remembered[0]->textMessage, "Hello");
    chat.StopService();
}

}  // namespace talvenor::backend
