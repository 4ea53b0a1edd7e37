#include "OwnItemsTest.h"
#include "TestClient.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "items/PopupLevelUp.h"
#include "items/PopupReward.h"
#include "model/config/ConfigBounty.h"
#include "model/items/GiftPack.h"
#include "model/modes/BountyHunter.h"
#include "model/modes/BountyTeam.h"
#include "model/net/messages/QuestMessages.h"
#include "modes/bounty/PopupBountyHunter.h"
#include "modes/bounty/UIBountyAssignHero.h"
#include "modes/bounty/UIBountyComp.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

struct BountyTest : BackendTest {
    DateTime now = DateTime::Of(2030, 5, 6, 12, 0);
    std::optional<TestClient> client;

    BountyTest() {
        Pass(0);
        client.emplace(*this);
        EXPECT_EQ(client->Connect(), 0);
    }
    void Pass(double hours) {
        Clock::SetUtcNow(now = now.AddSeconds(hours * 3600));
        backend->Update();
    }
    const StoredPlayer& Player() { return *backend->Game().Players().Find(client->id); }
    BountyHunter Kept() { return Player().Section<BountyHunter>(); }
    /// Changes a quest of the normal board so that the player's first hero suffices for it, and returns its
    /// id.
    int Prepare(int level) {
        client->Change([&](StoredPlayer& player) {
            player.Edit<BountyHunter>([&](auto& bounty) {
                bounty.level = level;
                hero = *BountyCandidate::Of(*player.FindItem("hero_Kha"));
                BountyQuest& quest = *bounty.normalQuests[0];
                quest.rarity = 0;
                quest.raceRequired = {hero.race};
                quest.reward = {{"GE", 15}};
            });
        });
        return Kept().normalQuests[0]->id;
    }
    int Send(int quest, List<int> heroes) {
        return client->ErrorOf(BountyDispatchRequest{.questId = quest, .heroesDispatch = std::move(heroes)});
    }
    BountyCandidate hero;
};

TEST_F(BountyTest, HeroesBringTheirRewardOnceTheyAreBack) {
    const int quest = Prepare(2), gems = client->known.Currency.Get("GE");
    EXPECT_EQ(Send(-1, {hero.heroId}), Error::BOUNTY_QUEST_NOT_FOUND);
    EXPECT_EQ(Send(quest, {}), Error::BOUNTY_HEROES_DISPATCH_EMPTY);
    EXPECT_EQ(Send(quest, {-1}), Error::BOUNTY_DISPATCH_HERO_FAILED) << "not his";
    EXPECT_EQ(Send(quest, {hero.heroId, hero.heroId}), Error::BOUNTY_DISPATCH_MISMATCH);
    EXPECT_EQ(Send(quest, {hero.heroId}), 0);
    EXPECT_EQ(Send(quest, {hero.heroId}), Error::BOUNTY_QUEST_NOT_FOUND) << "sent twice";
    EXPECT_EQ(Send(Kept().normalQuests[1]->id, {hero.heroId}), Error::BOUNTY_DISPATCH_HERO_FAILED) << "away";

    EXPECT_EQ(client->ErrorOf(BountyCollectRequest{.questId = quest}), Error::BOUNTY_COLLECT_COOL_DOWN);
    Pass(ConfigBounty::GetDuration(ItemRarity::Common) + 0.1);
    EXPECT_EQ(client->ErrorOf(BountyCollectRequest{.questId = quest}), 0);
    EXPECT_EQ(client->ErrorOf(BountyCollectRequest{.questId = quest}), Error::BOUNTY_COLLECT_ID_NOT_FOUND);
    EXPECT_EQ(client->known.Currency.Get("GE"), gems + 15);
    EXPECT_EQ(Kept().progressNormal.Get(ItemRarity::Common), 1);
}

TEST_F(BountyTest, BeginnersRiseWithTheirTenthQuest) {
    const int quest = Prepare(1);
    client->Change([](StoredPlayer& player) {
        player.Edit<BountyHunter>([&](auto& bounty) { bounty.progressNormal[ItemRarity::Common] = 9; });
    });
    EXPECT_EQ(Send(quest, {hero.heroId}), 0);
    const auto answer = client->Ask(BountyCollectRequest{.collectAll = true});
    EXPECT_EQ(answer.Header.Error, 0) << "at the first level they are back at once";
    EXPECT_EQ(answer.bountyLevelChanged, 1);
    EXPECT_EQ(Kept().level, 2);
    EXPECT_EQ(Kept().progressNormal.Get(ItemRarity::Common), 0);
}

