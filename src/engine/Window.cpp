#include "engine/Window.h"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <memory>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/HardwareRenderer.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Rasterizer.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/input/InputMethod.h"
#include "engine/sound/SoundDevice.h"
#include "engine/time/MainThread.h"

namespace talvenor {
namespace {

SDL_Window* window = nullptr;
std::unique_ptr<HardwareRenderer> hardwareRenderer;  // null: the processor draws
std::optional<DrawList> shown;                       // what the window shows; empty: draw everything again
int unchangedFrames = 0;                             // frames in a row without a change
bool hasFocus = false, isVisible = true, isClosed = false;

Key ToKey(SDL_Scancode code) {
    auto from = [&](SDL_Scancode first, Key key) {
        return static_cast<Key>(static_cast<int>(key) + code - first);
    };
    if (code >= SDL_SCANCODE_A && code <= SDL_SCANCODE_Z) return from(SDL_SCANCODE_A, Key::A);
    if (code >= SDL_SCANCODE_1 && code <= SDL_SCANCODE_9) return from(SDL_SCANCODE_1, Key::Digit1);
    if (code >= SDL_SCANCODE_F1 && code <= SDL_SCANCODE_F12) return from(SDL_SCANCODE_F1, Key::F1);
    switch (code) {
        case SDL_SCANCODE_0:
            return Key::Digit0;
        case SDL_SCANCODE_ESCAPE:
        case SDL_SCANCODE_AC_BACK:
            return Key::Escape;
        case SDL_SCANCODE_RETURN:
        case SDL_SCANCODE_KP_ENTER:
            return Key::Return;
        case SDL_SCANCODE_SPACE:
            return Key::Space;
        case SDL_SCANCODE_BACKSPACE:
            return Key::Backspace;
        case SDL_SCANCODE_DELETE:
            return Key::Delete;
        case SDL_SCANCODE_TAB:
            return Key::Tab;
        case SDL_SCANCODE_LEFT:
            return Key::Left;
        case SDL_SCANCODE_RIGHT:
            return Key::Right;
        case SDL_SCANCODE_UP:
            return Key::Up;
        case SDL_SCANCODE_DOWN:
            return Key::Down;
        case SDL_SCANCODE_HOME:
            return Key::Home;
        case SDL_SCANCODE_END:
            return Key::End;
        case SDL_SCANCODE_LCTRL:
        case SDL_SCANCODE_RCTRL:
            return Key::Control;
        case SDL_SCANCODE_LSHIFT:
        case SDL_SCANCODE_RSHIFT:
            return Key::Shift;
        case SDL_SCANCODE_LALT:
        case SDL_SCANCODE_RALT:
            return Key::Alt;
        default:
            return Key::None;
    }
}

// Converts from fractions of the window's size, with y down.
Vector2 ToScreen(float x, float y) { return Vector2{x, 1 - y} * Screen::Size(); }

Vector2 MouseToScreen(int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    return ToScreen((x + 0.5f) / width, (y + 0.5f) / height);
}

void HandleFocusChange(bool focus) {
    if (focus == hasFocus) return;
    hasFocus = focus;
    if (focus) {
        SoundDevice::Open();  // the sound server may have started after the game
    } else {
        Input::FeedText(InputMethod::Leave());
        Input::ReleaseAll();
    }
    Window::OnFocusChanged()(focus);
}

void Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            isClosed = true;
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) break;
            Input::FeedTouch(Touch::kMouse,
                             event.type == SDL_MOUSEBUTTONDOWN ? Touch::Phase::Began : Touch::Phase::Ended,
                             MouseToScreen(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION: {
            Vector2 place = MouseToScreen(event.motion.x, event.motion.y);
            Input::FeedPointer(place);
            if (event.motion.state & SDL_BUTTON_LMASK)
                Input::FeedTouch(Touch::kMouse, Touch::Phase::Moved, place);
            break;
        }
        case SDL_MOUSEWHEEL:
            Input::FeedWheel({event.wheel.preciseX, event.wheel.preciseY});
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            // Fingers are counted from 0 in the order in which they come down.
            static std::vector<SDL_FingerID> fingers;
            auto found = std::find(fingers.begin(), fingers.end(), event.tfinger.fingerId);
            if (found == fingers.end()) {
                if (event.type != SDL_FINGERDOWN) break;
                found = std::find(fingers.begin(), fingers.end(), SDL_FingerID(-1));
                if (found == fingers.end()) found = fingers.insert(found, -1);
                *found = event.tfinger.fingerId;
            }
            auto phase = event.type == SDL_FINGERDOWN ? Touch::Phase::Began
                         : event.type == SDL_FINGERUP ? Touch::Phase::Ended
                                                      : Touch::Phase::Moved;
            Input::FeedTouch(static_cast<int>(found - fingers.begin()), phase,
                             ToScreen(event.tfinger.x, event.tfinger.y));
            if (event.type == SDL_FINGERUP) *found = -1;
            break;
        }
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            if (Key key = ToKey(event.key.keysym.scancode); key != Key::None)
                Input::FeedKey(key, event.type == SDL_KEYDOWN, event.key.repeat != 0);
            break;
        case SDL_TEXTINPUT:
        case SDL_TEXTEDITING:
        case SDL_TEXTEDITING_EXT:
            InputMethod::Take(event);
            break;
        case SDL_WINDOWEVENT:
            shown.reset();
            switch (event.window.event) {
                case SDL_WINDOWEVENT_FOCUS_GAINED:
                    HandleFocusChange(true);
                    break;
                case SDL_WINDOWEVENT_FOCUS_LOST:
                    HandleFocusChange(false);
                    break;
                case SDL_WINDOWEVENT_MINIMIZED:
                case SDL_WINDOWEVENT_HIDDEN:
                    isVisible = false;
                    break;
                case SDL_WINDOWEVENT_RESTORED:
                case SDL_WINDOWEVENT_SHOWN:
                    isVisible = true;
                    break;
                default:
                    break;
            }
            break;
        case SDL_APP_DIDENTERBACKGROUND:
            isVisible = false;
            HandleFocusChange(false);
            break;
        case SDL_APP_DIDENTERFOREGROUND:
            isVisible = true;
            HandleFocusChange(true);
            break;
        default:
            break;
    }
}

