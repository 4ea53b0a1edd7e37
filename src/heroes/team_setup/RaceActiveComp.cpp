#include "heroes/team_setup/RaceActiveComp.h"

#include <algorithm>
#include <vector>

#include "assets/SpriteResource.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/units/AIController.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/EnumExtension.h"
#include "heroes/team_setup/PopupBuffRace.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigBuffRaceNew.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(RaceActiveComp, MEMBERS(Icon, txtCountRaceActive, contentNodeActive),
         Operation<&Self::OnClickedShowInfo>());

/// Returns the index of the highest bonus step that a number of heroes reaches, or -1. Demons only get a
/// bonus if their number is exactly that of a step.
static int StepReached(const ConfigBuffRaceNewRecord& conf, int count) {
    const std::vector<int>& steps = conf.GetNodeActive();
    const auto reached = static_cast<int>(std::ranges::upper_bound(steps, count) - steps.begin()) - 1;
    return reached >= 0 && conf.id == ToString(ERace::Demon) && steps[reached] != count ? -1 : reached;
}

void RaceActiveComp::OnClickedShowInfo() {
    if (confBuff) OpenDialog<PopupBuffRace>({confBuff, eClass != EClass{}, activeIndex, gameTag});
}

void RaceActiveComp::LoadNodeActive(const ConfigBuffRaceNewRecord& conf, int countActive,
                                    std::string_view tag) {
    constexpr Color kReached{1, 0.84f, 0.35f}, kAhead{0.42f, 0.46f, 0.6f};
    confBuff = &conf;
    gameTag = tag;
    activeIndex = StepReached(conf, countActive);
    txtCountRaceActive->SetText(std::to_string(countActive));
    const std::vector<int>& steps = conf.GetNodeActive();
    Rows(contentNodeActive, steps.size(),
         [&](int i, Image& mark) { mark.SetColor(i <= activeIndex ? kReached : kAhead); });
    Icon->SetMaterial(activeIndex < 0 ? SpriteResource::UIGrayScale : nullptr);
}

namespace {

struct Synergy {
    const ConfigBuffRaceNewRecord* conf;
    int count;
    PictureRef icon;
    ptrdiff_t first;  // the place of the first unit that counts
    ERace race{};
    EClass clazz{};
};

/// Counts the units of each race or class as the battle does: a unit of two races counts for both. Lists them
/// in the order in which they first occur in the team.
template <class Genus>
void Count(const BuffTable* table, PictureRef (*icon)(Genus), const std::vector<Genus>& units,
           std::vector<Synergy>& all) {
    if (!table) return;
    const size_t begin = all.size();
    for (const ConfigBuffRaceNewRecord* conf : table->Records()) {
        const auto genus = EnumExtension::Parse<Genus>(conf->id, '&');
        const auto counts = [&](Genus unit) { return EnumExtension::IsSet(unit, genus); };
        const auto count = static_cast<int>(std::ranges::count_if(units, counts));
        if (conf->GetNodeActive().empty() || count < conf->GetNodeActive().front()) continue;
        Synergy synergy{conf, count, icon(genus), std::ranges::find_if(units, counts) - units.begin()};
        if constexpr (std::is_same_v<Genus, ERace>)
            synergy.race = genus;
        else
            synergy.clazz = genus;
        all.push_back(synergy);
    }
    std::ranges::stable_sort(all.begin() + begin, all.end(), {}, &Synergy::first);
}

}  // namespace

void RaceActiveComp::LoadRaceActiveUI(const Ref<SceneObject>& content, std::string_view tag) {
    std::vector<ERace> races;
    std::vector<EClass> classes;
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard) {
        // A great machine doesn't count, because the five that have merged into it do.
        if (!unit || unit->Owner().tag != tag || unit->Id() == kSuperMech) continue;
        races.push_back(unit->Character()->Races());
        classes.push_back(unit->Character()->Classes());
    }
    LoadRaceActiveUI(content, races, classes, tag);
}

void RaceActiveComp::LoadRaceActiveUI(const Ref<SceneObject>& content, const std::vector<ERace>& races,
                                      const std::vector<EClass>& classes, std::string_view tag) {
    std::vector<Synergy> all;
    Count(GameConfigManager::configBuffRaceNew, &SpriteResource::GetRaceSprite, races, all);
    Count(GameConfigManager::configBuffClassNew, &SpriteResource::GetClassSprite, classes, all);
    Rows(content, all.size(), [&](int i, RaceActiveComp& row) {
        const Synergy& synergy = all[i];
        row.Icon->SetPicture(synergy.icon);
        row.eRace = synergy.race;
        row.eClass = synergy.clazz;
        row.LoadNodeActive(*synergy.conf, synergy.count, tag);
    });
}

}  // namespace talvenor
