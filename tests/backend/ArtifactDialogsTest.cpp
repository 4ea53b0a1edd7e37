#include <algorithm>

#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "items/ItemSignals.h"
#include "items/artifacts/ArtifactComp.h"
#include "items/artifacts/ArtifactModel.h"
#include "items/artifacts/ArtifactRecordComp.h"
#include "items/artifacts/PopupArtifactChange.h"
#include "items/artifacts/PopupArtifactEnhance.h"
#include "items/artifacts/PopupArtifactEquip.h"
#include "items/artifacts/PopupArtifactHeroList.h"
#include "items/artifacts/PopupArtifactInfo.h"
#include "model/data/PFHero.h"
#include "model/net/messages/GearMessages.h"
#include "ui/widgets/HeroStatsUpComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

/// Durin and Kha, and an aegis that nobody wears.
struct ArtifactDialogsTest : OwnItemsTest {
    void SetUp() override {
        OwnItemsTest::SetUp();
        Change([](StoredPlayer& player) { player.AddItem("ZEUS_AEGIS"); });
    }
    ItemRef Durin() { return Item("hero_Durin"); }
    ItemRef Kha() { return Item("hero_Kha"); }
    std::vector<Text> Holders(const char* artifact = "ZEUS_AEGIS") {
        return ArtifactModel(Item(artifact)).Holders();
    }
    int Wear(const ItemRef& hero, const char* artifact, int slot) {
        return ErrorOf(HeroChangeArtifactRequest{.heroInstanceId = hero->ItemInstanceId,
                                                 .artifactInstanceId = Item(artifact)->ItemInstanceId,
                                                 .slot = slot});
    }
    PopupArtifactEnhance& Workshop() {
        return Open<PopupArtifactEnhance>(UIDialogName::PopupArtifactEnhance,
                                          PopupArtifactEnhance::Param{Item("ZEUS_AEGIS")});
    }
};

TEST_F(ArtifactDialogsTest, AnArtifactIsPutOnAndTakenOff) {
    std::vector<int> told;  // changes of HP that the hero's page is told
    const Ref<SceneObject> page = SceneObject::Create("page");
    Messages::Of(MessageType::OnHeroStatsChange).Add(page, [&](const BaseAttribute& change) {
        told.push_back(change.maxHP);
    });
    auto& choice =
        Open<PopupArtifactEquip>(UIDialogName::PopupArtifactEquip, PopupArtifactEquip::Param{Durin()});
    TapTwice(choice.availableArtifactContent->Child(0), "BtnEquip");
    ASSERT_TRUE(HasClosed(choice));
    EXPECT_EQ(Holders(), std::vector{Durin()->ItemInstanceId});

    auto& info = Open<PopupArtifactInfo>(
        UIDialogName::PopupArtifactInfo,
        PopupArtifactInfoParam{
            .HeroIntance = Durin(), .ArtifactIntance = Item("ZEUS_AEGIS"), .isShowFooter = true});
    TapTwice(info.FooterTs, "OnRemoveArtifact");
    ASSERT_TRUE(HasClosed(info));
    EXPECT_TRUE(Holders().empty());
    ASSERT_EQ(told.size(), 2u);
    EXPECT_GT(told[0], 0);
    EXPECT_EQ(told[1], -told[0]);
}

TEST_F(ArtifactDialogsTest, WhenAllPlacesAreTakenOneIsGivenUp) {
    ASSERT_EQ(Wear(Durin(), "ZEUS_AEGIS", 0), 0);
    ASSERT_EQ(Wear(Kha(), "ZEUS_AEGIS", 1), 0);
    Change([](StoredPlayer& player) { player.AddItem("hero_Odin"); });
    auto& choice = Open<PopupArtifactEquip>(UIDialogName::PopupArtifactEquip,
                                            PopupArtifactEquip::Param{Item("hero_Odin")});
    TapTwice(choice.availableArtifactContent->Child(0), "BtnChange");
    Loop::Run(0.3);
    auto& change = dynamic_cast<PopupArtifactChange&>(*UIDialogManager::Instance().GetTopDialogShowing());
    TapTwice(change.HeroListContent->Child(1), "ButtonChange");
    ASSERT_TRUE(HasClosed(change));
    EXPECT_TRUE(HasClosed(choice));
    EXPECT_EQ(Holders(), (std::vector{Durin()->ItemInstanceId, Item("hero_Odin")->ItemInstanceId}));
}

