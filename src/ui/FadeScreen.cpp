#include "ui/FadeScreen.h"

#include "engine/Loop.h"
#include "engine/describe/Describe.h"
#include "engine/time/Tween.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Theme.h"
#include "ui/UIDialog.h"
#include "ui/UIDialogManager.h"
#include "ui/UIDialogName.h"

namespace talvenor {

DESCRIBE(FadeScreen, MEMBERS(txtFadeUIContent, Scene));

void FadeScreen::Show(std::string_view content, std::function<void()> OnLoadContent,
                      std::function<void()> OnCompleted) {
    constexpr float kUntilLoaded = 1, kUntilClear = 1.5f, kFade = 0.5f;
    const Ref<GroupAlpha> view = Owner().Get<GroupAlpha>();
    Owner().SetActive(true);
    const Ref<UIDialog> from = UIDialogManager::Instance().GetTopDialogShowing();
    const std::string place = Theme::PlaceOf(from ? ToString(from->dialogName) : "");
    Owner().Get<Image>()->SetColor(Theme::ColorOf("pageTop", place));
    Scene->SetPicture("place_" + place);
    txtFadeUIContent->SetText(content);
    end_.Cancel();
    Tween::StopAll(view);
    Tween::FadeTo(view, 1, kFade).Unscaled();
    AfterUnscaled(kUntilLoaded, this, [=, this] {
        end_.Cancel();
        end_ = AfterUnscaled(kUntilClear, this, [this] { Owner().SetActive(false); });
        Tween::FadeTo(view, 0, kFade).Delayed(kUntilClear - kFade).Unscaled();
        if (OnLoadContent) OnLoadContent();
        Loop::SkipRealTime();  // or else a long load would skip the fading
        if (OnCompleted) OnCompleted();
    });
}

}  // namespace talvenor
