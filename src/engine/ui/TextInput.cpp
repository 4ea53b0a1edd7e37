#include "engine/ui/TextInput.h"

#include <unicode/uchar.h>
#include <unicode/utext.h>
#include <unicode/utf8.h>

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/input/Clipboard.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Breaks.h"
#include "engine/text/Markup.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "engine/ui/Selection.h"
#include "engine/values/Utf16.h"

namespace talvenor {

DESCRIBE(TextInput, Extends<Selectable>(), Member<&Self::text_>("text"), Member<&Self::label_>("label"),
         Member<&Self::hint_>("hint"), Member<&Self::limit_>("limit"), Member<&Self::password_>("password"));

namespace {

bool IsInsideCharacter(char byte) { return (byte & 0xC0) == 0x80; }

/// Returns the next place between two letters, in one direction.
size_t Step(std::string_view text, size_t place, int direction) {
    static const Breaks letters = OpenBreaks(UBRK_CHARACTER);
    UErrorCode error = U_ZERO_ERROR;
    UText* utf8 = utext_openUTF8(nullptr, text.data(), std::ssize(text), &error);
    ubrk_setUText(letters.get(), utf8, &error);
    const auto from = static_cast<int32_t>(place);
    const int32_t next =
        direction < 0 ? ubrk_preceding(letters.get(), from) : ubrk_following(letters.get(), from);
    utext_close(utf8);
    return next == UBRK_DONE ? place : next;
}

/// Returns the place up to which Backspace deletes: only the last vowel or accent of a letter, but a whole
/// emoji.
size_t StepBack(std::string_view text, size_t place) {
    const size_t letter = Step(text, place, -1);
    auto at = static_cast<int32_t>(letter);
    UChar32 first = 0;
    U8_NEXT(text.data(), at, static_cast<int32_t>(text.size()), first);
    if (u_hasBinaryProperty(first, UCHAR_EMOJI)) return letter;
    while (place > letter && IsInsideCharacter(text[--place])) continue;
    return place;
}

}  // namespace

void TextInput::SetText(std::string_view text) {
    if (text_ == text) return;
    text_ = Text(text);
    caret_ = text_.size();
    Changed();
}

void TextInput::Change(size_t from, size_t to, std::string_view with) {
    std::string text = text_;
    text.replace(from, to - from, with);
    if (text == text_) return;
    text_ = std::move(text);
    caret_ = from + with.size();
    Changed();
}

void TextInput::Changed() {
    Show();
    Text text = text_;
    for (const BoundCall& call : std::vector(calls))
        if (call.target) call.target->Call(call.operation, std::string_view(text));
    onValueChanged(text);
}

void TextInput::OnText(std::string_view typed, bool isDone) {
    if (!interactable_) return;
    std::string text(typed);
    std::erase_if(text, [](char byte) { return static_cast<unsigned char>(byte) < ' '; });  // one line only
    // Replaces the word that is being composed, unless the caret has moved away from it.
    const bool isCorrected = text_.substr(0, caret_).ends_with(composed_);
    const size_t from = caret_ - (isCorrected ? composed_.size() : 0);
    const int others = Utf16Length(text_) - Utf16Length(text_.substr(from, caret_ - from));
    const size_t fits = Utf16Prefix(text, std::max(0, limit_ - others)).size();
    if (limit_ > 0 && fits < text.size()) text.resize(Step(text, Step(text, fits, 1), -1));
    composed_ = isDone ? "" : text;
    Change(from, caret_, text);
}

/// Copies or cuts the whole text, since there is no way to select a part of it.
void TextInput::OnShortcut(Key key) {
    if (key == Key::V) OnText(Clipboard::Get(), true);
    if ((key != Key::C && key != Key::X) || password_ || text_.empty()) return;
    Clipboard::Set(text_);
    if (key == Key::X) Change(0, text_.size(), "");
}

void TextInput::OnKey(Key key) {
    if (!interactable_) return;
    if (Input::IsHeld(Key::Control) || Input::IsReleased(Key::Control)) return OnShortcut(key);
    switch (key) {
        case Key::Backspace:
            return Change(StepBack(text_, caret_), caret_, "");
        case Key::Delete:
            return Change(caret_, Step(text_, caret_, 1), "");
        case Key::Left:
            caret_ = Step(text_, caret_, -1);
            break;
        case Key::Right:
            caret_ = Step(text_, caret_, 1);
            break;
        case Key::Home:
            caret_ = 0;
            break;
        case Key::End:
            caret_ = text_.size();
            break;
        default:
            return;
    }
    Show();
}

void TextInput::Show() {
    if (hint_) hint_->SetEnabled(text_.empty() && !typing_);
    if (!label_) return;
    std::string before = text_.substr(0, caret_), after = text_.substr(caret_);
    if (password_) {
        auto hide = [](std::string& text) {
            auto count = std::ranges::count_if(text, [](char byte) { return !IsInsideCharacter(byte); });
            text.clear();
            while (count-- > 0) text += "•";
        };
        hide(before);
        hide(after);
    }
    // If there is only room for one line, a text that is too long shows the part that ends at the caret.
    const float room = label_->GetBox().Width(), size = label_->FontSize();
    if (typing_ && room > 0 && label_->GetBox().Height() < 3 * size)
        while (!before.empty() && MeasureText(EscapeMarkup(before), TextStyle{.size = size}).x > room - 20)
            before.erase(0, Step(before, 0, 1));
    label_->SetText(EscapeMarkup(before) + (typing_ ? "|" : "") + EscapeMarkup(after));
}

void TextInput::OnSelected() {
    if (!interactable_) return;
    typing_ = true;
    caret_ = text_.size();
    Input::OnText().Add<&TextInput::OnText>(this);
    Input::OnKey().Add<&TextInput::OnKey>(this);
    auto corners = Owner().Get<Box>()->WorldCorners();
    Input::StartTextInput(
        {corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y});
    Show();
}

void TextInput::OnDeselected() {
    if (!typing_) return;
    typing_ = false;
    composed_.clear();
    Input::OnText().Remove<&TextInput::OnText>(this);
    Input::OnKey().Remove<&TextInput::OnKey>(this);
    Input::StopTextInput();
    Show();
}

void TextInput::OnSubmit() {
    if (!typing_) return;
    Text text = text_;
    Selection::Set(nullptr);
    for (const BoundCall& call : std::vector(calls))
        if (call.target) call.target->Call(call.operation);
    onSubmit(text);
}

void TextInput::OnEnabled() {
    Selectable::OnEnabled();
    caret_ = text_.size();
    Show();
}

void TextInput::OnDisabled() {
    Selectable::OnDisabled();
    OnDeselected();
}

}  // namespace talvenor