void DrawWithProcessor(const DrawList& list, std::span<const PixelBox> changes) {
    SDL_Surface* surface = SDL_GetWindowSurface(window);
    if (!surface || surface->w != list.Width() || surface->h != list.Height()) return shown.reset();
    uint32_t format = surface->format->format;
    if (format == SDL_PIXELFORMAT_ARGB8888 || format == SDL_PIXELFORMAT_RGB888) {
        if (SDL_MUSTLOCK(surface)) SDL_LockSurface(surface);
        Rasterize(list, static_cast<uint32_t*>(surface->pixels), surface->pitch / 4, changes);
        if (SDL_MUSTLOCK(surface)) SDL_UnlockSurface(surface);
    } else {
        std::vector<uint32_t> pixels(static_cast<size_t>(surface->w) * surface->h);
        Rasterize(list, pixels.data(), surface->w);
        SDL_ConvertPixels(surface->w, surface->h, SDL_PIXELFORMAT_ARGB8888, pixels.data(), surface->w * 4,
                          format, surface->pixels, surface->pitch);
    }
    PixelBox around;
    for (const PixelBox& change : changes) around = around.Around(change);
    const SDL_Rect area{around.left, around.top, around.Width(), around.Height()};
    SDL_UpdateWindowSurfaceRects(window, &area, 1);
}

void MeasureWindow() {
    int width = 0, height = 0;
    SDL_GetWindowSizeInPixels(window, &width, &height);
    Screen::SetPixels(width, height);
}

void DrawFrame() {
    ++unchangedFrames;
    if (!isVisible) return;
    int width = 0, height = 0;
    SDL_GetWindowSizeInPixels(window, &width, &height);
    DrawList list(width, height, Screen::PixelsPerUnit());
    Painter painter(list);
    Screen::Draw(painter);
    const auto changes =
        shown ? list.ChangesSince(*shown) : std::vector<PixelBox>{{0, 0, list.Width(), list.Height()}};
    if (changes.empty()) return;
    unchangedFrames = 0;
    shown = std::move(list);
    hardwareRenderer ? hardwareRenderer->Draw(*shown) : DrawWithProcessor(*shown, changes);
}

void ShowIcon(const Picture& icon) {
    std::vector<Picture::Pixel> pixels = icon.Pixels();
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), icon.Width(), icon.Height(), 32,
                                                              icon.Width() * 4, SDL_PIXELFORMAT_ARGB8888);
    if (surface) SDL_SetWindowIcon(window, surface);
    SDL_FreeSurface(surface);
}

}  // namespace

