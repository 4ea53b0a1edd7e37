#include "data/Me.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "heroes/team_setup/UIFormationComp.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/SavedTeams.h"
#include "pvp/PopupProfileTournamentTab.h"
#include "support/EngineTest.h"
#include "ui/Dialogs.h"
#include "ui/GameUtilsTexts.h"
#include "ui/Overlays.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {
namespace {

/// A player whose second hero is much stronger than the first, and wears a sword.
struct ProfileTeamsTest : EngineTest {
    ProfileTeamsTest() {
        GameConfigManager::LoadAll();
        Dialogs::Open();
        Overlays::Open();
        SetPlayerMe(me);
        for (int i : {1, 2}) {
            const auto& row = *GameConfigManager::configHero->GetConfigRecordById(i);
            PFHero::SetLevel(*Give("hero" + std::to_string(i), row.catalogId, "Hero"), i * 40);
        }
        const auto& gears = GameConfigManager::configGear->Records();
        const auto sword = std::ranges::find(gears, GearType::Weapon, &ConfigGearRecord::GearType);
        Give("sword", (*sword)->unstackCatalogId, "Gear");
        const auto worn = std::make_shared<EquippedGears>();
        worn->Set(EquippedGears::INDEX_WEAPON, "sword");
        other->Data.KeyEquippedGear.SetEquippedGearsOfHero("hero2", worn);
        const Map<int, Text> team{{0, "hero1"}, {3, "hero2"}};
        other->Data.KeyFormation.arena =
            std::make_shared<ArenaFormation>(ArenaFormation{.atkFormation = kEmpty, .defFormation = team});
        other->Data.KeyFormation.tournament =
            std::make_shared<TournamentFormation>(TournamentFormation{.atkTeam = kEmpty, .defTeam = {team}});
    }
    ~ProfileTeamsTest() override { SetPlayerMe(nullptr); }

    ItemRef Give(const std::string& id, const std::string& itemId, const char* itemClass) const {
        const auto item = std::make_shared<ItemInstance>(
            ItemInstance{.ItemInstanceId = id, .ItemId = itemId, .ItemClass = itemClass});
        other->Inventory.Set(item);
        return item;
    }
    /// Returns the power on the page of a hero, and on that of the next.
    static std::pair<Text, Text> Powers(HeroTierComp& tapped) {
        tapped.OnClicked();
        auto& page = dynamic_cast<PopupHeroInfo&>(*UIManager::Instance().GetTopDialogShowing());
        EXPECT_TRUE(page.ownerAvatar->Owner().IsActive());
        EXPECT_FALSE(page.btnReturnMercenary->Owner().IsActive()) << "only a borrowed hero can be sent home";
        const Text first = page.txtPower->GetText();
        page.LoadNext();
        page.CloseDialog();
        return {first, page.txtPower->GetText()};
    }

    static std::pair<Text, Text> Powers(const UIFormationComp& team) {
        return Powers(*team.contentListHero->Child(0)->Get<HeroTierComp>());
    }

    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("me"),
                                      other = std::make_shared<ClientDataPlayer>("other");
};

TEST_F(ProfileTeamsTest, EachHeroIsShownAsHeFights) {
    const auto power = [](const BaseAttribute& stats) { return Text(GameUtils::MinimizeValue(stats.power)); };
    const Ref<SceneObject> arena =
        SceneObject::Copy(Resources::Load<SceneObject>("Widgets/PopupProfileArenaTab"));
    auto& team = *arena->Get<PopupProfileArenaTab>();
    team.Setup(other, false);
    const auto of = [&](const char* id) {
        return power(HeroHelper::FindHeroStats(*other, *other->Inventory.FindFromInstanceId(id)));
    };
    EXPECT_EQ(Powers(*team.FormationComps), std::pair(of("hero1"), of("hero2")));

    const Ref<SceneObject> object = SceneObject::Copy(Resources::Load<SceneObject>("Widgets/HeroTierComp"));
    auto& single = *object->Get<HeroTierComp>();
    single.SetPlayerOwnThisHero(other);
    single.LoadUI(other->Inventory.FindFromInstanceId("hero2"));
    EXPECT_EQ(Powers(single).first, of("hero2"));

    // In the grand tournament all have the same level and the best gear.
    const Ref<SceneObject> tournament =
        SceneObject::Copy(Resources::Load<SceneObject>("Widgets/PopupProfileTournamentTab"));
    auto& teams = *tournament->Get<PopupProfileTournamentTab>();
    teams.Setup(other, true);
    const auto& first = *teams.FormationComps->Child(0)->Get<UIFormationComp>();
    const auto& heroes = first.listHeroSetup;
    ASSERT_EQ(heroes.size(), 2u);
    EXPECT_EQ(Powers(first), std::pair(power(HeroHelper::FindHeroStats(heroes[0])),
                                       power(HeroHelper::FindHeroStats(heroes[1]))));
}

}  // namespace
}  // namespace talvenor
