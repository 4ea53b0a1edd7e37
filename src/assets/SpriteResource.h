#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/values/Map.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

enum class ClanRoleType : int;
enum class CurrencyType : int;
enum class EClass : int16_t;
enum class EMatrixTile : int;
enum class ERace : int16_t;
enum class ItemConsumableType : int;
enum class ItemRarity : int;
enum class ItemRewardType : int;
enum class TowerRace : int;
class Material;
class Picture;
using PictureRef = std::shared_ptr<const Picture>;
struct ConfigSignatureItemRecord;
template <class T>
class List;

/// Finds the pictures for currencies, rewards, heroes, races, items and so on. If there is no picture, some
/// functions return null, and others a general one. `noFrame` prefers a picture without the tile that item
/// cells show.
class SpriteResource : public MonoSingleton<SpriteResource> {
public:
    /// Finds a picture by its file's name, in upper or lower case and in any folder below Pictures/.
    static PictureRef GetSprite(std::string_view sprName);
    /// Loads the pictures of most screens in the background, so that these screens open without a delay.
    static void LoadCacheSprites();

    // Currencies, rewards and items.

    static PictureRef GetIconCurrency(CurrencyType type, bool noFrame = false);
    /// `itemId` is the id of the gear or hero, for rewards that are one.
    static PictureRef GetItemReward(ItemRewardType type, std::string_view itemId = {}, bool noFrame = false);
    static PictureRef GetItemConsumable(ItemConsumableType type);
    /// Finds the picture for an id in a reward, a price or the inventory.
    static PictureRef GetSpriteByItemId(std::string_view itemId);
    static PictureRef GetGearSprite(std::string_view catalogId);
    static PictureRef GetGearSprite(int gearId);
    static PictureRef GetItemSigilFrame(ERace race, bool noFrame = false);
    static PictureRef GetSignatureRaritySprite(int signatureLevel);
    static PictureRef GetSignatureDefaultSprite(const ConfigSignatureItemRecord* item);
    static PictureRef GetSignatureItemSprite(const ConfigSignatureItemRecord* item);
    static PictureRef GetSignatureMaterialSpriteByRace(ERace race);

    // Heroes.

    static PictureRef GetHeroSprite(std::string_view catalogId);
    static PictureRef GetHeroSprite(int heroId);
    static PictureRef GetHeroFrameRarity(std::string_view rarity);
    static PictureRef GetRaceSprite(ERace race);
    static PictureRef GetClassSprite(EClass clazz);
    static PictureRef GetAbilitySprite(std::string_view ability);
    /// Returns the sign of a stat by the key of its name, such as "UI_MAX_HP", or null.
    static PictureRef GetStatSprite(std::string_view term);
    static PictureRef GetFrameRarity(ItemRarity rarity);

    // Players. Avatar ids from 1 to 1000 are portraits of heroes, higher ones are special avatars, and
    // negative ones are skins of heroes.

    static PictureRef GetSpriteAvatar(int avatarId);
    /// Returns the name of an avatar's picture, or null if there is no such avatar.
    static const std::string* GetAvatarName(int avatarId);
    static PictureRef GetAvatarFrame(std::string_view key);
    static PictureRef GetAvatarDivision(int division);
    static PictureRef GetClanRoleSprite(ClanRoleType role);

    // Modes, the chat and chests.

    static PictureRef GetTowerSprite(TowerRace tower);
    static PictureRef GetCastleSprite(bool isMine);
    static PictureRef GetMatrixTileSprite(EMatrixTile tile);
    /// Returns null if there is no emote with this id.
    static PictureRef getChatEmoteById(int emoteId);
    /// Returns three pictures of a chest: closed, open, and open but empty. Returns null unless the name
    /// contains "wooden", "silver" or "golden".
    static const List<PictureRef>* GetListSpriteChests(std::string_view chestName);

    // Materials for Graphic::SetMaterial.

    static const std::shared_ptr<Material> UIGrayScale, UIGrayScale_half, spriteGrayScale;

    // Animated effects, such as flames around a frame. GetEffect returns an inactive effect, or an empty
    // reference if there is none with that name. Put the effect in its place and activate it before you call
    // GetEffect again, or else you get the same effect.

    static Ref<SceneObject> GetEffect(std::string_view effectName);
    static void ReturnEffect(const Ref<SceneObject>& effect);

private:
    Ref<SceneObject> Take(std::string_view path);

    Map<Text, std::vector<Ref<SceneObject>>> pools_;  // by the template's path
};

}  // namespace talvenor
