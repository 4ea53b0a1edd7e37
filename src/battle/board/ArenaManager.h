#pragma once

#include "engine/values/Map.h"
#include "foundation/ManualSingletonMono.h"

namespace talvenor {

struct ResetParam;
enum class GameMode : int;
enum class UIDialogName : int;

/// The scenery around the board: that of the campaign stage, or of another mode. Each arena is made at its
/// first use and kept while the scene lives.
class ArenaManager : public ManualSingletonMono<ArenaManager> {
public:
    static constexpr int IDMapColiseum = 10, IDMapDungeon = 12;
    static constexpr int IDMapTower = 11, IDMapTowerHuman = 15, IDMapTowerUndead = 16, IDMapTowerBeast = 19,
                         IDMapTowerElf = 21, IDMapTowerGoblin = 23;
    static constexpr int IDMapClanBossKOL = 17, IDMapClanBossQOD = 11, IDMapLunar = 26, IDMapNagaQueen = 2;
    // For modes: the arena of the stage, tower or castle that a team is set up for.
    static constexpr int IDMapOfStage = -1, IDMapOfTower = -2, IDMapOfCastle = -3;

    Ref<SceneObject> modelMap;                // the arena that is shown
    Map<int, Ref<SceneObject>> maps{kEmpty};  // by arena
    Ref<SceneObject> portalPoint;             // where the heroes leave for the next chapter
    Ref<SceneObject> enterPoint;              // and where they come in again

    void OnCreated() override;
    void OnFirstFrame() override;

    /// Shows the arena of a campaign stage, or that of the last stage for a player who has won them all.
    void LoadMapByCampaignStage(int stage);
    void LoadMapByArenaId(int arenaId);
    bool IsCacheMap(int mapId) const { return maps.Contains(mapId); }
    /// Returns the arena of the tower that a team is being set up for.
    static int GetTowerRaceID();

private:
    void LoadMapPrefab(const Ref<SceneObject>& prefab);
    void LoadMapOfCurrentStage();
    void SetChapterEffectActive(bool active);

    void OnResetGame(const ResetParam& battle);
    void OnShowPopupSetupTeam(GameMode mode);
    void OnClosePopupSetupTeam(GameMode mode);
    void OnReplayGame(GameMode mode);
    void OnClosePopup(UIDialogName dialogName);
    void OnBeginChangeNextChapter() { SetChapterEffectActive(true); }
    void OnHeroesMovedToPortalChapter() { SetChapterEffectActive(false); }

    int request_ = 0;  // number of the newest request; a retry of an older one does nothing
};

}  // namespace talvenor
