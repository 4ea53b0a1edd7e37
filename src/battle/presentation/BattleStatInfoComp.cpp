#include "battle/presentation/BattleStatInfoComp.h"

#include <fmt/core.h>

#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(BattleStatInfoComp, MEMBERS(heroTierComp, txt_stat, img_fill, txtScore, pnlMVP, pnlDecorNormal));

void BattleStatInfoComp::ShowStat(StatType type, int value, int highest, bool isPlayerTeam) {
    const float share = highest < 1 ? 0 : static_cast<float>(value) / static_cast<float>(highest);
    txt_stat[type]->SetText(GameUtils::MinimizeValue(value));
    Box& bar = img_fill[type]->GetBox();
    const bool fromLeft = isPlayerTeam != Language::IsRightToLeft();
    bar.SetAnchors({fromLeft ? 0 : 1 - share, 0}, {fromLeft ? share : 1, 1});
    img_fill[type]->Owner().SetActive(share > 0);
}

void BattleStatInfoComp::ShowScore(float score, bool isMvp) {
    txtScore->SetText(WithUnit(fmt::format("{:g}", std::round(score * 10) / 10), ""));
    pnlMVP->SetActive(isMvp);
    pnlDecorNormal->SetActive(!isMvp);
}

}  // namespace talvenor