TEST_F(BountyTest, OpenQuestsGiveWayAndHeroesOnTheirWayStay) {
    const int sent = Prepare(8), count = Kept().normalQuests.Count();
    EXPECT_EQ(Send(sent, {hero.heroId}), 0);
    const int open = Kept().normalQuests[1]->id, gems = client->known.Currency.Get("GE");
    EXPECT_EQ(client->ErrorOf(BountyRefreshRequest{}), 0);
    EXPECT_EQ(client->known.Currency.Get("GE"), gems - 50);
    EXPECT_EQ(Kept().normalQuests.Count(), count);
    EXPECT_EQ(Kept().normalQuests[0]->id, sent);
    EXPECT_NE(Kept().normalQuests[1]->id, open);
    for (const auto& quest : Kept().GetQuestsAvailable(0)) EXPECT_GE(quest->rarity, 3);
    const int bought = Kept().normalQuests[1]->id;
    Pass(0.1);
    EXPECT_EQ(Kept().normalQuests[1]->id, bought) << "they stay for the day";
    Pass(24);
    EXPECT_EQ(Kept().normalQuests.Count(), count);
    EXPECT_EQ(Kept().normalQuests[0]->id, sent) << "nobody has fetched it";
}

TEST_F(BountyTest, ARefreshBringsNoQuestBackThatWasDone) {
    client->Change([](StoredPlayer& player) {
        player.Edit<BountyHunter>([](auto& bounty) { bounty.normalQuests.resize(1); });
    });
    EXPECT_EQ(client->Ask(BountyRefreshRequest{}).quests.Count(), 1);
}

TEST_F(BountyTest, AHigherVipLevelBringsItsQuestsAtOnceAndNoneOfThoseDoneAgain) {
    client->Change([](StoredPlayer& player) {
        player.Edit<BountyHunter>([](auto& bounty) { bounty.normalQuests.pop_back(); });
    });
    const int solo = Kept().normalQuests.Count(), team = Kept().eliteQuests.Count();
    client->Change([](StoredPlayer& player) {
        GiftPack points;
        points.IncVipExp(700);  // VIP 3
        player.Grant(points);
    });
    EXPECT_EQ(Kept().normalQuests.Count(), solo + 1);
    EXPECT_EQ(Kept().eliteQuests.Count(), team + 1);
}

TEST_F(BountyTest, ARunningQuestTakesNoPlaceOfTheNextDay) {
    const int sent = Prepare(2), count = Kept().normalQuests.Count();
    EXPECT_EQ(Send(sent, {hero.heroId}), 0);
    Pass(24);
    EXPECT_EQ(client->ErrorOf(BountyCollectRequest{.questId = sent}), 0);
    EXPECT_EQ(Kept().GetQuestsAvailable(0).Count(), count);
}

TEST_F(BountyTest, InTheWeekOfDoubleBountiesWhatWasThereBeforePaysTwiceAsWell) {
    Pass(5 * 24 + 8);  // to Saturday evening
    const int sent = Prepare(2), gems = client->known.Currency.Get("GE");
    EXPECT_EQ(Send(sent, {hero.heroId}), 0);
    Pass(12);
    const auto areDoubled = [&](bool expected) {
        for (const auto& board : {Kept().normalQuests, Kept().eliteQuests})
            for (const auto& quest : board) EXPECT_EQ(quest->isBonus, expected);
    };
    areDoubled(false);  // the event isn't open at his stage
    client->Change([](StoredPlayer& player) { player.statistics["stage"] = 401; });
    areDoubled(true);
    EXPECT_EQ(client->ErrorOf(BountyCollectRequest{.questId = sent}), 0);
    EXPECT_EQ(client->known.Currency.Get("GE"), gems + 30);
}

TEST_F(BountyTest, AClockThatWasAheadCostsNobodyAMonth) {
    Pass(30 * 24);
    const int sent = Prepare(2);
    EXPECT_EQ(Send(sent, {hero.heroId}), 0);
    Pass(-30 * 24);
    EXPECT_EQ(client->ErrorOf(BountyCollectRequest{.questId = sent}), Error::BOUNTY_COLLECT_COOL_DOWN);
    ASSERT_FALSE(Kept().eliteQuests.empty());
    for (const auto& quest : Kept().eliteQuests)
        EXPECT_LE(quest->expiredAt, now.AddDays(3)) << "or it stays for a month";
    Pass(ConfigBounty::GetDuration(ItemRarity::Common) + 0.1);
    EXPECT_EQ(client->ErrorOf(BountyCollectRequest{.questId = sent}), 0);
}

