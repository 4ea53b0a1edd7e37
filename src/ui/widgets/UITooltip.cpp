#include "ui/widgets/UITooltip.h"

#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"

namespace talvenor {

DESCRIBE(UITooltip, MEMBERS(btn_Close, Txt_Content, GO_Content), Operation<&Self::CloseTooltip>());

void UITooltip::ShowTooltip(std::string_view str, const Ref<SceneObject>& Target) {
    ShowTooltip(str, Target->transform.Position());
}

void UITooltip::ShowTooltip(std::string_view str, Vector3 Target) {
    GO_Content->transform.SetPosition(Target);
    Txt_Content->SetText(str);
    if (btn_Close) btn_Close->Owner().SetActive(true);
    Layout::Update();
}

void UITooltip::CloseTooltip() {
    if (btn_Close) btn_Close->Owner().SetActive(false);
}

}  // namespace talvenor
