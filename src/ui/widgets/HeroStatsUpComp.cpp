#include "ui/widgets/HeroStatsUpComp.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"

namespace talvenor {

DESCRIBE(HeroStatsUpComp, MEMBERS(txt_name, txt_stat_old, txt_stat, imgNextIcon));

void HeroStatsUpComp::LoadStat(std::string_view name, int stat, int oldStat) {
    LoadStat(name, std::to_string(stat), std::to_string(oldStat));
}
void HeroStatsUpComp::LoadStat(std::string_view name, std::string_view stat, std::string_view oldStat) {
    txt_name->SetIcon(SpriteResource::GetStatSprite(name));
    txt_name->SetText(Translate(name));
    txt_stat->SetText(stat);
    txt_stat_old->SetText(oldStat);
    imgNextIcon->SetActive(!stat.empty());
}

}  // namespace talvenor