TEST_F(BountyTest, QuestsAskForHeroesWhomThePlayerHas) {
    client->Change([](StoredPlayer& player) {
        for (const char* hero : {"hero_Wukong", "hero_Medusa", "hero_Ares"}) player.AddItem(hero);
        player.FindItem("hero_Kha")->SetInt("t", static_cast<int>(ItemRarity::Ultimate));
        player.Edit<BountyHunter>([](auto& bounty) {
            bounty.level = 7;
            bounty.eliteQuests = kEmpty;  // drawn when he had only two heroes
        });
    });
    for (int day = 0; day < 14; ++day) {
        Pass(24);
        BountyCandidates heroes({});
        for (const auto& [id, item] : Player().items) heroes.Add(item);
        for (const auto& board : {Kept().normalQuests, Kept().eliteQuests})
            for (const auto& quest : board) EXPECT_TRUE(AutoFillQuest(*quest, heroes));
    }
}

struct BountyScreenTest : OwnItemsTest {
    /// Returns the row of a quest; empty if the board doesn't show it.
    static Ref<UIBountyComp> RowOf(const PopupBountyHunter& board, int quest) {
        for (const auto& row : board.bounty_content->GetAllInChildren<UIBountyComp>())
            if (row->Quest()->id == quest) return row;
        return nullptr;
    }
};

TEST_F(BountyScreenTest, ACollectedBountyIsNotOfferedAgain) {
    int id = 0;
    const int gems = Me().Currency.Gem;
    Change([&](StoredPlayer& player) {
        player.Edit<BountyHunter>([&](auto& bounty) {
            BountyQuest& quest = *bounty.normalQuests[0];
            id = quest.id;
            quest.dispatch = 1;
            quest.startDate = UtcTime::Now().AddDays(-1);
            quest.claimAt = UtcTime::Now().AddSeconds(-1);
            quest.reward = {{"GE", 15}};
            bounty.progressNormal[ItemRarity::Common] = 9;
        });
    });
    auto& board = Open<PopupBountyHunter>(UIDialogName::PopupBountyHunter);
    const auto row = [&] { return RowOf(board, id); };
    ASSERT_TRUE(row());
    TapTwice(row()->btn_collect);
    ASSERT_TRUE(Wait([&] { return Front<PopupReward>(); }));
    EXPECT_FALSE(row());
    EXPECT_FALSE(Question().isShown());
    EXPECT_EQ(Me().Currency.Gem, gems + 15);
    board.CloseDialog();
    TakeReward();
    EXPECT_TRUE(Wait([&] { return Front<PopupLevelUp>(); })) << "although he has left the board";
}

TEST_F(BountyScreenTest, TheBoardShowsWhoIsOnTheWay) {
    int id = 0;
    Change([&](StoredPlayer& player) {
        player.Edit<BountyHunter>([&](auto& bounty) {
            bounty.level = 2;
            BountyQuest& quest = *bounty.normalQuests[0];
            id = quest.id;
            quest.rarity = 0;
            quest.raceRequired = {BountyCandidate::Of(*player.FindItem("hero_Kha"))->race};
        });
    });
    auto& board = Open<PopupBountyHunter>(UIDialogName::PopupBountyHunter);
    const auto row = [&] { return RowOf(board, id); };
    ASSERT_TRUE(row());
    row()->btn_assign->Click();
    board.pnl_assign_hero->OnAutoFillClicked();
    TapTwice(board.pnl_assign_hero->btn_depart);
    EXPECT_TRUE(Wait([&] { return row() && !row()->btn_assign->IsEnabledAndShown(); }));
    EXPECT_FALSE(board.pnl_assign_hero->Owner().IsActive());
}

