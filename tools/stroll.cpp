// Plays the game by the commands in its arguments: tools/stroll explains them.

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <future>
#include <iomanip>
#include <iostream>
#include <map>
#include <optional>
#include <sstream>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "PictureSheet.h"
#include "app/DialogPreview.h"
#include "app/tutorial/TutorialManager.h"
#include "assets/audio/AudioCassette.h"
#include "engine/Loop.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"
#include "engine/io/Settings.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/SoundDevice.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "model/data/ClientDataPlayer.h"
#include "net/accounts/PlayFabWebClient.h"
#include "net/api/ServerAPINetwork.h"
#include "ui/UIDialog.h"
#include "ui/UIManager.h"

using namespace talvenor;

namespace {

constexpr double kFrame = 1.0 / 60;
std::vector<ScreenPicture> pictures;
int64_t played = 0;                                  // frames
const bool isRecorded = std::getenv("ALSOFT_CONF");  // by tools/record
std::chrono::steady_clock::time_point begin;

struct {
    std::string title;
    int frames = 0, left = 0;
} reel;

/// Uses the size of the pictures on the sheets, because things that fade out only show at the size at which
/// they were drawn.
void SetScreen(int width, int height) { Screen::SetPixels(width / 4, height / 4); }

/// Draws a frame, as a window would. Only frames of a reel are kept as pictures.
void DrawFrame() {
    if (reel.left > 0) {
        const int number = reel.frames - --reel.left;
        pictures.push_back(TakePicture(reel.title + " " + std::to_string(number)));
        return;
    }
    const Vector2 pixels = Screen::Size() * Screen::PixelsPerUnit();
    DrawList list(static_cast<int>(pixels.x), static_cast<int>(pixels.y), Screen::PixelsPerUnit());
    Painter painter(list);
    Screen::Draw(painter);
}

void Frames(int count) {
    using namespace std::chrono;
    static auto next = steady_clock::now();
    for (; count > 0; --count, ++played) {
        Loop::Frame(kFrame);
        next = std::max(next + duration_cast<nanoseconds>(duration<double>(kFrame)), steady_clock::now());
        if (isRecorded)
            std::this_thread::sleep_until(next);
        else
            std::this_thread::sleep_for(1ms);  // gives the back end time
    }
}

void Wait(double seconds) { Frames(static_cast<int>(seconds / kFrame + 0.5)); }

/// Finds an object by its name or its text. What lies in front is found first.
SceneObject* Search(SceneObject& object, std::string_view name) {
    if (!object.IsActive()) return nullptr;
    if (object.name == name) return &object;
    if (const Label* label = object.Get<Label>(); label && label->GetText() == name) return &object;
    for (int i = object.ChildCount(); i-- > 0;)
        if (SceneObject* found = Search(*object.Child(i), name)) return found;
    return nullptr;
}

/// Finds an object by its path: "A/B" is a B anywhere below A.
SceneObject* Find(std::string_view path) {
    const size_t slash = path.find('/');
    const auto roots = Scenes::Roots();
    for (size_t i = roots.size(); i-- > 0;)
        if (SceneObject* found = Search(*roots[i], path.substr(0, slash)))
            return slash == path.npos ? found : Search(*found, path.substr(slash + 1));
    return nullptr;
}

void Touch(Vector2 at, int framesHeld) {
    Input::FeedTouch(Touch::kMouse, Touch::Phase::Began, at);
    Frames(framesHeld);
    Input::FeedTouch(Touch::kMouse, Touch::Phase::Ended, at);
    Frames(1);
}

/// Returns the middle of the object with this name, on the screen; negative if there is none.
Vector2 PlaceOf(const std::string& name) {
    const SceneObject* found = Find(name);
    const auto* body = found ? found->Get<BoxCollider>() : nullptr;  // only objects in the 3D world have one
    for (const Ref<Camera>& camera : body ? Camera::ActiveWorldCameras() : std::vector<Ref<Camera>>())
        if (camera->Shows(found->layer))
            return Vector2(camera->WorldToScreen(found->transform.ToWorld(body->center)));
    const Box* box = found ? found->Get<Box>() : nullptr;
    if (!box) {
        std::printf("There is no %s to tap.\n", name.c_str());
        return {-1, -1};
    }
    const auto corners = box->WorldCorners();
    return Vector2((corners[0] + corners[2]) * 0.5f);
}

void Drag(Vector2 from, Vector2 to) {
    constexpr int kSteps = 12;
    Input::FeedTouch(Touch::kMouse, Touch::Phase::Began, from);
    for (int step = 1; step <= kSteps; ++step) {
        Frames(2);
        Input::FeedTouch(Touch::kMouse, Touch::Phase::Moved,
                         from + (to - from) * (static_cast<float>(step) / kSteps));
    }
    Wait(0.2);
    Input::FeedTouch(Touch::kMouse, Touch::Phase::Ended, to);
    Frames(2);
}

void PressBack() {
    Input::FeedKey(Key::Escape, true);
    Frames(2);
    Input::FeedKey(Key::Escape, false);
    Frames(2);
}

void Until(const std::string& name) {
    for (double waited = 0; waited < 100 && !Find(name); waited += 0.1) Wait(0.1);
    if (!Find(name)) std::printf("%s did not appear.\n", name.c_str());
}

void List(const SceneObject& object, int depth) {
    std::printf("%*s%s%s\n", depth * 2, "", object.name.c_str(), object.IsActive() ? "" : " (off)");
    for (int i = 0; i < object.ChildCount(); ++i) List(*object.Child(i), depth + 1);
}

/// Returns true if another screen covers the object at this place.
bool IsCovered(const SceneObject& object, Vector2 at) {
    const auto touched = Canvas::TouchedAt(at);
    if (touched.empty()) return false;
    const auto orderOf = [](const SceneObject& any) {
        const auto* canvas = any.Root()->Get<Canvas>();
        return canvas ? canvas->sortingOrder : 0;
    };
    const int order = orderOf(object), front = orderOf(*touched[0]);
    return order < front ||
           (order == front && object.GetInParents<UIDialog>() != touched[0]->GetInParents<UIDialog>());
}

/// Prints all texts that are visible now, each with its place and button, and the minutes played.
void Read() {
    for (const auto& root : Scenes::Roots())
        for (const Ref<Label>& label : root->GetAllInChildren<Label>()) {
            const Box* box = label->Owner().Get<Box>();
            if (!box || label->GetText().empty()) continue;
            const auto corners = box->WorldCorners();
            const Vector2 at = (corners[0] + corners[2]) * 0.5f;
            if (!Rect{0, 0, Screen::Size().x, Screen::Size().y}.Contains(at)) continue;
            if (IsCovered(label->Owner(), at)) continue;
            const Button* button = label->Owner().GetInParents<Button>();
            std::printf("%.0f %.0f %s%s\n", at.x, at.y, label->GetText().c_str(),
                        button ? (" [" + button->Owner().name + "]").c_str() : "");
        }
    std::printf("Minute %.1f\n", static_cast<double>(played) * kFrame / 60);
}

/// Plays without a plan: taps on any buttons, goes back, and now and then loses the connection.
void Wander(double seconds, uint64_t seed) {
    Random random(seed);
    std::string way;
    for (const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
         std::chrono::steady_clock::now() < end && !Loop::IsQuitting();) {
        std::vector<const Box*> buttons;
        for (const auto& root : Scenes::Roots())
            for (const Ref<Button>& button : root->GetAllInChildren<Button>())
                if (const Box* box = button->Owner().Get<Box>(); box && button->IsInteractable())
                    buttons.push_back(box);
        const int dice = random.Int(0, 100);
        if (Find(Translate("UI_EXIT_CONFIRM")) || dice < 15 || buttons.empty()) {
            way += " back";
            PressBack();
        } else if (dice == 15) {
            way += " cut";
            if (ClientDataPlayer* me = ServerAPINetwork::GetPlayerMe(); me) me->Disconnect();
        } else {
            const Box& button =
                *buttons[static_cast<size_t>(random.Int(0, static_cast<int>(buttons.size())))];
            const auto corners = button.WorldCorners();
            way += " " + button.Owner().name;
            Touch(Vector2((corners[0] + corners[2]) * 0.5f), 3);
        }
        Wait(random.Float(0.05f, 2));
    }
    std::printf("Actions:%s\n", way.c_str());
}

using Words = std::vector<std::string>;
struct Command {
    size_t words;  // that follow it
    std::function<void(const Words&)> run;
};

Vector2 Point(const Words& words, size_t at) {
    return {std::strtof(words[at].c_str(), nullptr), std::strtof(words[at + 1].c_str(), nullptr)};
}

const std::map<std::string_view, Command> kCommands = {
    {"wait", {1, [](const Words& w) { Wait(std::atof(w[0].c_str())); }}},
    {"until", {1, [](const Words& w) { Until(w[0]); }}},
    {"tap", {1, [](const Words& w) { Touch(PlaceOf(w[0]), 3); }}},
    {"maybe",
     {1,
      [](const Words& w) {
          if (Find(w[0])) Touch(PlaceOf(w[0]), 3);
      }}},
    {"twice",
     {1,
      [](const Words& w) {
          const Vector2 at = PlaceOf(w[0]);
          Touch(at, 1);
          Touch(at, 1);
      }}},
    {"hold",
     {2, [](const Words& w) { Touch(PlaceOf(w[0]), static_cast<int>(std::atof(w[1].c_str()) / kFrame)); }}},
    {"at", {2, [](const Words& w) { Touch(Point(w, 0), 3); }}},
    {"drag", {4, [](const Words& w) { Drag(Point(w, 0), Point(w, 2)); }}},
    {"carry", {2, [](const Words& w) { Drag(PlaceOf(w[0]), PlaceOf(w[1])); }}},
    {"cut",
     {0,
      [](const Words&) {
          if (ClientDataPlayer* me = ServerAPINetwork::GetPlayerMe()) me->Disconnect();
      }}},
    {"back", {0, [](const Words&) { PressBack(); }}},
    {"type",
     {1,
      [](const Words& w) {
          Input::FeedText(w[0]);
          Frames(2);
      }}},
    {"wander",
     {2, [](const Words& w) { Wander(std::atof(w[0].c_str()), std::strtoull(w[1].c_str(), nullptr, 10)); }}},
    {"dialog",
     {1,
      [](const Words& w) {
          if (const auto name = ParseEnum<UIDialogName>(w[0]))
              OpenDialog(*name);
          else
              std::printf("No dialog is called %s.\n", w[0].c_str());
          Wait(0.5);
      }}},
    {"free",
     {0,
      [](const Words&) {
          if (const auto tutorial = TutorialManager::Instance()) DestroyNow(&tutorial->Owner());
          Frames(2);
      }}},
    {"hear",
     {1,
      [](const Words& w) {
          using namespace std::chrono;
          std::printf("%.2f %s\n", duration<double>(steady_clock::now() - begin).count(), w[0].c_str());
      }}},
    {"read", {0, [](const Words&) { Read(); }}},
    {"list",
     {1,
      [](const Words& w) {
          if (const SceneObject* found = Find(w[0])) List(*found, 0);
      }}},
    {"size", {2, [](const Words& w) { SetScreen(std::atoi(w[0].c_str()), std::atoi(w[1].c_str())); }}},
    {"shot", {1, [](const Words& w) { WritePicture(w[0]); }}},
    {"sheet",
     {1,
      [](const Words& w) {
          WriteSheets(w[0], pictures);
          pictures.clear();
      }}},
    {"snap", {1, [](const Words& w) { pictures.push_back(TakePicture(w[0])); }}},
    {"reel",
     {2,
      [](const Words& w) {
          const int frames = std::atoi(w[0].c_str());
          reel = {w[1], frames, frames};
      }}},
};

void Run(const Words& words) {
    for (size_t i = 0; i < words.size();) {
        const auto command = kCommands.find(words[i++]);
        if (command == kCommands.end()) {
            std::printf("There is no command %s.\n", words[i - 1].c_str());
            continue;
        }
        if (words.size() - i < command->second.words) break;
        const auto first = words.begin() + static_cast<std::ptrdiff_t>(i);
        command->second.run(Words(first, first + static_cast<std::ptrdiff_t>(command->second.words)));
        i += command->second.words;
    }
}

/// Runs lines of commands from standard input, while the game goes on.
void Listen() {
    for (;;) {
        auto next = std::async(std::launch::async, [] {
            std::string line;
            return std::getline(std::cin, line) ? std::optional(line) : std::nullopt;
        });
        while (next.wait_for(std::chrono::seconds(0)) != std::future_status::ready) Frames(1);
        const auto line = next.get();
        if (!line) return;
        std::istringstream words(*line);
        Words all;
        for (std::string word; words >> std::quoted(word);) all.push_back(word);
        Run(all);
        std::puts("done");
        std::fflush(stdout);
    }
}

}  // namespace

int main(int argc, char** argv) {
    if (argc < 3) return std::puts("stroll SERVER|DIALOG COMMAND..."), 2;
    const bool isDialog = std::string_view(argv[1]).find(':') == std::string_view::npos;
    PlayFabWebClient accounts(isDialog ? "" : argv[1]);
    if (!isDialog) {
        PlayFabClient::Instance = &accounts;
        Settings::Set("replays.url", std::string(argv[1]) + "/replays/");
    }
    Screen::SetWatched(true);
    if (isRecorded && SoundDevice::Open()) AudioCassette::Open();
    begin = std::chrono::steady_clock::now();
    SetScreen(1080, 1920);
    Loop::OnDraw().Add<&DrawFrame>();
    isDialog ? static_cast<void>(DialogPreview::Open(argv[1])) : Scenes::Load("scene_startup");
    if (std::string_view(argv[2]) == "-")
        Listen();
    else
        Run(Words(argv + 2, argv + argc));
    if (!pictures.empty()) WriteSheets("build/stroll", pictures);
    Loop::Quit();
    SoundDevice::Close();
}
