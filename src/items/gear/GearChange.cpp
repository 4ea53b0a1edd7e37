#include "items/gear/GearChange.h"

#include <vector>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/time/Tween.h"
#include "engine/ui/Rows.h"
#include "items/ItemSignals.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GearRules.h"
#include "ui/widgets/HeroStatsUpComp.h"

namespace talvenor {

void GearChange::Show(const Ref<SceneObject>& rows, const BaseAttribute& now, const BaseAttribute& next) {
    std::vector<const GearRules::Stat*> shown;
    for (const GearRules::Stat& stat : GearRules::Stats())
        if (stat.of(now) > 0 || stat.of(next) > 0) shown.push_back(&stat);
    Rows(rows, shown.size(), [&](int i, HeroStatsUpComp& row) {
        const GearRules::Stat& stat = *shown[i];
        row.LoadStat(stat.term, stat.of(next) > 0 ? stat.Write(next) : "", stat.Write(now));
    });
}

void GearChange::PunchRows(const Ref<SceneObject>& rows) {
    for (int i = 0; i < rows->ChildCount(); ++i)
        if (rows->Child(i)->IsActive()) Tween::PunchScale(rows->Child(i), Vector3(0.1f), 0.4f).Unscaled();
}

void GearChange::SendStatsChange(const BaseAttribute& lost, const BaseAttribute& gained) {
    Messages::Send(MessageType::OnHeroStatsChange,
                   BaseAttribute{.maxHP = gained.maxHP - lost.maxHP,
                                 .atkDamage = gained.atkDamage - lost.atkDamage,
                                 .defense = gained.defense - lost.defense});
}

std::function<void()> GearChange::MakeStatsChangeSender(const ItemRef& hero) {
    return [hero, before = HeroHelper::FindHeroStats(Me(), *hero)] {
        SendStatsChange(before, HeroHelper::FindHeroStats(Me(), *hero));
    };
}

}  // namespace talvenor
