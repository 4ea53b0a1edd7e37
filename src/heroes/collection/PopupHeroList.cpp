#include "heroes/collection/PopupHeroList.h"

#include "engine/describe/Describe.h"
#include "heroes/collection/RunHeroList.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupHeroList, Extends<UIDialog>(), Member<&Self::heroContent>().Rows<HeroTierComp>());

void PopupHeroList::Shown() { RunHeroList::Show(heroContent, param_.gameMode); }

}  // namespace talvenor
