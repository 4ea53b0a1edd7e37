#pragma once

#include "engine/input/Input.h"
#include "engine/ui/Selectable.h"
#include "engine/values/Text.h"

namespace talvenor {

class Label;

/// A text that the player types: one line, or several in a high box. An operation that a designer binds to it
/// runs with every change if it takes a text, or when the player presses Return if it takes nothing.
class TextInput final : public Selectable, public SelectHandler {
public:
    Event<void(const Text&)> onValueChanged;
    /// Raised when the player presses Return, or the same key of a phone.
    Event<void(const Text&)> onSubmit;

    const Text& GetText() const { return text_; }
    void SetText(std::string_view text);

    /// Limits what the player can type. The length is counted as servers do: see Utf16Length. 0 is no limit.
    void SetLimit(int length) { limit_ = length; }

    void OnSelected() override;
    void OnDeselected() override;
    void OnSubmit() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend struct detail::Described<TextInput>;
    void OnText(std::string_view text, bool isDone);
    void OnKey(Key key);
    void OnShortcut(Key key);
    void Change(size_t from, size_t to, std::string_view with);
    void Changed();
    void Show();

    Text text_ = kEmpty;
    Ref<Label> label_;
    Ref<Label> hint_;  // shown while there is no text and nobody types
    int limit_ = 0;
    bool password_ = false;
    bool typing_ = false;
    size_t caret_ = 0;      // in bytes
    std::string composed_;  // the word that is still being composed
};

}  // namespace talvenor
