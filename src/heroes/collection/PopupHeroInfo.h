#pragma once

#include <optional>

#include "model/data/ItemInstance.h"
#include "ui/UIDialog.h"
#include "ui/widgets/PopupHeroInfoParam.h"

namespace talvenor {

class AvatarSlotComp;
class Button;
class CountTimerComp;
class DialogLoadModelComponent;
class HeroInfoArtifactComp;
class HeroInfoGearComp;
class HeroInfoSignatureComp;
class HeroTierInfoComp;
class Image;
class Label;
class LevelUpHeroComp;
class PopupHeroSkin;
class Slider;
class SwipeHero;
class UIAscendInfo;
class UISkillTab;
enum class ERace : int16_t;
enum class GearType : int;
struct BaseAttribute;
struct ConfigGearRecord;
struct HeroLevelUpOutcome;

/// The page of a hero, with its looks, skills and equipment. Here players level up, ascend and equip their
/// heroes.
class PopupHeroInfo : public DialogWith<PopupHeroInfoParam> {
public:
    Ref<Label> txt_name;
    Ref<Label> txt_tier;  // the rarity that the hero comes with
    Ref<HeroTierInfoComp> tierInfo;
    Ref<Image> img_race, img_class, imgBackGround;
    Ref<DialogLoadModelComponent> modelHolder;
    Ref<SwipeHero> swipeHero;
    Ref<SceneObject> arrows, pnlStatsChange;
    Ref<Image> fxHeroLevelUp;         // a light behind the hero
    Ref<AvatarSlotComp> ownerAvatar;  // shown for heroes of other players
    Ref<Button> btnReturnMercenary;   // shown for a rented hero

    Ref<Label> txt_level, txt_health, txt_damage, txt_defense, txtPower;
    Ref<CountTimerComp> txtExpired;  // shown for a lent hero

    Ref<SceneObject> pnlAscend, notiAscend, fxAscendButton;
    Ref<Image> img_shard_hero, img_shard_frame;
    Ref<HeroTierInfoComp> nextTierInfo;  // after the next ascension
    Ref<Label> txt_shard, txtAscend;
    Ref<Slider> sld_fill;
    Ref<Button> btnRequestAscend;
    Ref<UIAscendInfo> pnl_ascendInfo;

    Ref<HeroInfoGearComp> gearWeapon, gearHead, gearArmor, gearLeg;
    Ref<HeroInfoArtifactComp> artifact;
    Ref<HeroInfoSignatureComp> signatureView;
    Ref<Button> btnEquipGears, btnRemoveGears;
    Ref<SceneObject> notiEquipGear;

    Ref<UISkillTab> skillTab;
    Ref<LevelUpHeroComp> levelUpHeroComp;
    Ref<SceneObject> btn_rate, btn_skin_system;
    Ref<Button> btn_story, btn_share_fb, btn_test_hero, btn_test_skin;
    Ref<SceneObject> notiStory;

    Ref<SceneObject> bottom;      // the lower part of the page
    Ref<PopupHeroSkin> pnl_skin;  // replaces `bottom` while the player looks at the hero's skins

    void LoadPrev() { LoadNeighbour(-1); }
    void LoadNext() { LoadNeighbour(1); }
    void OpenHeroStats();
    void OnAscendInfoClick();
    void OnBioClick();
    void OnRateHeroClicked();
    void OnShareFBClicked();
    void OnRaceClicked();
    void OnClassClicked();
    void OnSkinSystemClicked();
    void OnExitSkinSystemClicked();
    void OnTestHeroClicked();
    void OnTestSkinClicked();

    // These are in PopupHeroInfoActions.cpp.

    void OnBtnEquipGearsClick();
    void OnBtnRemoveGearsClick();
    void OnClickedAscendHero();
    void OnReturnMercenaryClick();

    void Init() override;
    void Shown() override;
    void Hidden() override;
    void CloseDialog() override;
    void OnEscapePress() override;

private:
    /// Returns the owner that the page was given, or else the player who is logged in. Null if there is
    /// neither.
    ClientDataPlayer* Player() const;
    bool IsShowingPlayerMeHero() const;
    bool IsOfOwnLists() const;

    void Setup(HeroTierComp& tile);
    void LoadNeighbour(int step);
    void ShowArrows(bool shown);
    void UpdateInfo(int clientSideLevel = -1);
    void UpdateHeroStats(int clientSideLevel = -1);
    BaseAttribute FindStats(int level) const;
    void UpdateAscension();
    void LoadModel();
    void RenderTrialTime();

    void RenderGears();
    void RenderOwnGears();
    void RenderTrialGear(const ConfigGearRecord& gear, int tier, int star);
    HeroInfoGearComp* SlotOf(GearType type) const;
    /// Returns what the hero wears in a place, or null.
    ItemRef WornAt(GearType type) const;
    void OnGearsChanged(const BaseAttribute& before, const Items& newGears);
    /// Returns the stats that the hero gains from its gear, without the artifact.
    BaseAttribute GearStats() const;
    void ShowStatsChange(const BaseAttribute& before, const BaseAttribute& after);
    void ReloadHero(const ItemRef& hero);
    void PlayEffectLevelUp();
    void PlayEffectChangeGear();
    void PunchPower();
    void RecoverFrom(int errorCode);

    void OnGearChanged();
    void OnEquippedGear(std::optional<GearType> place);
    void OnHeroStatsChange(const BaseAttribute& change);
    void OnFakeLevelUpHero(int level);
    void OnRealLevelUpHero(const HeroLevelUpOutcome& outcome);
    void OnHeroLevelingUp(bool isHeld);
    void OnClaimStoryRewardSuccess();
    void OnSignatureLevelUp();

    bool areArrowsShown_ = false;  // to restore them when the skins are closed
};

}  // namespace talvenor
