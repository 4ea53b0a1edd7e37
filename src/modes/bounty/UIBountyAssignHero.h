#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "model/data/ItemInstance.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"
#include "net/api/RequestSender.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

class Button;
class Image;
class ItemGrid;
class Label;
struct BountyQuest;
struct BountyTeamCheck;

/// Lets the player choose the heroes for a bounty. The team needs all races that its places show.
class UIBountyAssignHero : public OverPanel {
public:
    Ref<Label> txt_title, txt_desc, txt_num_rarity_require;
    Ref<Image> rarity_required, imgLand;
    Ref<SceneObject> img_rarity_require_check;
    Ref<ItemGrid> itemGrid;
    Ref<SceneObject> pnl_selected_heroes;  // the places, each below its race
    Ref<SceneObject> pnl_heroes_list, heroes, pnlRaces, pnlClasses;
    Ref<Button> btn_auto_fill, btn_depart;

    std::function<void()> OnDeparted;

    void LoadUI(const std::shared_ptr<BountyQuest>& quest, int questType, bool canAutoFill);
    void ClearFilters();

    void OnDepartClicked();
    void OnAutoFillClicked();

private:
    void Choose(const ItemRef& hero);
    void RemoveFrom(size_t place);
    void ShowTeam();
    void ShowHeroes();
    BountyTeamCheck Check() const;
    List<int> BusyHeroes() const;

    std::shared_ptr<BountyQuest> quest_;
    int questType_ = 0;
    std::vector<ItemRef> team_;    // by place; null for a free place
    std::vector<ItemRef> heroes_;  // one hero of each kind, the best first and the busy last
    ERace race_{};
    EClass class_{};
    RequestSender ask_{this};
};

}  // namespace talvenor
