#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"
#include "heroes/elder_tree/PopupElderTree.h"
#include "heroes/elder_tree/PopupElderTreePanelInfo.h"
#include "heroes/elder_tree/UIElderTreeExpReceived.h"
#include "heroes/elder_tree/UIElderTreeSkillComp.h"
#include "items/PopupLevelUp.h"
#include "model/config/ConfigHero.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/SkillTreeInfo.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/ElderTreeMessages.h"
#include "model/net/messages/HeroMessages.h"

namespace talvenor::backend {

struct ElderTreeTest : OwnItemsTest {
    /// Returns "level experience points rank", and the skills that were learnt.
    std::string State() {
        const MyStatistic& me = Me().Statistic;
        const ElderTreeInfo& tree = *Me().Data.KeyElderTree.elderTreeInfo;
        std::string state = std::to_string(me.ElderLevel) + " " + std::to_string(me.ElderExp) + " " +
                            std::to_string(me.ElderSP) + " " + std::to_string(tree.currentRank);
        for (const auto& [rank, skill] : tree.skillTree)
            state += " " + rank + ":" + skill->id + "x" + std::to_string(skill->currentStack);
        return state;
    }
    PopupElderTree& Dialog() { return Open<PopupElderTree>(UIDialogName::PopupElderTree); }
    /// Taps the skill's icon.
    static void Choose(PopupElderTree& dialog, std::string_view skill) {
        for (const auto& icon : dialog.pnlRanks->GetAllInChildren<UIElderTreeSkillChooseComp>())
            if (icon->Is(skill)) return icon->OnClicked();
        ADD_FAILURE() << "no icon of " << skill;
    }
};

TEST_F(ElderTreeTest, FromAHeroThatRisesToATreeThatBeginsAnew) {
    Change([](StoredPlayer& player) {
        player.items = kEmpty;
        player.AddItem("hero_Kha").CustomData = {{"lv", "1"}, {"t", "3"}, {"d", "2"}};
        player.AddItem("shard_Kha", 10000);
        player.currencies["GE"] = 1200;
    });
    const int hero = GameConfigManager::configHero->GetConfigRecordByCatalogId("hero_Kha")->id;
    EXPECT_EQ(ErrorOf(HeroAscendRequest{.heroId = hero}), 0);
    EXPECT_EQ(ErrorOf(HeroAscendRequest{.heroId = hero}), 0);
    EXPECT_EQ(Me().Data.KeyElderTree.elderTreeInfo->expElderTreeBonus, (Map<Text, int>{{"shard_Kha", 450}}));

    // First the dialog shows the experience from heroes. 450 are four levels: 100, 105, 110 and 115.
    PopupElderTree& dialog = Dialog();
    ASSERT_TRUE(dialog.pnlExpReceived->Owner().IsActive());
    EXPECT_EQ(dialog.pnlExpReceived->txtTotal->GetText(), "450");
    TapTwice(&dialog.pnlExpReceived->Owner(), "Claim");
    ASSERT_TRUE(Wait([&] { return !dialog.pnlExpReceived->Owner().IsActive(); }));
    EXPECT_EQ(State(), "4 450 4 0");
    Loop::Run(0.3);
    PopupLevelUp& levels = *ShownDialog<PopupLevelUp>();
    EXPECT_EQ(levels.txtOldTreeLevel->GetText(), "0");
    EXPECT_EQ(levels.txtNewTreeLevel->GetText(), "4");
    levels.CloseDialog();
    EXPECT_EQ(dialog.txtExp->GetText(), "20/120");
    EXPECT_EQ(ErrorOf(ElderTreeLevelUpRequest{}), Error::ELDER_EXP_BONUS_IN_VALID);

    bool isTold = false;
    const auto note = Me().Inventory.OnTotalPowerChanged.Add([&](int) { isTold = true; });
    for (int rank = 1; rank <= 3; ++rank) {
        TapTwice(dialog.btnLearn);
        ASSERT_TRUE(Wait([&] { return dialog.txtCurrentRank->GetText() == std::to_string(rank); }));
    }
    Me().Inventory.OnTotalPowerChanged.Remove(note);
    EXPECT_TRUE(isTold) << "the menu shows how strong all heroes are";
    EXPECT_EQ(dialog.pnlInfo->txtHP->GetText(), "+0.6%");

    // It only asks for confirmation the first time.
    Choose(dialog, "UI_HEALTH");
    TapTwice(dialog.btnLearn);
    ASSERT_TRUE(dialog.pnlConfirmLearn->IsActive());
    EXPECT_FALSE(dialog.txtOnlyOne->IsShown()) << "nothing else could be learnt at this rank";
    TapTwice(dialog.pnlConfirmLearn, "Learn");
    ASSERT_TRUE(Wait([&] { return !dialog.pnlConfirmLearn->IsActive(); }));
    EXPECT_EQ(State(), "4 450 0 3 3:UI_HEALTHx1");
    EXPECT_EQ(dialog.txtLearn->GetText(), Translate("UI_INSUFFICENT_SP"));

    dialog.OnIconRankClicked();
    TapTwice(dialog.btnReset);
    EXPECT_EQ(dialog.txtReturned->GetText(), "4");
    TapTwice(dialog.btnConfirmReset);
    ASSERT_TRUE(Wait([&] { return !dialog.pnlReset->IsActive(); }));
    EXPECT_EQ(State(), "4 450 4 0");
    EXPECT_EQ(Me().Currency.Gem, 700);

    Start();
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_EQ(State(), "4 450 4 0");
}

TEST_F(ElderTreeTest, TheServerRefusesWhatTheTreeDoesNotAllow) {
    EXPECT_EQ(ErrorOf(ElderTreeRankUpRequest{}), Error::NOT_ENOUGH_SP);
    const auto grow = [&](int rank, int points) {
        Change([=](StoredPlayer& player) {
            player.SetSection(1500, ElderTreeInfo{.currentRank = rank});
            player.statistics["elderSP"] = points;
        });
    };
    const auto learn = [&](int rank, const char* skill) {
        return ErrorOf(ElderTreeLearnSkillRequest{.rank = rank, .idSkill = skill});
    };
    grow(70, 9);
    EXPECT_EQ(ErrorOf(ElderTreeRankUpRequest{}), Error::ELDER_TREE_MAX_RANK);
    EXPECT_EQ(learn(70, "UI_PROLONGED_BATTLE"), Error::NOT_ENOUGH_SP);
    grow(10, 100);
    EXPECT_EQ(learn(10, "UI_NONSENSE"), Error::SKILL_TREE_ID_NOT_AVAILABLE);
    EXPECT_EQ(learn(13, "UI_AGILITY"), Error::RANK_TREE_IS_NOT_VALID) << "too high";
    EXPECT_EQ(learn(3, "UI_STEEL_YOURSELF"), Error::RANK_TREE_IS_NOT_VALID) << "another rank's";
    EXPECT_EQ(learn(10, "UI_STEEL_YOURSELF"), 0);
    EXPECT_EQ(learn(10, "UI_STEEL_YOURSELF"), Error::SKILL_TREE_ID_NOT_AVAILABLE) << "twice";
    EXPECT_EQ(learn(10, "UI_ADRENALINE_RUSH"), Error::SKILL_TREE_ID_NOT_AVAILABLE) << "the other one";
    for (int i = 0; i < 5; ++i) EXPECT_EQ(learn(3, "UI_HEALTH"), 0);
    EXPECT_EQ(learn(3, "UI_HEALTH"), Error::SKILL_TREE_ID_NOT_AVAILABLE) << "six times";
    Change([](StoredPlayer& player) { player.currencies["GE"] = 499; });
    EXPECT_EQ(ErrorOf(ElderTreeResetSkillRequest{}), Error::NOT_ENOUGH_GEM);
    EXPECT_EQ(State(), "0 0 93 10 10:UI_STEEL_YOURSELFx1 3:UI_HEALTHx5");
}

TEST_F(ElderTreeTest, ShardsOfAHeroWhoCannotRiseFeedTheTree) {
    GiftPack shards;
    shards.AddItem("shard_Kha", 40);
    Change([&](StoredPlayer& player) {
        player.items = kEmpty;
        player.AddItem("hero_Kha").CustomData = {{"lv", "1"}, {"t", "5"}, {"d", "4"}};
        player.Grant(shards);
        player.Grant(shards);
    });
    EXPECT_EQ(Me().Data.KeyElderTree.elderTreeInfo->expElderTreeBonus, (Map<Text, int>{{"shard_Kha", 80}}));
    EXPECT_EQ(Me().Inventory.CountOf("shard_Kha"), 0);
}

TEST_F(ElderTreeTest, ShardsThatAHeroLeavesOverFeedTheTree) {
    const auto have = [&](const char* division, int shards) {
        Change([=](StoredPlayer& player) {
            player.items = kEmpty;
            player.AddItem("hero_Kha").CustomData = {{"lv", "1"}, {"t", "5"}, {"d", division}};
            player.AddItem("shard_Kha", shards);
            player.session.Map::Remove("shards left over");  // as in a record of an older version
            player.lastUpdateMinute = 0;
        });
    };
    const auto fed = [&] { return Me().Data.KeyElderTree.elderTreeInfo->expElderTreeBonus.Get("shard_Kha"); };
    have("3", 700);
    const int hero = GameConfigManager::configHero->GetConfigRecordByCatalogId("hero_Kha")->id;
    EXPECT_EQ(ErrorOf(HeroAscendRequest{.heroId = hero}), 0);
    EXPECT_EQ(fed(), 300 + 400) << "for rising, and what that has left over";
    EXPECT_FALSE(Item("shard_Kha"));
    have("4", 50);
    EXPECT_EQ(ErrorOf(HeroAscendRequest{.heroId = hero}), Error::MAX_HERO_ASCEND);
    EXPECT_EQ(fed(), 750) << "he had risen before";
    EXPECT_FALSE(Item("shard_Kha"));
}

TEST_F(ElderTreeTest, TheTreeShowsWhatIsReachedLearntAndAffordable) {
    Change([](StoredPlayer& player) {
        ElderTreeInfo tree{.currentRank = 22};
        const auto learn = [&](const char* rank, const char* id, const char* type, int stack) {
            tree.UpdateSkillTree(rank, std::make_shared<SkillTreeInfo>(
                                           SkillTreeInfo{.id = id, .type = type, .currentStack = stack}));
        };
        learn("3", "UI_HEALTH", "stats", 5);
        learn("5", "UI_ATTACK", "stats", 2);
        learn("10", "UI_STEEL_YOURSELF", "skill", 1);
        player.SetSection(1500, tree);
        player.statistics["elderLevel"] = 300;
        player.statistics["elderSP"] = 2;
    });
    PopupElderTree& dialog = Dialog();
    EXPECT_EQ(dialog.txtExp->GetText(), Translate("UI_MAX")) << "the last level";
    EXPECT_EQ(dialog.txtSP->GetText(), "2/300");
    std::map<std::string, std::string> ranks;
    for (const auto& row : dialog.pnlRanks->GetAllInChildren<UIElderTreeSkillComp>()) {
        std::string& shown = ranks[std::string(row->txtRank->GetText())];
        shown = row->txtStatus->GetText();
        for (const auto& icon : row->pnlSkills->GetAllInChildren<UIElderTreeSkillChooseComp>())
            shown += icon->imgSkill->GetMaterial()        ? " grey"
                     : icon->imgLock->IsEnabledAndShown() ? " open"
                                                          : " learnt";
    }
    EXPECT_EQ(ranks["3"], "5/5 learnt");
    EXPECT_EQ(ranks["8"], "0/5 open");
    EXPECT_EQ(ranks["10"], "Learned grey learnt");
    EXPECT_EQ(ranks["20"], "Choose one open open");
    EXPECT_EQ(ranks["23"], "0/5 grey");

    const PopupElderTreePanelInfo& info = *dialog.pnlInfo;
    EXPECT_EQ(info.txtHP->GetText(), "+4.4%");
    EXPECT_EQ(EmptyNoteOn(info), "");
    const auto lines = [](const Ref<SceneObject>& panel) { return panel->GetAllInChildren<Label>(); };
    ASSERT_EQ(lines(info.pnlStats).size(), 2u);
    EXPECT_TRUE(Plain(lines(info.pnlStats)[0]).ends_with(" +5%")) << Plain(lines(info.pnlStats)[0]);
    EXPECT_EQ(lines(info.pnlSkills).size(), 1u);

    const Color missing = Theme::ColorOf("missing");
    const struct {
        const char *skill, *button, *note;
        int price;
    } cases[] = {{"UI_HEALTH", "", "UI_MAX_RANK", 1},
                 {"UI_ATTACK", "UI_LEARN_SKILL", "", 1},
                 {"UI_ADRENALINE_RUSH", "UI_UNAVAILABLE", "", 2},
                 {"UI_STEEL_YOURSELF", "", "UI_ALREADY_LEARNED", 2},
                 {"UI_FOCUSED_GUARD", "UI_INSUFFICENT_SP", "", 3},
                 {"UI_HEALTH_2", "", "UI_UNLOCK_AT_RANK", 2}};
    for (const auto& [skill, button, note, price] : cases) {
        SCOPED_TRACE(skill);
        Choose(dialog, skill);
        EXPECT_EQ(info.txtName->GetText(), Translate("ElderTree/" + std::string(skill)));
        EXPECT_EQ(dialog.btnLearn->Owner().IsShown(), *button != 0);
        EXPECT_EQ(dialog.txtLearnInfo->Owner().IsShown(), *note != 0);
        if (*note) EXPECT_EQ(dialog.txtLearnInfo->GetText(), Translate(note, 23));
        if (!*button) continue;
        EXPECT_EQ(dialog.txtLearn->GetText(), Translate(button));
        EXPECT_EQ(dialog.txtPrice->GetText(), std::to_string(price));
        EXPECT_EQ(dialog.txtPrice->GetColor().g == missing.g, price > 2);
    }
}

}  // namespace talvenor::backend