TEST_F(ArtifactDialogsTest, TheWorkshopTakesThePriceItShows) {
    Change([](StoredPlayer& player) {
        player.AddItem("ZEUS_AEGIS_FRAGMENT", 25);
        player.currencies["GO"] = 150'000;
    });
    auto& workshop = Workshop();
    const auto growth = [](const Ref<SceneObject>& lines) {
        std::string all;
        for (const auto& line : lines->GetAllInChildren<HeroStatsUpComp>())
            all += Plain(line->txt_stat_old) + ">" + Plain(line->txt_stat) + " ";
        return all;
    };
    const std::string promised = growth(workshop.StatAttributeTs);
    for (const auto& line : workshop.StatAttributeTs->GetAllInChildren<HeroStatsUpComp>())
        EXPECT_LT(std::stof(line->txt_stat_old->GetText()), std::stof(line->txt_stat->GetText()));
    EXPECT_TRUE(workshop.IconNoti->IsShown());
    EXPECT_EQ(Plain(workshop.TxtGoldRequired), "150K/50000");
    EXPECT_EQ(Plain(workshop.TxtFragmentRequired), "25/10");
    EXPECT_EQ(workshop.TxtUnlockAtLevel->GetText(), Translate("UI_ARTIFACT_STAR_REQUIRED", 2));
    TapTwice(workshop.EnahanceButton);
    ASSERT_TRUE(Wait([] {
        return UIDialogManager::Instance().GetTopDialogShowing()->dialogName ==
               UIDialogName::PopupArtifactEnhanceUp;
    }));
    const auto& raised = *Front<PopupArtifactEnhanceUp>();
    EXPECT_EQ(raised.OldArtifactComp->Model()->Star(), 0);
    EXPECT_EQ(raised.NewArtifactComp->Model()->Star(), 1);
    EXPECT_EQ(growth(raised.StatAttributeTs), "2>2 " + promised) << "the places for heroes, and the stats";
    EXPECT_FALSE(workshop.IconNoti->IsShown());
    EXPECT_EQ(PFArtifact::GetStar(*Item("ZEUS_AEGIS")), 1);
    EXPECT_EQ(Me().Currency.Gold, 100'000);
    EXPECT_EQ(ArtifactModel(Item("ZEUS_AEGIS")).Fragments(), 15);
    EXPECT_EQ(Plain(workshop.TxtFragmentRequired), "15/20");
    EXPECT_FALSE(workshop.EnahanceButton->IsInteractable()) << "the next star costs more";

    const auto refusal = [&](int gold, int stack, int star, bool isUnlocked) {
        Change([&](StoredPlayer& player) {
            player.currencies["GO"] = gold;
            ItemInstance& aegis = *player.FindItem("ZEUS_AEGIS");
            aegis.RemainingUses = stack;
            PFArtifact::SetStar(aegis, star);
            aegis.SetInt("lock", isUnlocked);
        });
        return ErrorOf(EnhanceArtifactRequest{.artifactInstanceId = Item("ZEUS_AEGIS")->ItemInstanceId});
    };
    EXPECT_EQ(refusal(149'999, 21, 1, true), Error::NOT_ENOUGH_GOLD);
    EXPECT_EQ(refusal(150'000, 20, 1, true), Error::NOT_ENOUGH_ARTIFACT_FRAGMENT);
    EXPECT_EQ(refusal(9'000'000, 999, 5, true), Error::ARTIFACT_MAX_STAR);
    EXPECT_EQ(refusal(150'000, 21, 1, false), Error::LOCKED_ARTIFACT);
    EXPECT_EQ(refusal(150'000, 21, 1, true), 0);
    EXPECT_EQ(Item("ZEUS_AEGIS")->RemainingUses, 1) << "the artifact itself stays";

    for (const int star : {4, 5}) {
        Change([&](StoredPlayer& player) { PFArtifact::SetStar(*player.FindItem("ZEUS_AEGIS"), star); });
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.3);
        Workshop();
        EXPECT_EQ(workshop.MaxStatTs->IsShown(), star == 5);
        for (const SceneObject* part :
             {&*workshop.StatLevelLine, &*workshop.RequiredMatTs, &workshop.EnahanceButton->Owner()})
            EXPECT_EQ(part->IsShown(), star < 5) << part->name;
    }
}

TEST_F(ArtifactDialogsTest, TheWorkshopFillsAndEmptiesPlaces) {
    Change([](StoredPlayer& player) { player.AddItem("ZEUS_CROWN"); });
    ASSERT_EQ(Wear(Durin(), "ZEUS_AEGIS", 0), 0);
    ASSERT_EQ(Wear(Kha(), "ZEUS_CROWN", 0), 0);
    auto& workshop = Workshop();
    TapTwice(workshop.SlotHeroEquipContent->Child(2), "LockTs");  // locked: tells which star opens it
    TapTwice(workshop.SlotHeroEquipContent->Child(1), "AddTs");
    Loop::Run(0.3);
    auto& list = dynamic_cast<PopupArtifactHeroList&>(*UIDialogManager::Instance().GetTopDialogShowing());
    TapTwice(&list.Owner(), "OnEquipArtifact");
    ASSERT_TRUE(list.PopupConfirmChange->IsActive()) << "Kha wears another one";
    TapTwice(list.PopupConfirmChange, "OnConfirmChangeArtifact");
    ASSERT_TRUE(Wait([&] { return list.PopupStatChange->IsActive(); }));
    const auto changes = list.TsHeroStatContent->GetAllInChildren<HeroStatsUpComp>();
    const auto falls = [](const auto& line) {
        return std::stof(line->txt_stat->GetText()) < std::stof(line->txt_stat_old->GetText());
    };
    EXPECT_TRUE(std::ranges::any_of(changes, falls)) << "what the crown gave is gone";
    EXPECT_FALSE(std::ranges::all_of(changes, falls));
    for (const auto& line : changes)
        EXPECT_EQ(line->txt_stat->GetColor().g == Theme::ColorOf("missing").g, falls(line));
    EXPECT_EQ(Holders(), (std::vector{Durin()->ItemInstanceId, Kha()->ItemInstanceId}));
    EXPECT_TRUE(Holders("ZEUS_CROWN").empty());
    list.CloseDialog();
    Loop::Run(0.5);

    const auto takeOff = [&](int slot) {
        workshop.OnRemoveCharacterFromSlot(slot);
        TapTwice(workshop.PopupConfirmRemove, "OnConfirmRemoveHero");
        return Wait([&] { return !workshop.PopupConfirmRemove->IsActive(); });
    };
    ASSERT_TRUE(takeOff(1));
    EXPECT_EQ(Holders(), std::vector{Durin()->ItemInstanceId});
    ASSERT_EQ(Wear(Kha(), "ZEUS_AEGIS", 1), 0);
    workshop.Shown();
    ASSERT_TRUE(takeOff(0));
    EXPECT_EQ(Holders(), std::vector{Kha()->ItemInstanceId});
    workshop.OnRemoveCharacterFromSlot(0);
    EXPECT_EQ(workshop.SlotHeroConfirm->heroInstanceId(), Kha()->ItemInstanceId) << "he has moved up";
}

TEST_F(ArtifactDialogsTest, TheListBeginsWithWhatTheHeroWearsOrCouldWear) {
    Change([](StoredPlayer& player) {
        for (const char* item : {"hero_Odin", "ZEUS_CROWN", "ZEUS_CHALICE"}) player.AddItem(item);
        PFArtifact::SetStar(*player.FindItem("ZEUS_CHALICE"), 3);
        player.AddItem("ZEUS_DRAPE").SetInt("lock", false);
    });
    ASSERT_EQ(Wear(Durin(), "ZEUS_AEGIS", 0), 0);
    ASSERT_EQ(Wear(Kha(), "ZEUS_AEGIS", 1), 0);
    const Ref<SceneObject> list = Open<PopupArtifactEquip>(UIDialogName::PopupArtifactEquip,
                                                           PopupArtifactEquip::Param{Item("hero_Odin")})
                                      .availableArtifactContent;
    const auto rows = [&] {
        std::string all;
        for (const auto& row : list->GetAllInChildren<ArtifactRecordComp>()) {
            all += row->ArtifactComp->Model()->itemId + std::string(":");
            for (const Ref<SceneObject>& part : {row->TxtEquipped, row->BtnEquip, row->BtnChange})
                if (part->IsShown()) all += " " + part->name;
            const std::string places(row->TxtTotalEquiped->GetText());
            all += places.substr(places.rfind(' ')) + "\n";
        }
        return all;
    };
    EXPECT_EQ(rows(),
              "ZEUS_CROWN: BtnEquip 0/2\n"
              "ZEUS_CHALICE: BtnEquip 0/4\n"
              "ZEUS_AEGIS: BtnChange 2/2\n");
    auto& dialog = *Front<PopupArtifactEquip>();
    EXPECT_EQ(dialog.lockArtifactContent->GetAllInChildren<ArtifactRecordComp>().size(), 4u);
    TapTwice(list->Child(1), "BtnEquip");
    ASSERT_TRUE(HasClosed(dialog));
    Open<PopupArtifactEquip>(UIDialogName::PopupArtifactEquip, PopupArtifactEquip::Param{Item("hero_Odin")});
    EXPECT_EQ(rows(),
              "ZEUS_CHALICE: TxtEquipped 1/4\n"
              "ZEUS_CROWN: BtnEquip 0/2\n"
              "ZEUS_AEGIS: BtnChange 2/2\n");
}

TEST_F(ArtifactDialogsTest, AnArtifactTellsWhichEffectsWork) {
    for (const int star : {0, 1, 2, 5}) {
        SCOPED_TRACE(star);
        Change([&](StoredPlayer& player) { PFArtifact::SetStar(*player.FindItem("ZEUS_AEGIS"), star); });
        auto& info = Open<PopupArtifactInfo>(UIDialogName::PopupArtifactInfo,
                                             PopupArtifactInfoParam{.ArtifactIntance = Item("ZEUS_AEGIS")});
        const auto& unlocked = ArtifactModel(Item("ZEUS_AEGIS")).artifactDesc().unlockLevel;
        const auto lines = info.ArtifactDetail->GetAllInChildren<ArtifactEffectDetailComp>();
        ASSERT_EQ(lines.size(), unlocked.size());
        for (size_t i = 0; i < lines.size(); ++i)
            EXPECT_EQ(lines[i]->ActiveTs->IsShown(), star >= unlocked[i]) << i;
        EXPECT_FALSE(info.FooterTs->IsShown()) << "nobody wears it";
        EXPECT_FALSE(info.IconNoti->IsActive()) << "there are no fragments for another star";
        int stars = 0;
        for (int i = 0; i < info.ArtifactComp->StarIconParent->ChildCount(); ++i)
            stars += info.ArtifactComp->StarIconParent->Child(i)->IsActive();
        EXPECT_EQ(stars, star);
        info.CloseDialog();
        Loop::Run(0.3);
    }
}

}  // namespace talvenor::backend
