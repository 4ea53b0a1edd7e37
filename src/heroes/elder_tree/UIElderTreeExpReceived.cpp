#include "heroes/elder_tree/UIElderTreeExpReceived.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/PopupLevelUp.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/net/messages/ElderTreeMessages.h"
#include "ui/UIManager.h"

namespace talvenor {

/// A hero, and the experience that comes from it.
class UIElderTreeEXPComp : public Component {
public:
    Ref<Image> imgHero;
    Ref<Label> txtExp;
    void LoadUI(std::string_view source, int exp) {
        imgHero->SetPicture(SpriteResource::GetSpriteByItemId(source));
        txtExp->SetText(std::to_string(exp));
    }
};
DESCRIBE(UIElderTreeEXPComp, MEMBERS(imgHero, txtExp));

DESCRIBE(UIElderTreeExpReceived, Member<&Self::content>().Rows<UIElderTreeEXPComp>(), MEMBERS(txtTotal),
         Operation<&Self::OnClickedClose>());

void UIElderTreeExpReceived::Show(const ElderTreeInfo& tree) {
    int total = 0;
    Rows(content, tree.expElderTreeBonus.size(), [&](int i, UIElderTreeEXPComp& row) {
        const auto& [source, exp] = tree.expElderTreeBonus.At(i);
        row.LoadUI(source, exp);
        total += exp;
    });
    txtTotal->SetText(std::to_string(total));
    Owner().SetActive(true);
}

void UIElderTreeExpReceived::OnClickedClose() {
    ask_.Send(ElderTreeLevelUpRequest{}, [this, visit = Visit(), before = Me().Statistic.ElderLevel] {
        const int level = Me().Statistic.ElderLevel;
        if (level != before && visit)
            OpenDialog<PopupLevelUp>(
                {.type = PopupLevelUp::LevelUpType::ElderTree, .oldLevel = before, .newLevel = level});
        Owner().SetActive(false);
        if (onClosed) onClosed();
    });
}

}  // namespace talvenor
