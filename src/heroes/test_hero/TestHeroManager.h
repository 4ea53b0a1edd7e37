#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "ui/widgets/PopupHeroInfoParam.h"

namespace talvenor {

class TestHeroHud;
struct ConfigHeroRecord;

/// Lets the player try a hero in an endless battle. The servers aren't told.
class TestHeroManager : public Component {
public:
    static inline Ref<TestHeroManager> instance;

    /// Returns true if the hero's page offers a test.
    static bool MayTest(const HeroTierComp& hero);
    static bool MayTestSkins(const HeroTierComp& hero);

    /// Starts a test. Leaving it opens `page` again, with `isTestingSkin` at the hero's skins. For a popular
    /// hero, it opens the event that has shown him.
    void InitTestHero(const PopupHeroInfoParam& page, int skinId, bool isTestingSkin);
    /// For the command line's option --try: starts a test in which both teams have synergies. Leaving it ends
    /// the game.
    using Names = std::vector<std::string>;
    void InitTestHeroTestingMode(const ConfigHeroRecord& hero, const Names& allies, const Names& enemies);
    /// Leaves the test, or restarts the battle with the current settings.
    void OnClickedExit(bool isReloadTestHero);
    void OnEscapePressed() { OnClickedExit(false); }

    /// Returns true if the hero has a signature item, which can then be tested as well.
    static bool HasSignature(int heroId);
    static bool IsTestingSignature();
    void TestSignature(bool isOn);

    void OnCreated() override { instance = this; }

private:
    void Start();
    void GoBack();
    HeroTierComp& OwnTile();
    void KeepTile(const HeroTierComp& tile);

    PopupHeroInfoParam popupHeroInfoParam_;  // with a tile of its own, because a list may reuse the original
    Names testingModeAllies_, testingModeEnemies_;
    bool isInTestingMode_ = false;
    int skinId_ = 0;
    bool isTestingSkin_ = false;
    Ref<TestHeroHud> hud_;
};

}  // namespace talvenor
