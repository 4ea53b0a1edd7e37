#include "app/DialogPreview.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/io/Preferences.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/values/DateTime.h"
#include "foundation/PlayerPrefKeys.h"
#include "model/social/ClanChat.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "social/SocialSignals.h"
#include "social/chat/ChatView.h"
#include "social/chat/UIEmoteComp.h"
#include "social/clan/ClientClanManager.h"
#include "social/clanwar/PopupClanWar.h"
#include "social/clanwar/UIClanTowerBaseComp.h"
#include "social/clanwar/UIClanTowerBaseSetupTeamComp.h"
#include "social/clanwar/UIClanTowerInfoComp.h"
#include "social/clanwar/UIClanWarChat.h"
#include "social/clanwar/UIClanWarInfoComp.h"
#include "support/EngineTest.h"
#include "ui/UIManager.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

using Manager = ClientClanManager;
using Card = UIClanTowerBaseSetupTeamComp;

/// The dialog with its sample war, on a day of the week: in May 2024 the 5th is a Sunday.
struct WarScreensTest : EngineTest {
    ~WarScreensTest() override {
        Loop::Reset();
        Clock::SetUtcNow({});
    }
    static PopupClanWar& Open(int day) {
        Clock::SetUtcNow(DateTime::Of(2024, 5, day, 12));
        EXPECT_TRUE(DialogPreview::Open("PopupClanWar"));
        return *static_cast<PopupClanWar*>(UIManager::Instance().GetTopDialogShowing().Get());
    }
    static std::vector<Ref<Card>> Cards(PopupClanWar& dialog) {
        std::vector<Ref<Card>> shown;
        for (const Ref<Card>& card : dialog.uiTowerInfo->contentDefenseBase->GetAllInChildren<Card>())
            if (card->Owner().IsActive()) shown.push_back(card);
        return shown;
    }
    /// Returns what a card offers: (s)ettings, (e)dit, (d)eploy, (m)ove here, (a)ttack.
    static std::string Offers(const Card& card) {
        std::string offers;
        const bool hasSettings = card.btnSetting->Owner().IsActive();
        const std::pair<Ref<Button>, char> buttons[] = {
            {card.btnEditFormation, 'e'}, {card.btnDeploy, 'd'}, {card.btnMove, 'm'}, {card.btnAttack, 'a'}};
        if (hasSettings) offers = "s";
        for (const auto& [button, sign] : buttons)
            if (button->Owner().IsActive() && (sign != 'e' || hasSettings)) offers += sign;
        return offers;
    }
    static ClanWar::Base Base(const std::shared_ptr<ClanWar>& war, int tower, int base) {
        return war->GetOwnTowerDefenseBase(tower, base);
    }
};

/// In the sample the player is the master and holds the first base of the first tower.
TEST_F(WarScreensTest, TeamsThatDefendAreSeenToByTheirOwnersAndLeaders) {
    PopupClanWar& dialog = Open(2);
    EXPECT_EQ(dialog.txtBuildingStatus->GetText(), Translate("UI_BUILDING_STATUS") + ": 6/30");
    std::string mine;
    for (const auto& tower : dialog.pnlPlayerTowers->GetAllInChildren<UIClanTowerBaseComp>())
        mine += tower->yourBaseGO->IsActive() ? '*' : '-';
    EXPECT_EQ(mine, "*-----");
    dialog.uiTowerInfo->OpenTower(1, false);
    EXPECT_EQ(Cards(dialog).size(), 4);
    EXPECT_EQ(Offers(*Cards(dialog)[0]), "se");
    EXPECT_EQ(Offers(*Cards(dialog)[1]), "m");
    dialog.uiTowerInfo->OpenTower(2, false);
    EXPECT_EQ(Offers(*Cards(dialog)[0]), "s");  // of somebody else

    Manager::MemberMeInfo()->role = ClanRoleType::ELDER;
    Base(Manager::myClan->clanWar, 1, 1)->memberAssigned = nullptr;
    Messages::Send(MessageType::OnClanWarUpdate, false);
    EXPECT_EQ(Offers(*Cards(dialog)[0]), "");
    EXPECT_EQ(Offers(*Cards(dialog)[1]), "d");
}

TEST_F(WarScreensTest, OnlyStandingBasesAreAttackedAndOnlyOnce) {
    PopupClanWar& dialog = Open(1);
    const auto enemy = Manager::clanOpponentData->clanWar;
    const auto fill = [&](int id, int points) {
        const auto base = Base(enemy, 1, id);
        base->conquestPoint = points;
        base->memberAssigned = std::make_shared<ClanPlayer>();
        base->listHeroes = Base(enemy, 1, 1)->listHeroes;
    };
    fill(2, 0);
    fill(3, 150);
    Base(enemy, 1, 3)->numDefSuccess = 7;
    Base(enemy, 1, 3)->numDefFailed = 4;
    dialog.uiTowerInfo->OpenTower(1, true);
    auto cards = Cards(dialog);
    ASSERT_EQ(cards.size(), 3);  // nobody defends the fourth
    EXPECT_EQ(cards[1]->txtNumDefSuccess->GetText(), "7");
    EXPECT_EQ(cards[1]->txtNumDefFailed->GetText(), "4");
    EXPECT_EQ(cards[1]->txtStatusConquest->GetText(), "150/200");
    EXPECT_EQ(cards[2]->txtDefBaseStatus->GetText(), Translate("UI_DESTROYED"));
    EXPECT_EQ(Offers(*cards[0]) + Offers(*cards[1]) + "-" + Offers(*cards[2]), "aa-");

    dialog.uiTowerInfo->OpenTower(2, true);  // the player has fought there
    EXPECT_EQ(Offers(*Cards(dialog)[0]), "");
    EXPECT_EQ(Cards(dialog)[0]->txtDefBaseStatus->GetText(), Translate("UI_ALREADY_ATTACKED"));
    dialog.uiTowerInfo->OpenTower(1, false);
    EXPECT_EQ(Offers(*Cards(dialog)[0]), "");
}

