#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/GameMode.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/Mercenaries.h"
#include "social/SocialSignals.h"
#include "social/mercenaries/MercenaryManager.h"
#include "social/mercenaries/PopupMercenary.h"
#include "social/mercenaries/RentMercenarySlotView.h"
#include "support/EngineTest.h"
#include "ui/Dialogs.h"
#include "ui/GameUtilsTexts.h"
#include "ui/Overlays.h"
#include "ui/UIManager.h"

namespace talvenor {

using Entity = SyncEntityName;

/// A friend's Vy, offered to a player who has a Kha at level 60.
struct FriendsHeroes : EngineTest {
    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("me"),
                                      owner = std::make_shared<ClientDataPlayer>("A1");

    FriendsHeroes() {
        GameConfigManager::LoadAll();
        Dialogs::Open();
        Overlays::Open();
        SetPlayerMe(me);
        Give(*me, "kha", "hero_Kha", 60);
        PFHero::SetTier(*Give(*owner, "vy", "hero_Vy", 200), 4);
        owner->Sync({.JsonEntities = {{Entity::ELDER_TREE_INFO, R"({"currentRank":30})"},
                                      {Entity::SHOP_RESONATE, kBlessing}}});
        me->Sync({.JsonEntities = {
                      {Entity::FRIEND_RENT_MERCENARIES,
                       R"({"Slots":[{"heroItemId":"hero_Vy","ownerId":"A1","tier":4,"levelTree":30}]})"}}});
        MercenaryManager::Owners = {owner};
    }
    ~FriendsHeroes() override {
        MercenaryManager::ClearAll();
        SetPlayerMe(nullptr);
    }
    static ItemRef Give(ClientDataPlayer& player, const char* id, const char* itemId, int level) {
        const auto hero = std::make_shared<ItemInstance>(ItemInstance{id, itemId, "Hero"});
        PFHero::SetLevel(*hero, level);
        player.Inventory.Set(hero);
        return hero;
    }
    void ExpectShownAsItFights() const {
        const int power =
            HeroHelper::FindHeroStats(*me->GetBattleHeroInfo("Mercenary-A1-hero_Vy", GameMode::CAMPAIGN))
                .power;
        const Items offered = MercenaryManager::GetHeroesByHeroId(56);
        ASSERT_EQ(offered.size(), 1u);
        EXPECT_EQ(HeroHelper::FindHeroStats(*owner, *offered[0]).power, power) << "before it is rented";
        OpenDialog(UIDialogName::PopupMercenary);
        ShownDialog<PopupMercenary>()->toggleMercenary->SetOn(true);
        ShownDialog<PopupMercenary>()->rentHeroes->Child(0)->Get<RentMercenarySlotView>()->OnAvatarClick();
        const auto page = ShownDialog<PopupHeroInfo>();
        ASSERT_TRUE(page);
        EXPECT_EQ(page->txtPower->GetText(), GameUtils::MinimizeValue(power));
        page->CloseDialog();
    }

    static constexpr const char* kBlessing =
        R"({"slotData":[{"0":"vy"}],"strengthBlessing":1,"levelStrengthen":125})";
};

TEST_F(FriendsHeroes, AreShownAsTheyFight) {
    ExpectShownAsItFights();
    me->Sync({.JsonEntities = {{Entity::SHOP_RESONATE, R"({"strengthBlessing":1,"levelStrengthen":57})"}}});
    ExpectShownAsItFights();
    const Ref<SceneObject> offer = ShownDialog<PopupMercenary>()->heroesTrans->Child(0);
    EXPECT_TRUE(offer->IsActive());
    Messages::Send(MessageType::OnDownloadFriendCompleted);
    EXPECT_TRUE(MercenaryManager::GetHeroesByHeroId(56).empty()) << "he isn't a friend any more";
    EXPECT_FALSE(offer->IsActive()) << "the open page knows, too";
}

}  // namespace talvenor
