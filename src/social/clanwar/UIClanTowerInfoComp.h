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

/// Who defends a tower. While teams are placed that is where it is done; on days of battle the fights for the
/// tower are listed, too.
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
    /// Every update brings a new record.
    std::shared_ptr<ClanWar> War() const;
    void LoadUI();
    void LoadUIPlayerDefenseBase(ClanWar& war);
    void LoadUIDefenseBase(const ClanWar& war);
    void LoadUIDefenseLog();
    void ShowLog(const List<std::shared_ptr<ClanWarLog>>& battles);
};

}  // namespace talvenor
