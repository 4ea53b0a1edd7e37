/*
 * Does the part of UIManager that is the same with or without screens. Dialog requests go on to
 * the current UIDialogManager. The ShowMessage variants end in the virtual Show, packed as a
 * MessageItem, and short texts end in the virtual AddFloatingText, so a subclass overrides just
 * those two to display them.
 */
#include "ui/UIManager.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "model/shop/CurrencyType.h"
#include "ui/UIDialogManager.h"

namespace talvenor {

UIDialogName detail::NameOfDialog(const Description& component) {
    // The component's name must match an enumerator exactly; otherwise the result is None.
    return ParseEnum<UIDialogName>(component.Name()).value_or(UIDialogName::None);
}

Ref<UIDialog> detail::FindShownDialog(const Description& component) {
    return UIDialogManager::Instance().GetDialogShownByDialogName(NameOfDialog(component));
}

void ShowFloatingText(std::string_view term, FloatingType type) {
    // AddFloatingText takes finished text, so the key is translated here.
    UIManager::Instance().AddFloatingText(Translate(term), {0, 0}, type);
}

void UIManager::ShowDialog(UIDialogName dlgName, std::any ps, bool useMockup) {
    UIDialogManager::Instance().ShowDialog(dlgName, std::move(ps), useMockup);
}
void UIManager::HideDialog(UIDialogName dlgName) { UIDialogManager::Instance().HideDialog(dlgName); }
void UIManager::DestroyDialog(UIDialogName dlgName) { UIDialogManager::Instance().DestroyDialog(dlgName); }

Ref<UIDialog> UIManager::GetTopDialogShowing() const {
    return UIDialogManager::Instance().GetTopDialogShowing();
}
bool UIManager::IsAnyDialogShown() const {
    // A dialog that is closing doesn't count here, though GetTopDialogShowing may still return it.
    return IsShowingTopUI() || UIDialogManager::Instance().isAnyDialogShown();
}

void UIManager::FadeIn(const std::function<void()>& callback, float /*delay*/) const {
    // Stops the old fade first, so that one started by the callback keeps running.
    Tween::StopAll(rtOverlay);
    if (callback) callback();
}
void UIManager::FadeOut(const std::function<void()>& callback, float delay) const { FadeIn(callback, delay); }

// On a screen 2400 high this gives 2400 / 1920 = 1.25; the width plays no part.
float UIManager::ScaleRatio() { return Screen::Size().y / ReferenceResolution().y; }

Ref<SceneObject> UIManager::rtViewRect() const { return UIDialogManager::Instance().rectView; }

void UIManager::ShowMessage(std::string_view message, MessageBox::Callback callback) {
    ShowMessage(message, callback ? "" : Translate("UI_NOTICE"), std::move(callback));
}
void UIManager::ShowMessage(std::string_view message, std::string_view caption,
                            MessageBox::Callback callback) {
    ShowConfirmMessage(message, caption, std::move(callback), MessageBox::OK);
}
void UIManager::ShowMessage(std::string_view message, std::string_view caption, PictureRef icon,
                            MessageBox::Buttons buttons, MessageBox::Callback callback) {
    Show({std::string(message), std::string(caption), buttons, std::move(callback), std::move(icon)});
}
void UIManager::ShowMessage(std::string_view message, std::string_view caption, MessageBox::Buttons buttons,
                            MessageBox::Callback callback, bool enableCloseBtn) {
    LogInfo("Show Message Box");
    // The null icon only fills its place before enableCloseBtn, which the other variants leave at
    // its default.
    Show({std::string(message), std::string(caption), buttons, std::move(callback), nullptr, enableCloseBtn});
}
void UIManager::ShowConfirmMessage(std::string_view message, std::string_view caption,
                                   MessageBox::Callback callback, MessageBox::Buttons buttons) {
    Show({std::string(message), std::string(caption), buttons, std::move(callback)});
}
void UIManager::ShowNoticeCurrency(std::string_view message, CurrencyType currencyType, int srcRequired,
                                   int srcOwned, MessageBox::Callback callback) {
    // For a currency outside this list the box gets a null icon.
    constexpr CurrencyType kWithIcon[] = {CurrencyType::GOLD, CurrencyType::GEM, CurrencyType::HERO_EXP,
                                          CurrencyType::BLESSING_ESSENCE};
    const bool hasIcon = std::ranges::count(kWithIcon, currencyType);
    // The amounts aren't compared here: with 500 required and 300 owned, the question still
    // appears, with Price{500, 300}.
    Show({.message = std::string(message),
          .caption = Translate("UI_NOTICE"),
          .buttons = MessageBox::YesNo,
          .callback = std::move(callback),
          .iconSupport = hasIcon ? SpriteResource::GetIconCurrency(currencyType, true) : nullptr,
          .price = MessageBox::Price{srcRequired, srcOwned}});
}

void UIManager::AddFloatingText(std::string_view message, const Ref<SceneObject>& beside, FloatingType type) {
    // Passing the type before the position selects the virtual overload, which Overlays replaces.
    // Only x and y of the object's local position are used.
    AddFloatingText(message, type, Vector2(beside->transform.LocalPosition()));
}

}  // namespace talvenor
