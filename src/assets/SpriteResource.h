#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/values/Map.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

enum class ClanRoleType : int;
enum class CurrencyType : int;
enum class EMatrixTile : int;
enum class ERace : int16_t;
enum class ItemConsumableType : int;
enum class ItemRarity : int;
enum class ItemRewardType : int;
class Material;
class Picture;
using PictureRef = std::shared_ptr<const Picture>;
struct ConfigSignatureItemRecord;
template <class T>
class List;

/// Knows which picture stands for what: currencies, rewards, heroes, races, items and so on. All look-ups
/// work anywhere, at any time, and return null if there is no picture. Most pictures come in two forms, the
/// bare thing (`noFrame`) and the thing on the tile that item cells show.
class SpriteResource : public MonoSingleton<SpriteResource> {
public:
    /// Finds a picture by its file's name, in upper or lower case and in any folder below content/Pictures.
    static PictureRef GetSprite(std::string_view sprName);
    /// Loads in the background what most screens show, so that none of them hangs.
    static void LoadCacheSprites();

    // Currencies, rewards and items.

    static PictureRef GetIconCurrency(CurrencyType type, bool noFrame = false);
    /// `itemId` says which gear or which hero.
    static PictureRef GetItemReward(ItemRewardType type, std::string_view itemId = {}, bool noFrame = false);
    static PictureRef GetItemConsumable(ItemConsumableType type);
    /// Takes any id that a reward, a price or a bag may name.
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
    static PictureRef GetAbilitySprite(std::string_view ability);
    static PictureRef GetFrameRarity(ItemRarity rarity);

    // Players. Avatars up to 1000 are heroes' portraits, those above are special ones, those below 0 heroes'
    // skins.

    static PictureRef GetSpriteAvatar(int avatarId);
    /// The name of its picture; null when there is no such avatar.
    static const std::string* GetAvatarName(int avatarId);
    static PictureRef GetAvatarFrame(std::string_view key);
    static PictureRef GetAvatarDivision(int division);
    static PictureRef GetClanRoleSprite(ClanRoleType role);

    // Modes.

    static PictureRef GetCastleSprite(bool isMine);
    static PictureRef GetMatrixTileSprite(EMatrixTile tile);
    /// Null after the last one.
    static PictureRef getChatEmoteById(int emoteId);
    /// The pictures of a chest: closed, open, and what it holds when it is open. Null unless the name tells
    /// of a wooden, silver or golden one.
    static const List<PictureRef>* GetListSpriteChests(std::string_view chestName);

    // For Graphic::SetMaterial.

    static const std::shared_ptr<Material> UIGrayScale, UIGrayScale_half, spriteGrayScale;

    // Moving effects, such as the flames around a frame. GetEffect returns one that is switched off: put it
    // in its place and activate it before you ask for the next, or else you get the same one. Null if there
    // is none of that name.

    static Ref<SceneObject> GetEffect(std::string_view effectName);
    static void ReturnEffect(const Ref<SceneObject>& effect);

private:
    Ref<SceneObject> Take(std::string_view path);

    Map<Text, std::vector<Ref<SceneObject>>> pools_;  // by the template's path
};

}  // namespace talvenor
