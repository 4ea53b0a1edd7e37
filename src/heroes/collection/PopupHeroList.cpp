#include "heroes/collection/PopupHeroList.h"

#include "engine/describe/Describe.h"
#include "heroes/collection/HeroTierComp.h"
#include "heroes/collection/RunHeroList.h"

namespace talvenor {

DESCRIBE(PopupHeroList, Extends<UIDialog>(), Member<&Self::heroContent>().Rows<HeroTierComp>());

void PopupHeroList::Shown() { RunHeroList::Show(heroContent, param_.gameMode); }

}  // namespace talvenor
