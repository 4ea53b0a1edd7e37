#include "heroes/collection/HeroFilters.h"

#include <vector>

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigHero.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

struct HeroFilterButton : Component {
    Ref<Image> imgIcon;
    Ref<SceneObject> Mark;
};
DESCRIBE(HeroFilterButton, MEMBERS(imgIcon, Mark));

template <class Kind>
static void ShowChoice(const Ref<SceneObject>& holder, const std::vector<Kind>& kinds,
                       PictureRef (*icon)(Kind), Kind& chosen, const std::function<void()>& changed) {
    Rows(holder, kinds.size(), [&](int i, HeroFilterButton& button) {
        const Kind kind = kinds[i];
        button.imgIcon->SetPicture(icon(kind));
        button.Mark->SetActive(chosen == kind);
        OnTap(button.Owner().GetOrAdd<Button>(), [kind, &chosen, changed] {
            chosen = chosen == kind ? Kind::None : kind;
            changed();
        });
    });
}

void HeroFilters::ShowRaces(const Ref<SceneObject>& holder, ERace& chosen,
                            const std::function<void()>& changed,
                            const std::function<bool(ERace)>& isOffered) {
    std::vector races{ERace::Beast,  ERace::Elf,   ERace::Goblin, ERace::Human,
                      ERace::Undead, ERace::Demon, ERace::God,    ERace::Naga};
    if (isOffered) std::erase_if(races, std::not_fn(isOffered));
    ShowChoice(holder, races, &SpriteResource::GetRaceSprite, chosen, changed);
}

void HeroFilters::ShowClasses(const Ref<SceneObject>& holder, EClass& chosen,
                              const std::function<void()>& changed) {
    const std::vector kClasses{EClass::Assassin, EClass::Ranger,  EClass::Knight, EClass::Mage,
                               EClass::Mech,     EClass::Warlock, EClass::Warrior};
    ShowChoice(holder, kClasses, &SpriteResource::GetClassSprite, chosen, changed);
}

void HeroFilters::ShowEither(const Ref<SceneObject>& raceHolder, ERace& race,
                             const Ref<SceneObject>& classHolder, EClass& clazz,
                             const std::function<void()>& changed,
                             const std::function<bool(ERace)>& isOffered) {
    const auto only = [changed](auto& other) {
        return [changed, &other] {
            other = {};
            changed();
        };
    };
    ShowRaces(raceHolder, race, only(clazz), isOffered);
    ShowClasses(classHolder, clazz, only(race));
}

template <class Kind>
static bool IsFirst(const List<Kind>& kinds, Kind kind) {
    return kind == Kind::None || (!kinds.empty() && kinds.front() == kind);
}
bool HeroFilters::Matches(const ConfigHeroRecord& hero, ERace race) { return IsFirst(hero.Races(), race); }
bool HeroFilters::Matches(const ConfigHeroRecord& hero, EClass clazz) {
    return IsFirst(hero.Classes(), clazz);
}

}  // namespace talvenor
