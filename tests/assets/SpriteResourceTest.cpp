#include "assets/SpriteResource.h"
#include "assets/ZKGameObjectUtils.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/text/Strings.h"
#include "engine/ui/Image.h"
#include "model/config/ConfigAvatar.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/Tables.h"
#include "model/items/ItemConsumableType.h"
#include "model/items/ItemRewardType.h"
#include "model/modes/EMatrixTile.h"
#include "model/shop/CurrencyType.h"
#include "support/EngineTest.h"

namespace talvenor {

struct SpriteResourceTest : EngineTest {
    SpriteResourceTest() { LoadShippedTables(); }
    static std::string NameOf(const PictureRef& picture) { return picture ? picture->Name() : "none"; }
};

TEST_F(SpriteResourceTest, EachPictureInATableExists) {
    int count = 0;
    for (const std::string& path : Resources::PathsIn("Configs")) {
        const auto table = Resources::Load<TextAsset>(path);
        const auto lines = Split(table->text, '\n');
        const auto columns = Split(lines.front(), '\t');
        for (std::string_view line : std::span(lines).subspan(1)) {
            const auto cells = Split(line, '\t');
            for (size_t i = 0; i < cells.size(); ++i) {
                constexpr std::string_view kPictures[] = {"icon",     "iconName",  "avatar",
                                                          "imgName",  "bgName",    "bannerName",
                                                          "imageURI", "chestIcon", "heroName"};
                if (cells[i].empty() || !std::ranges::count(kPictures, columns[i])) continue;
                const std::string name =
                    columns[i] == "heroName" ? "signature_" + std::string(cells[i]) : std::string(cells[i]);
                EXPECT_TRUE(SpriteResource::GetSprite(name)) << path << ": " << name;
                ++count;
            }
        }
    }
    EXPECT_GT(count, 500);
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records()) {
        EXPECT_TRUE(SpriteResource::GetHeroSprite(hero->id)) << hero->name;
        for (const std::string& ability : hero->abilities())
            EXPECT_EQ(NameOf(SpriteResource::GetAbilitySprite(ability)), ToLower(ability));
        EXPECT_TRUE(SpriteResource::GetSprite("icon_class_" + hero->classes)) << hero->classes;
    }
}

TEST_F(SpriteResourceTest, EachKindOfRewardHasAPicture) {
    auto everyOne = [](auto all, const auto& find) {
        for (const EnumNames::Entry& entry : NamesOf<decltype(all)>().entries)
            for (bool noFrame : {false, true})
                EXPECT_TRUE(find(static_cast<decltype(all)>(entry.value), noFrame)) << entry.name;
    };
    everyOne(CurrencyType{}, SpriteResource::GetIconCurrency);
    everyOne(ItemRewardType{}, [](ItemRewardType type, bool noFrame) {
        const bool isGear = type == ItemRewardType::GEAR;
        return SpriteResource::GetItemReward(type, isGear ? "Gear_1" : "hero_Durin", noFrame) || isGear;
    });
    everyOne(ItemConsumableType{}, [](auto type, bool) { return SpriteResource::GetItemConsumable(type); });
    everyOne(EMatrixTile{}, [](auto tile, bool) { return SpriteResource::GetMatrixTileSprite(tile); });
}

TEST_F(SpriteResourceTest, AnItemIdLeadsToItsPicture) {
    const ConfigGearRecord& gear = *GameConfigManager::configGear->Records().front();
    const std::pair<std::string_view, std::string_view> kItems[] = {
        {"GO", "img_gold_reward"},
        {"vipExp", "item_vip_point_frame"},
        {"GLORIUS_POINT", "img_crusade_frame"},
        {"hero_Durin", "durin"},
        {"shard_Durin", "durin"},
        {"sigil_Naga", "img_medal_naga_frame"},
        {"sigil_Nobody", "bg_common"},
        {gear.unstackCatalogId, gear.icon},
        {"EnhanceTokenCommon", "img_common_enhance_frame"},
        {"GOLD_2_HOURS", "img_gold_2h_frame"},
        {"RARE_GOD_CARD", "bg_common"},
        {"ARENA_TICKET", "img_ticket_arena_frame"},
        {"no such thing", "bg_common"},
    };
    for (const auto& [item, picture] : kItems)
        EXPECT_EQ(NameOf(SpriteResource::GetSpriteByItemId(item)), picture) << item;
    EXPECT_EQ(NameOf(SpriteResource::GetSprite("ICON_Gem")), "icon_gem");
    EXPECT_EQ(SpriteResource::GetSprite("no such picture"), nullptr);
    EXPECT_EQ(SpriteResource::GetAvatarDivision(5), nullptr);
    EXPECT_EQ(NameOf(SpriteResource::GetSignatureRaritySprite(20)), "signaturebg_immortal");
}

TEST_F(SpriteResourceTest, PlayersAreKnownByPictureFrameAndBadge) {
    Image& image = SceneObject::Create("avatar")->Add<Image>();
    auto avatar = [&](int id) {
        ZKGameObjectUtils::SetHeroAvatarSprite(image, id);
        return NameOf(image.GetPicture());
    };
    EXPECT_EQ(avatar(0), "durin");
    const ConfigAvatarNewRecord& special = *GameConfigManager::ConfigAvatarNew->Records().front();
    EXPECT_EQ(avatar(special.id), special.icon);
    EXPECT_EQ(avatar(-1), "arescorrupted");
    EXPECT_EQ(avatar(999999), "arescorrupted");  // an unknown id changes nothing

    const ConfigAvatarFrameRecord *shining = nullptr, *plain = nullptr;
    for (const ConfigAvatarFrameRecord* frame : GameConfigManager::configAvatarFrame->Records())
        (frame->effect.empty() ? plain : shining) = frame;
    ZKGameObjectUtils::SetupUserFrame(image, shining->id, true);
    ASSERT_EQ(image.Owner().ChildCount(), 1);
    EXPECT_TRUE(image.Owner().Child(0)->IsShown());
    for (const int next : {shining->id, plain->id}) {  // the effect returns to the pool
        ZKGameObjectUtils::SetupUserFrame(image, shining->id, true);
        ZKGameObjectUtils::SetupUserFrame(image, next);
        EXPECT_EQ(image.Owner().ChildCount(), 0);
    }
    ZKGameObjectUtils::SetupUserFrame(image, 999999);
    EXPECT_EQ(NameOf(image.GetPicture()), "img_frame_avatar");
    ZKGameObjectUtils::SetUserFrameDivison(image, plain->id);
    EXPECT_EQ(image.Owner().IsActive(), plain->Division() >= 0);
}

TEST_F(SpriteResourceTest, EffectsThatAreOutAreNotHandedOutAgain) {
    Ref<SceneObject> first = SpriteResource::GetEffect("FxFrameGold");
    first->SetActive(true);
    Ref<SceneObject> second = SpriteResource::GetEffect("FxFrameGold");
    EXPECT_NE(first, second);
    SpriteResource::ReturnEffect(first);
    EXPECT_EQ(SpriteResource::GetEffect("FxFrameGold"), first);
    EXPECT_FALSE(SpriteResource::GetEffect("no such effect"));
}

}  // namespace talvenor