bool Window::Open(const std::string& title, const Picture& icon) {
    if (window) return true;
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());  // some desktops show which program keeps the screen on
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    // Otherwise some desktops switch off all their effects while the game is open.
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "Portrait");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // or else long text of input methods is cut off
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        LogWarning("There is no display: {}", SDL_GetError());
        return false;
    }
    // Without a display SDL falls back to drivers that show nothing. They are only right if SDL_VIDEODRIVER
    // asks for one.
    std::string_view driver = SDL_GetCurrentVideoDriver();
    if ((driver == "offscreen" || driver == "dummy" || driver == "evdev") &&
        !std::getenv("SDL_VIDEODRIVER")) {
        LogWarning("There is no display.");
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return false;
    }
    SDL_Rect room{0, 0, 1080, 1920};
    SDL_GetDisplayUsableBounds(0, &room);
    int height = std::min(1920, room.h * 9 / 10), width = std::min(height * 9 / 16, room.w);
    const auto open = [&](uint32_t kind, int samples) {
        SDL_GL_ResetAttributes();
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
        window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                                  height, kind | SDL_WINDOW_RESIZABLE);
        return window != nullptr;
    };
    // First tries multisampling, for smooth edges. If the card doesn't offer it, this window can't be opened.
    constexpr uint32_t kDrawnByCard = SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI;
    if (open(kDrawnByCard, 4) || open(kDrawnByCard, 0)) hardwareRenderer = HardwareRenderer::Create(window);
    if (!hardwareRenderer) {
        if (window) SDL_DestroyWindow(window);
        // SDL gives the processor only one pixel for each unit of the window's size, which a scaled display
        // then enlarges.
        open(0, 0);
    }
    if (!window) {
        LogWarning("No window can be opened: {}", SDL_GetError());
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return false;
    }
    if (!hardwareRenderer) {
        LogInfo("Drawing with the processor.");
        // Otherwise SDL sends each finished picture through OpenGL, which the processor would have to
        // emulate.
        if (driver == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    }
    ShowIcon(icon);
    SDL_StopTextInput();
    SoundDevice::Open();
    Screen::SetWatched(true);
    MeasureWindow();
    Loop::OnDraw().Add<&DrawFrame>();
    return true;
}

void Window::ShowStartupError(const std::string& title, const std::string& reason) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), reason.c_str(), nullptr);
}

void Window::Run() {
    while (!isClosed && !Loop::IsQuitting()) {
        uint64_t start = SDL_GetTicks64();
        std::vector<SDL_Event> events;
        for (SDL_Event event; SDL_PollEvent(&event);) events.push_back(event);
        for (const SDL_Event& event : InputMethod::InOrder(events)) Take(event);
        MeasureWindow();
        Loop::RunRealTimeFrame();
        // The card often waits for the display by itself, so little of the frame's time may be left.
        const uint64_t spent = SDL_GetTicks64() - start, frame = 1000 / std::max(frameRate, 1);
        if (spent < frame) SDL_Delay(static_cast<uint32_t>(frame - spent));
        // If nothing changes on the screen, waits a little for the player's next input, to save power.
        constexpr int kMaxUnchangedFrames = 10, kRest = 50;
        if (unchangedFrames > kMaxUnchangedFrames && !MainThread::IsAwaiting())
            SDL_WaitEventTimeout(nullptr, kRest);
    }
    Loop::Quit();
    Loop::OnDraw().Remove<&DrawFrame>();
    SoundDevice::Close();
    shown.reset();
    hardwareRenderer.reset();
    SDL_DestroyWindow(window);
    window = nullptr;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::KeepScreenOn(bool isOn) { isOn ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }

Event<void(bool)>& Window::OnFocusChanged() {
    static auto& event = *new Event<void(bool)>;
    return event;
}

void Window::OpenWebPage(const std::string& address) {
    if (!address.starts_with("https://") && !address.starts_with("http://"))
        return LogWarning("There is no page \"{}\"", address);
    if (SDL_OpenURL(address.c_str()) != 0) LogWarning("{} can't be opened: {}", address, SDL_GetError());
}

bool Window::Screenshot(const std::string& file, double seconds) {
    Screen::SetWatched(true);
    const float scale = Screen::PixelsPerUnit();
    const Vector2 pixels = Screen::Size() * scale;
    for (double passed = 0; passed < seconds; passed += 1.0 / 60) {
        Loop::Frame(1.0 / 60);
        DrawList unseen(static_cast<int>(pixels.x), static_cast<int>(pixels.y), scale);
        Painter painter(unseen);  // some components only advance while they are drawn
        Screen::Draw(painter);
        if (MainThread::IsAwaiting()) SDL_Delay(1000 / 60);
    }
    PictureRef picture = DrawPicture(
        static_cast<int>(std::lround(pixels.x)), static_cast<int>(std::lround(pixels.y)),
        [](Painter& painter) { Screen::Draw(painter); }, scale);
    std::vector<std::byte> png = Pictures::ToPng(*picture);
    std::ofstream stream(file, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
    stream.close();
    if (stream) return true;
    LogError("{} cannot be written.", file);
    return false;
}

void Input::StartTextInput(Rect area) {
    if (!window) return;
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    float scale = static_cast<float>(height) / Screen::Size().y;
    SDL_Rect place{static_cast<int>(area.x * scale),
                   static_cast<int>((Screen::Size().y - area.Top()) * scale),
                   static_cast<int>(area.width * scale), static_cast<int>(area.height * scale)};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

void Input::StopTextInput() {
    InputMethod::Leave();
    if (window) SDL_StopTextInput();
}

}  // namespace talvenor
