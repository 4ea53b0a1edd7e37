#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "model/data/ItemInstance.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"

namespace talvenor {

class HeroTierComp;
class Label;
struct ConfigHeroRecord;
struct PopupHeroInfoParam;

/// The collection of heroes: the player's own ones by level or tier, the common ones, and the heroes that the
/// player doesn't have yet.
class HeroesSubTab : public Component {
public:
    Ref<Label> txt_sort;
    Ref<SceneObject> pnlRaces, pnlClasses;  // the filters
    Ref<SceneObject> collect, common;       // the lists with their headings
    Ref<SceneObject> ascension_content, collect_content, common_content;

    bool sortByTier = false;
    EClass sortClass = EClass::None;
    ERace sortRace = ERace::None;

    void OnClickSortByTierLevel();

    void OnCreated() override;
    void OnEnabled() override;

private:
    using Rows = std::vector<const ConfigHeroRecord*>;

    void Setup();
    void ShowFilters();
    bool PassesFilters(const ConfigHeroRecord& hero) const;
    /// Returns the player's own and lent heroes that pass the filters, in the order of the list.
    Items OwnedHeroes(bool isCommon) const;
    /// Returns the heroes that the player could have but doesn't, and that pass the filters.
    Rows Missing(bool isCommon) const;
    void Fill(const Ref<SceneObject>& holder, const Items& owned, const Rows& missing);

    void MarkForUpdate();
    void OnTestHeroFinished(PopupHeroInfoParam page);

    bool flagUpdateHeroes_ = true;  // the list is filled when it is shown next
};

}  // namespace talvenor
