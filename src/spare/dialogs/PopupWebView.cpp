/*
 * Offers a link and remembers, in the preferences, the ids of news that the player has ticked
 * away. Hidden adds to that list when the dialog goes, and CheckNewBeRead lets a caller look there
 * before showing the dialog.
 */
#include "spare/dialogs/PopupWebView.h"

#include "engine/Window.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Preferences.h"
#include "engine/ui/Toggle.h"

namespace talvenor {

DESCRIBE(PopupWebView, Extends<UIDialog>(), Member<&Self::IsMarkUnShowAgain>().Caption("UI_DONT_SHOW_AGAIN"),
         Operation<&Self::OnOpenPage>().Button().Caption("UI_READ_MORE"));

static constexpr std::string_view kExcluded = "newIdExclude";

// A missing or unreadable setting counts as an empty list, so the next Hidden with a tick writes a
// fresh one.
static List<Text> Excluded() {
    auto known = FromJson<List<Text>>(Preferences::GetText(kExcluded, "[]"));
    return known ? std::move(*known) : List<Text>(kEmpty);
}

bool PopupWebView::CheckNewBeRead(std::string_view newsId) { return Excluded().Contains(newsId); }

void PopupWebView::Shown() { IsMarkUnShowAgain->ShowOn(false); }

void PopupWebView::OnOpenPage() {
    if (!param_.url.empty()) Window::OpenWebPage(param_.url);
}

void PopupWebView::Hidden() {
    if (param_.newsId.empty() || !IsMarkUnShowAgain->IsOn()) return;
    IsMarkUnShowAgain->ShowOn(false);  // this runs again when the dialog is destroyed
    List<Text> excluded = Excluded();
    excluded.push_back(param_.newsId);
    Preferences::SetText(kExcluded, ToJson(excluded));
    Preferences::Save();
}

}  // namespace talvenor
