#pragma once

#include <functional>

#include "model/data/ItemInstance.h"
#include "ui/reddot/BaseNotificationComponent.h"

namespace talvenor {

class Image;
class Label;
enum class HeroStatus : int;
struct BattleHeroInfo;
struct ConfigHeroRecord;

/// The tile that shows a hero in lists and teams. Lists reuse their tiles, and a tile keeps its marks until
/// the screen sets them again. Widgets that a tile's look lacks are skipped.
class HeroTierComp : public BaseNotificationComponent {
public:
    /// Where the tile is shown. What the player can do on the hero's page depends on it.
    enum class Source { HeroesTab, Profile, SetupTeam, Mercenary, PopularHeroes, Merchant_skin, Others };

    // On the tile.

    Ref<Label> txtLevel, txt_name, txt_shard;
    Ref<Image> imgAvatar, imgRace, imgClass, imgFrameRarity, imgFillHP, imgFillMana, imgMercenaryIcon,
        imgTrialHero;
    Ref<SceneObject> contentTierStar, inactiveGO, notiHolder, emptyGO, imgLock, imgSelected;

    // What it shows.

    int heroId = 0;
    ItemRef Hero, Shard;  // can be null
    const ConfigHeroRecord* config = nullptr;
    int level = 1, tier = 0, division = 0, levelStrengthen = 0, levelSignature = -1, skinId = 0;
    Source source{};
    bool isVariable = false;  // LoadUI(hero) sets no widgets
    bool isOwned = false, IsMyHero = false, CanAscend = false;
    int shardOwned = 0, shardRequired = 0;
    bool showHeroInfoAsDefault = true;
    std::function<void(HeroTierComp&)> OnClick;  // in place of the hero's dialog
    std::shared_ptr<BattleHeroInfo> HeroInfo;

    Text heroInstanceId() const { return Hero ? Hero->ItemInstanceId : Text(); }
    Text shardInstanceId() const { return Shard ? Shard->ItemInstanceId : Text(); }
    /// Returns the name of the picture that shows the whole hero, in its skin.
    std::string Banner() const;
    /// Returns the hero's owner: the player who is logged in, unless the screen has named another.
    const ClientDataPlayer& PlayerOwnThisHero() const;
    void SetPlayerOwnThisHero(const std::shared_ptr<ClientDataPlayer>& owner) { owner_ = owner; }

    // Filling it.

    /// Shows a hero. `isGetTrueLevel` shows the hero's own level, not the one that the resonance gives it.
    virtual void LoadUI(const ItemRef& hero, bool isGetTrueLevel = false);
    void LoadUI(const ConfigHeroRecord& confHero, int level, int tier, int division, int levelStrengthen = 0,
                bool changeItemName = false, int levelSignature = -1, int skinId = 0);
    void LoadUI(const ConfigHeroRecord& confHero, const BattleHeroInfo& heroInfo);
    /// Shows an enemy hero. The page that a tap opens shows it as it is in that fight.
    void LoadEnemy(const ConfigHeroRecord& confHero, const std::shared_ptr<BattleHeroInfo>& enemy);
    /// Sets what the tile knows about a hero, but no widgets.
    void UpdateData(const ItemRef& hero);
    /// Shows only the pictures of a hero, whether the player has it or not.
    void LoadUINonOwned(const ConfigHeroRecord& confHero);
    void LoadUISkin(int skinId);
    void SetItemShard(const ItemRef& shard);
    void ShowShards();
    /// Copies the hero's pictures, level and stars to another tile.
    void CloneComponent(HeroTierComp& target) const;

    // Marks.

    void SetInactiveComp(bool active, bool useLock, bool useSelect);
    void SetHeroStatus(HeroStatus status, float hpPercent, int mana);
    void ResetHeroStatus();
    bool InActive() const { return IsOn(inactiveGO); }
    void SetInActive(bool on) { Switch(inactiveGO, on); }
    bool Empty() const { return IsOn(emptyGO); }
    void SetEmpty(bool on);
    bool Blocked() const { return IsOn(imgLock); }
    void SetBlocked(bool on) { Switch(imgLock, on); }
    bool Selected() const { return IsOn(imgSelected); }
    void SetSelected(bool on) { Switch(imgSelected, on); }
    bool IsTrialHero() const { return isTrialHero_; }
    void SetTrialHero(bool on);
    bool IsMercenary() const { return isMercenary_; }
    void SetMercenary(bool on);
    bool EnableStatusBar() const;
    void SetEnableStatusBar(bool on);

    void ShowHeroInfo();
    void OnClicked();

    bool CheckShowNotice() override;
    bool IsNoticeable() const override { return true; }

private:
    static bool IsOn(const Ref<SceneObject>& mark);
    static void Switch(const Ref<SceneObject>& mark, bool on);
    void ShowPictures();
    void ShowStars();
    void CountShards();

    std::weak_ptr<ClientDataPlayer> owner_;
    bool isTrialHero_ = false, isMercenary_ = false;
};

}  // namespace talvenor
