#pragma once

#include <memory>

#include "engine/values/List.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

class Image;
class Label;
class Toggle;
struct ClanWar;
struct ClanWarLog;

/// Who defends a tower. This is where teams are placed; on days of battle it also lists the fights for the
/// tower.
class UIClanTowerInfoComp : public OverPanel {
public:
    Ref<Label> Title, txtTowerInfo;
    Ref<Image> imgTower;
    Ref<SceneObject> pnlTabs;
    Ref<Toggle> toggleDefenseBase, toggleDefenseLog;
    Ref<SceneObject> pnlDefenseBase, pnlDefenseLog, contentDefenseBase, contentDefenseLog;

    int TowerId = 1;
    bool IsOpponentTower = false;

    void OpenTower(int tower, bool isOpponent);
    void OnChangeToggle();

    void OnEnabled() override;

private:
    /// Returns the current record of the side that the tower belongs to. An update may replace the record.
    std::shared_ptr<ClanWar> War() const;
    void LoadUI();
    void LoadUIPlayerDefenseBase(ClanWar& war);
    void LoadUIDefenseBase(const ClanWar& war);
    void LoadUIDefenseLog();
    void ShowLog(const List<std::shared_ptr<ClanWarLog>>& battles);
};

}  // namespace talvenor
