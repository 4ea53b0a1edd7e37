#include <SDL2/SDL_events.h>

#include <cstring>

#include "engine/input/Input.h"
#include "engine/input/InputMethod.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Selection.h"
#include "engine/ui/TextInput.h"
#include "support/EngineTest.h"

namespace talvenor {

// Events that SDL sends while somebody types.
SDL_Event Press(SDL_Keycode key, SDL_Scancode scancode = SDL_SCANCODE_UNKNOWN) {
    SDL_Event event{.type = SDL_KEYDOWN};
    event.key.keysym = {.scancode = scancode, .sym = key};
    return event;
}
SDL_Event Say(const char* text) {
    SDL_Event event{.type = SDL_TEXTINPUT};
    std::strcpy(event.text.text, text);
    return event;
}
SDL_Event Compose(const char* text) {
    SDL_Event event{.type = SDL_TEXTEDITING};
    std::strcpy(event.edit.text, text);
    return event;
}

struct TypingTest : EngineTest {
    Ref<SceneObject> screen = SceneObject::Create("screen");
    Ref<TextInput> name, word;
    std::string sent;
    TypingTest() {
        Input::Reset();
        screen->Add<Canvas>();
        name = Add(0);
        word = Add(200);
        name->onSubmit.Add([this](const Text& text) { sent = text; });
        Selection::Set(&name->Owner());
    }
    Ref<TextInput> Add(float y) {
        Ref<SceneObject> object = SceneObject::Create("field", screen);
        object->Add<Box>().Attach({0, 0}, {0, y}, {400, 100});
        return &object->Add<TextInput>();
    }
    static void Frame(const std::vector<SDL_Event>& events) {
        for (const SDL_Event& event : InputMethod::InOrder(events)) {
            InputMethod::Take(event);
            if (event.type != SDL_KEYDOWN) continue;
            if (event.key.keysym.sym == SDLK_RETURN) Input::FeedKey(Key::Return, true);
            if (event.key.keysym.sym == SDLK_LEFT) Input::FeedKey(Key::Left, true);
        }
        Loop::Frame(0.02);
    }
};

TEST_F(TypingTest, AWordIsWholeWhateverKeyEndsIt) {
    struct {
        std::vector<SDL_Event> end;
        std::string_view line;  // with the caret
    } const cases[] = {
        {{Press(SDLK_SPACE), Say(" "), Say("google"), Compose("")}, "google |"},
        {{Press(SDLK_SPACE), Say(" "), Compose(""), Say("gôgle"), Compose("")}, "gôgle |"},
        {{Press(SDLK_KP_1, SDL_SCANCODE_KP_1), Say("1"), Say("gôgle"), Compose("")}, "gôgle1|"},
        {{Press(SDLK_LEFT, SDL_SCANCODE_LEFT), Say("gôgle"), Compose("")}, "gôgl|e"},
        {{Say("gôgle."), Compose("t")}, "gôgle.|"},
        {{Compose("")}, "|"},
    };
    for (const auto& [end, line] : cases) {
        name->SetText("");
        Frame({Compose("gô")});
        Frame({Compose("gôgle")});
        EXPECT_EQ(name->GetText(), "gôgle");
        Frame(end);
        Frame({Say("|")});
        EXPECT_EQ(name->GetText(), line);
    }
    name->SetText("ok ");
    Frame({Compose("gôgle")});
    Frame({Press(SDLK_RETURN, SDL_SCANCODE_RETURN), Say("google"), Compose("")});
    EXPECT_EQ(sent, "ok google");
}

TEST_F(TypingTest, AWordStaysInTheFieldThatIsLeft) {
    Frame({Compose("chào")});
    Selection::Set(&word->Owner());
    EXPECT_EQ(name->GetText(), "chào");
    Frame({Compose(""), Say("chào"), Compose("")});  // as some input methods do
    EXPECT_EQ(word->GetText(), "");
    Frame({Compose("chào")});
    Frame({Say("chào"), Compose("")});
    EXPECT_EQ(word->GetText(), "chào");
    Frame({Compose("a")});
    Selection::Set(&name->Owner());
    Frame({Press(SDLK_a), Say("a")});  // typed here, not taken from the other field
    EXPECT_EQ(name->GetText(), "chàoa");
}

TEST_F(TypingTest, TheCaretStandsBetweenLettersWithAllThatHangsOnThem) {
    struct {
        std::string_view text;
        std::vector<Key> keys;
        std::string_view line;  // with the caret
    } const cases[] = {
        {"ดีที่", {Key::Left}, "ดี|ที่"},
        {"ดีที่", {Key::Home, Key::Right}, "ดี|ที่"},
        {"ดีที่", {Key::Home, Key::Delete}, "|ที่"},
        {"ดีที่", {Key::Backspace}, "ดีที|"},
        {"ok👍🏽", {Key::Backspace}, "ok|"},
        {"", {Key::Left, Key::Right, Key::Delete, Key::Backspace}, "|"},
    };
    for (const auto& [text, keys, line] : cases) {
        name->SetText(text);
        for (Key key : keys) Input::FeedKey(key, true);
        Input::FeedText("|");
        Loop::Frame(0.02);
        EXPECT_EQ(name->GetText(), line);
    }
}

TEST_F(TypingTest, AFullFieldTakesNoPartOfALetter) {
    struct {
        std::string_view text, typed, whole;
    } const cases[] = {{"", "ดีที่", "ดี"}, {"", "안녕하세요", "안녕하"}, {"été", "é", "été"}, {"ok", "👍", "ok"}};
    name->SetLimit(3);
    for (const auto& [text, typed, whole] : cases) {
        name->SetText(text);
        Input::FeedText(typed);
        Loop::Frame(0.02);
        EXPECT_EQ(name->GetText(), whole);
    }
}

}  // namespace talvenor