/// On the board are a finished quest, two open ones, and one whose hero is on his way.
TEST_F(BountyScreenTest, EachQuestSaysWhatCanBeDoneAndTheBestComeFirst) {
    int kha = 0, durin = 0, ares = 0;
    Change([](StoredPlayer& player) {
        player.statistics["vipLevel"] = 6;  // brings more quests
        player.AddItem("hero_Ares");
        for (const auto& [hero, level] : {std::pair{"hero_Kha", 9}, {"hero_Ares", 5}})
            player.FindItem(hero)->SetInt("lv", level);
        player.FindItem("hero_Durin")->SetInt("t", static_cast<int>(ItemRarity::Epic));
    });
    Change([&](StoredPlayer& player) {
        const auto first = *BountyCandidate::Of(*player.FindItem("hero_Kha"));
        const auto second = *BountyCandidate::Of(*player.FindItem("hero_Durin"));
        kha = first.heroId;
        durin = second.heroId;
        ares = BountyCandidate::Of(*player.FindItem("hero_Ares"))->heroId;
        player.Edit<BountyHunter>([&](auto& bounty) {
            bounty.level = 3;
            bounty.normalQuests.clear();
            for (int id = 1; id <= 4; ++id)
                bounty.normalQuests.push_back(
                    std::make_shared<BountyQuest>(BountyQuest{.id = id,
                                                              .rarity = id - 1,
                                                              .numRarityRequired = 1,
                                                              .raceRequired = {second.race},
                                                              .reward = {{"GE", 10 * id}}}));
            for (const int id : {2, 4}) {
                BountyQuest& quest = *bounty.normalQuests[id - 1];
                quest.dispatch = 1;
                quest.heroDispatched = {id == 4 ? kha : 0};
                quest.startDate = UtcTime::Now().AddSeconds(-3600);
                quest.claimAt = UtcTime::Now().AddSeconds(id == 4 ? 3 * 3600 : -1);
            }
            bounty.eliteQuests = {std::make_shared<BountyQuest>(
                BountyQuest{.id = 9, .rarity = 2, .expiredAt = UtcTime::Now().AddDays(2).AddSeconds(99)})};
        });
    });
    auto& board = Open<PopupBountyHunter>(UIDialogName::PopupBountyHunter);
    const auto rows = [&] { return board.bounty_content->GetAllInChildren<UIBountyComp>(); };
    const auto order = [&] {
        std::string ids;
        for (const auto& row : rows()) ids += std::to_string(row->Quest()->id);
        return ids;
    };
    EXPECT_EQ(order(), "2314");
    const auto shown = [](const Ref<Button>& button) { return button->Owner().IsActive(); };
    for (const auto& row : rows()) {
        const int id = row->Quest()->id;
        EXPECT_EQ(shown(row->btn_collect), id == 2) << id;
        EXPECT_EQ(shown(row->btn_assign), id == 1 || id == 3) << id;
        EXPECT_EQ(shown(row->btn_progress), id == 4) << id;
        EXPECT_EQ(row->stars->GetAllInChildren<Image>().size(), static_cast<size_t>(id)) << id;
        EXPECT_EQ(row->txt_name->GetColor(), GameUtils::GetItemColorByRarity(id - 1)) << id;
    }
    EXPECT_NEAR(rows()[3]->bar->Value(), 0.25f, 0.01f) << "one hour of four";
    const auto isGrey = [](const Ref<Button>& button) {
        return button->Owner().Get<Image>()->GetMaterial() != nullptr;
    };
    EXPECT_FALSE(isGrey(board.btnCollectAll));
    EXPECT_TRUE(board.txt_refresh->txtTime->GetText().starts_with(Translate("UI_REFRESH_IN")));
    EXPECT_TRUE(shown(board.btn_refresh));
    board.OnAssignAllClicked();
    EXPECT_EQ(board.txt_auto_assign_desc->GetText(), Translate("UI_DEPART_CONFIRM", 2, 4));
    board.HidePanels();

    // The player chooses the hero himself.
    rows()[1]->btn_assign->Click();
    UIBountyAssignHero& team = *board.pnl_assign_hero;
    const auto place = [&] { return team.pnl_selected_heroes->GetInChildren<HeroTierComp>(); };
    place()->OnClicked();
    ASSERT_TRUE(team.pnl_heroes_list->IsActive());
    const auto tile = [&](int hero) {
        for (const auto& one : team.heroes->GetAllInChildren<HeroTierComp>())
            if (one->heroId == hero) return one;
        throw std::runtime_error("no such hero");
    };
    const auto listed = [&] {
        std::vector<int> heroes;
        for (const auto& one : team.heroes->GetAllInChildren<HeroTierComp>()) heroes.push_back(one->heroId);
        return heroes;
    };
    EXPECT_EQ(listed(), std::vector{durin}) << "nobody else has the race for the only place";
    const auto taps = team.pnlRaces->GetAllInChildren<Button>();
    constexpr int kDemons = 5;
    taps[kDemons]->Click();
    EXPECT_TRUE(listed().empty()) << "the player has none";
    taps[kDemons]->Click();
    EXPECT_EQ(listed(), (std::vector{ares, durin, kha})) << "the strongest who are free come first";
    EXPECT_TRUE(tile(kha)->InActive()) << "he is out";
    EXPECT_FALSE(tile(durin)->InActive());
    tile(kha)->OnClicked();
    EXPECT_TRUE(IsTold("UI_HERO_ON_ANOTHER_QUEST"));
    const auto check = [&] { return Seen(*team.pnl_selected_heroes).find("img_check") != std::string::npos; };
    const auto expectFit = [&](bool isFit) {
        EXPECT_EQ(check(), isFit) << "the race that is asked for";
        EXPECT_EQ(team.img_rarity_require_check->IsActive(), isFit);
        EXPECT_EQ(team.txt_num_rarity_require->GetText(), isFit ? "1/1" : "0/1");
        EXPECT_EQ(isGrey(team.btn_depart), !isFit);
    };
    expectFit(false);
    tile(durin)->OnClicked();
    EXPECT_TRUE(tile(durin)->Selected());
    expectFit(true);
    TapTwice(team.btn_depart);
    ASSERT_TRUE(Wait([&] { return !team.Owner().IsActive(); }));
    EXPECT_EQ(order(), "2314") << "no row moves under the player's finger";
    EXPECT_TRUE(shown(rows()[1]->btn_progress));
    const StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    EXPECT_EQ(kept.Section<BountyHunter>().normalQuests[2]->heroDispatched, List<int>{durin});

    board.toggleElite->SetOn(true);
    Loop::Run(0.1);
    EXPECT_EQ(order(), "9");
    EXPECT_EQ(rows()[0]->txt_existing_time->GetText(), Translate("UI_DISAPPEAR_AFTER_DAY(S)", 2));
    EXPECT_FALSE(shown(board.btn_refresh)) << "elite quests stay";
    EXPECT_TRUE(isGrey(board.btnCollectAll)) << "nobody is back";
    EXPECT_TRUE(board.txt_refresh->txtTime->GetText().starts_with(Translate("UI_NEW_BOUNTIES_IN")));
}