TEST_F(WarScreensTest, TheChatOffersEmotes) {
    PopupClanWar& dialog = Open(2);
    dialog.OnClickedChat();
    ChatView& chat = *dialog.pnlChat->chat;
    chat.toggle_emote->SetOn(true);
    EXPECT_TRUE(chat.emoteScrollContent->GetInChildren<UIEmoteComp>());
}

TEST_F(WarScreensTest, EachDayShowsWhatCountsOnIt) {
    for (const bool isBattle : {false, true}) {
        PopupClanWar& dialog = Open(isBattle ? 1 : 2);
        EXPECT_EQ(dialog.txtNumTicket->GetText(), "3");
        EXPECT_NE(dialog.pnlPreparePhase->IsActive(), isBattle);
        EXPECT_EQ(dialog.pnlOpponentTowers->IsActive(), isBattle);
        EXPECT_EQ(dialog.clanPlayer->pnlBattle->IsActive(), isBattle);
        std::string towers;
        for (const auto& tower : dialog.pnlPlayerTowers->GetAllInChildren<UIClanTowerBaseComp>()) {
            EXPECT_EQ(tower->hpBar->Owner().IsActive(), isBattle);
            if (isBattle) towers += tower->hpBar->Value() > 0.99f ? '*' : '-';
        }
        EXPECT_EQ(towers, isBattle ? "*****-" : "") << "the last one has fallen";
        if (isBattle) {
            EXPECT_EQ(dialog.clanPlayer->txtTotalWarTicket->GetText(), "27/36");
            EXPECT_EQ(dialog.clanPlayer->txtTowerStatus->GetText(), "5/6");
            EXPECT_EQ(dialog.clanOpponent->txtClanName->GetText(), "Storm Callers");
        }
        if (isBattle) EXPECT_EQ(dialog.txtHint->GetText(), Translate("UI_CLAN_WAR_LOSSES"));
        Base(Manager::myClan->clanWar, 1, 1)->memberAssigned = nullptr;  // the player's own team
        Messages::Send(MessageType::OnClanWarUpdate, false);
        EXPECT_TRUE(dialog.txtHint->Owner().IsActive());
        if (isBattle) EXPECT_EQ(dialog.txtHint->GetText(), Translate("UI_CLAN_WAR_NO_TEAM"));
        dialog.UIDialog::CloseDialog();
        Loop::Run(0.5);
    }
}

TEST_F(WarScreensTest, NewLinesOfTheChatHaveADotUntilTheyAreRead) {
    Preferences::Remove(PlayerPrefKeys::ClanWarNotiChat);
    PopupClanWar& dialog = Open(2);
    const auto hasDot = [&] {
        Messages::Send(MessageType::OnClanWarUpdate, false);
        return dialog.notiChat->IsActive();
    };
    EXPECT_FALSE(hasDot()) << "the player has never opened it";
    for (int times = 0; times < 2; ++times) {
        dialog.OnClickedChat();
        dialog.pnlChat->Hide();
        EXPECT_FALSE(hasDot());
        auto line = std::make_shared<ClanCommonMessage>(*Manager::listWarChat.back());
        line->createAt += 10;
        Manager::listWarChat.push_back(line);
        EXPECT_TRUE(hasDot());
    }
    Preferences::Remove(PlayerPrefKeys::ClanWarNotiChat);
}

TEST_F(WarScreensTest, TheLastWarIsToldOnce) {
    PopupClanWar& dialog = Open(2);
    auto& war = *Manager::myClan->clanWar;
    war.warResult = std::make_shared<ClanWarResult>();
    war.warResult->newLeagueId = 2;
    war.warResult->dtUpdate = DateTime::Of(2024, 5, 2);
    auto& seen = PlayerMe()->Data.KeyClan.clanWar->warResult;
    seen = std::make_shared<ClanWarResult>();
    const auto isTold = [&] {
        Messages::Send(MessageType::OnClanWarUpdate, false);
        Loop::Run(0.1);
        return dialog.pnlClanWarResult->Owner().IsActive();
    };
    seen->dtUpdate = DateTime::Of(2024, 5, 3);
    EXPECT_FALSE(isTold());
    seen->dtUpdate = {};
    EXPECT_TRUE(isTold());
    EXPECT_TRUE(dialog.winResult->IsActive());
    dialog.OnClickedTapToExit();
    EXPECT_FALSE(isTold());
    war.warResult->dtUpdate = DateTime::Of(2024, 5, 4);
    EXPECT_TRUE(isTold()) << "the game has run until the next war was over";
}

}  // namespace talvenor
