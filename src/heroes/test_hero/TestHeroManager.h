#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "ui/widgets/PopupHeroInfoParam.h"

namespace talvenor {

class TestHeroHud;
struct ConfigHeroRecord;

/// Where the player tries heroes: from a hero's page it leads into a battle without an end, and back to that
/// page. No server hears of it, and nothing of it outlives the battle.
class TestHeroManager : public Component {
public:
    static inline Ref<TestHeroManager> instance;  // of the menu

    /// Whether the page of a hero offers it. Its skins can be tried sooner than the hero itself.
    static bool MayTest(const HeroTierComp& hero);
    static bool MayTestSkins(const HeroTierComp& hero);

    /// `page`: as it was opened. With `isTestingSkin` the way back leads to the hero's skins.
    void InitTestHero(const PopupHeroInfoParam& page, int skinId, bool isTestingSkin);
    /// For developers: a hero among others of their choice, and with what the teams gain by races and
    /// classes. Leaving that ends the game.
    using Names = std::vector<std::string>;
    void InitTestHeroTestingMode(const ConfigHeroRecord& hero, const Names& allies, const Names& enemies);
    /// Back to that page; or the same battle anew, as the player wants it now.
    void OnClickedExit(bool isReloadTestHero);
    void OnEscapePressed() { OnClickedExit(false); }

    /// With all that the hero's signature item gives. Not every hero has one.
    static bool HasSignature(int heroId);
    static bool IsTestingSignature();
    void TestSignature(bool isOn);

    void OnCreated() override { instance = this; }

private:
    void Start();
    void GoBack();
    HeroTierComp& OwnTile();
    void KeepTile(const HeroTierComp& tile);

    PopupHeroInfoParam popupHeroInfoParam_;  // with a tile of its own: those of lists may show others by then
    Names testingModeAllies_, testingModeEnemies_;
    bool isInTestingMode_ = false;
    int skinId_ = 0;
    bool isTestingSkin_ = false;
    Ref<TestHeroHud> hud_;
};

}  // namespace talvenor