TEST_F(BountyScreenTest, TheNextLevelIsReachedAndCelebrated) {
    Change([](StoredPlayer& player) {
        player.Edit<BountyHunter>([](auto& bounty) {
            bounty.level = 1;
            bounty.progressNormal[ItemRarity::Common] = 9;
            BountyQuest& quest = *bounty.normalQuests[0];
            quest.rarity = 0;
            quest.dispatch = 1;
            quest.startDate = UtcTime::Now().AddDays(-1);
            quest.claimAt = UtcTime::Now().AddSeconds(-1);
        });
    });
    auto& board = Open<PopupBountyHunter>(UIDialogName::PopupBountyHunter);
    board.OnBountyLevelClicked();
    ASSERT_TRUE(board.pnl_bounty_level_info->IsActive());
    EXPECT_EQ(board.txt_current_bounty->GetText(), "1");
    EXPECT_EQ(board.txt_normal_completed->GetText(), "9/10");
    EXPECT_NEAR(board.normal_bar->Value(), 9, 0.01f);
    EXPECT_FALSE(board.txt_max_bounty_level->Owner().IsActive());
    const auto rarities = [](const Ref<SceneObject>& list) {
        std::string names;
        for (const auto& name : list->GetAllInChildren<Label>()) names += std::string(name->GetText()) + " ";
        return names;
    };
    EXPECT_EQ(rarities(board.pnl_quest), "Common ");
    EXPECT_EQ(rarities(board.pnl_next_quest), "Common Rare Epic ");
    board.HidePanels();
    board.bounty_content->GetAllInChildren<UIBountyComp>()[0]->btn_collect->Click();
    TakeReward();
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupLevelUp>(); }));
    const PopupLevelUp& dialog = *ShownDialog<PopupLevelUp>();
    EXPECT_EQ(dialog.txt_bounty_lvl_old->GetText(), "Level 1");
    EXPECT_EQ(dialog.txt_bounty_lvl_new->GetText(), "Level 2");
    EXPECT_EQ(board.txt_current_bounty->GetText(), "2");
    board.OnBountyLevelClicked();
    EXPECT_TRUE(board.txt_normal_completed->GetText().starts_with("0/"));
}

}  // namespace talvenor::backend
