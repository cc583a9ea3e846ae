/*
 * Opens an SDL window with an OpenGL ES 3.0 context, turns SDL's events into the engine's own and
 * shows frames by way of a texture. A frame goes from beginFrame, which sizes the draw list,
 * through the canvas calls to present, which redraws what changed in the texture, copies it whole
 * to the window and swaps. The screen kept by beginFrame also decides where touches land, so
 * events are measured against the frame begun last.
 */
#include "engine/device/Window.h"

#include "engine/drawing/DrawList.h"
#include "engine/drawing/FrameChanges.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Texture.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <optional>
#include <stdexcept>
#include <string_view>
#include <utility>

namespace {

constexpr int mouse = 0;
// SDL's finger ids are shifted by this, so that its finger 0 becomes 1 and never mixes with the
// mouse.
constexpr int firstFinger = 1;

// Has to follow the failed call directly, as SDL keeps only its latest error.
[[noreturn]] void fail(const std::string& what) { throw std::runtime_error(what + ": " + SDL_GetError()); }

struct Video {
    Video() {
        // Otherwise SDL would report one press twice, as a touch and as a mouse click with
        // different ids.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) fail("No display");
        // SDL draws where nobody looks when it can't open any display.
        if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) &&
            SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) {
            // A constructor that throws gets no destructor call, so the subsystem is closed by
            // hand.
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
            throw std::runtime_error("No display can be opened");
        }
        // SDL can begin with text entry on, which would make text of every key before startText is
        // called.
        SDL_StopTextInput();
    }
    ~Video() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
};

/// Ctrl+V, or Command+V on a Mac, while text entry is on.
bool isPaste(const SDL_Keysym& key) {
    return key.sym == SDLK_v && (key.mod & (KMOD_CTRL | KMOD_GUI)) && SDL_IsTextInputActive();
}

std::string clipboard() {
    // SDL hands over a copy that must go back through SDL_free; the returned string is built
    // before that happens.
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
}

using WindowHandle = std::unique_ptr<SDL_Window, decltype(&SDL_DestroyWindow)>;
using ContextHandle = std::unique_ptr<void, decltype(&SDL_GL_DeleteContext)>;

WindowHandle openWindow(const std::string& title, int width, int height) {
    // SDL reads these attributes while it creates the window and the context, so they have to be
    // set before both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (const SDL_GLattr bits : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE})
        SDL_GL_SetAttribute(bits, 8);
    constexpr auto anywhere = SDL_WINDOWPOS_CENTERED;
    // With high DPI allowed, a window of 800 units may have 1600 pixels. Events count in units and
    // drawing in pixels, so the two sizes must not be mixed.
    SDL_Window* window =
        SDL_CreateWindow(title.c_str(), anywhere, anywhere, width, height,
                         SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) fail("No window");
    return {window, SDL_DestroyWindow};
}

ContextHandle openContext(SDL_Window* window) {
    // SDL also makes the new context current, so GL can be called from here on.
    const SDL_GLContext context = SDL_GL_CreateContext(window);
    if (!context) fail("No OpenGL ES 3.0");
    return {context, SDL_GL_DeleteContext};
}

std::optional<WindowChange> changeOf(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_MINIMIZED:
            return WindowChange::Background;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED:  // a large window comes back like this
            return WindowChange::Foreground;
        default:
            return std::nullopt;
    }
}

/// Pixels, or what the window counts in, to a point of a screen that fits into it whole.
float scaleFor(Size screen, Size window) {
    // A screen of 1000 x 500 in a window of 1600 x 1000 gets min(1.6, 2) = 1.6: it fills the width
    // and leaves 200 of the height over.
    return std::min(window.width / screen.width, window.height / screen.height);
}

}  // namespace

/// Makes the window current that was so before, when the newer one has ended.
struct Window::Handles {
    struct Before {
        // Null if no window was current. The pointers are borrowed, so the earlier window must
        // still exist when this one ends.
        SDL_Window* window = SDL_GL_GetCurrentWindow();
        SDL_GLContext context = SDL_GL_GetCurrentContext();
        ~Before() {
            if (window) SDL_GL_MakeCurrent(window, context);
        }
    };

    // The order of these members matters. Video starts first, the current window is noted before
    // the new context replaces it, and the context needs the window. They end in reverse: the
    // frame's texture goes while the context lives, and the earlier window is made current after
    // this one is gone.
    Video video;
    Before before;
    WindowHandle window;
    ContextHandle context;
    DrawList list;

    /// The window's own frame is lost whenever it is shown.
    struct Frame {
        Frame(int width, int height) : texture(width, height, Texture::Start::Undefined) {}
        Texture texture;
        Painter::Target target{texture};
        FrameChanges changes;

        void copyTo(int windowWidth, int windowHeight) const;
    };
    std::optional<Frame> frame;
    /// The display may have lost it.
    void forgetFrame() {
        if (frame) frame->changes = {};
    }

    Handles(const std::string& title, int width, int height)
        : window(openWindow(title, width, height)), context(openContext(window.get())) {}

    Size screen;  ///< that the frame shows

    /// What SDL counts in, which may be larger than pixels.
    Size windowSize() const {
        int width = 1, height = 1;
        SDL_GetWindowSize(window.get(), &width, &height);
        return {float(width), float(height)};
    }
    /// Where the frame lies in the window, from its top left.
    Rect frameInWindow() const {
        // In SDL's units, as events are. A 1000 x 500 screen in a 1600 x 1000 window lies at y 100
        // and is 1600 x 800 large.
        const Size whole = windowSize();
        const float scale = scaleFor(screen, whole);
        const Size shown{screen.width * scale, screen.height * scale};
        return {(whole.width - shown.width) / 2, (whole.height - shown.height) / 2, shown.width,
                shown.height};
    }
    Vec2 shareOf(Vec2 inWindow) const {
        const Rect shown = frameInWindow();
        // The window counts down from its top and shares count up. With a frame 800 high at y 100,
        // a click at y 500 gives 0.5, and one at y 50 gives 1.0625, above the frame.
        return {(inWindow.x - shown.x) / shown.width, 1 - (inWindow.y - shown.y) / shown.height};
    }

    std::optional<WindowEvent> read(const SDL_Event& event);
};

std::optional<WindowEvent> Window::Handles::read(const SDL_Event& event) {
    const auto button = [&](TouchPhase phase) -> std::optional<WindowEvent> {
        if (event.button.button != SDL_BUTTON_LEFT || event.button.which == SDL_TOUCH_MOUSEID)
            return std::nullopt;
        return FingerEvent{mouse, phase, shareOf({float(event.button.x), float(event.button.y)})};
    };
    const auto finger = [&](TouchPhase phase) {
        // SDL gives touches as shares of the window, so they become window units first and then go
        // the way of mouse positions.
        return FingerEvent{firstFinger + static_cast<int>(event.tfinger.fingerId), phase,
                           shareOf(windowSize().at({event.tfinger.x, event.tfinger.y}))};
    };
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
            return button(TouchPhase::Began);
        case SDL_MOUSEBUTTONUP:
            return button(TouchPhase::Ended);
        case SDL_MOUSEMOTION:
            // A mouse that moves without its left button is no finger on the screen.
            if (!(event.motion.state & SDL_BUTTON_LMASK)) return std::nullopt;
            return FingerEvent{mouse, TouchPhase::Moved,
                               shareOf({float(event.motion.x), float(event.motion.y)})};
        case SDL_FINGERDOWN:
            return finger(TouchPhase::Began);
        case SDL_FINGERMOTION:
            return finger(TouchPhase::Moved);
        case SDL_FINGERUP:
            return finger(TouchPhase::Ended);
        case SDL_KEYDOWN:
            // The paste takes the place of the key press only; the release of V still arrives as a
            // key event.
            if (isPaste(event.key.keysym)) return TextEvent{clipboard()};
            [[fallthrough]];
        case SDL_KEYUP:
            return KeyEvent{SDL_GetKeyName(event.key.keysym.sym), event.type == SDL_KEYDOWN};
        case SDL_TEXTINPUT:
            return TextEvent{event.text.text};
        case SDL_WINDOWEVENT:
            return changeOf(event.window);
        case SDL_QUIT:
            return WindowChange::Closed;
        default:
            return std::nullopt;
    }
}

// Binds only the read side, so the window must already be bound for drawing.
void Window::Handles::Frame::copyTo(int windowWidth, int windowHeight) const {
    const int width = texture.width(), height = texture.height();
    const int left = (windowWidth - width) / 2, bottom = (windowHeight - height) / 2;
    // A scissor box left from drawing would cut both the clear and the copy.
    glDisable(GL_SCISSOR_TEST);
    if (left > 0 || bottom > 0) {
        // Clearing obeys the colour mask, so a channel left switched off would keep old content in
        // the border.
        glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, target.frame());
    glBlitFramebuffer(0, 0, width, height, left, bottom, left + width, bottom + height, GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
}

Window::Window(const std::string& title, int width, int height)
    : handles_(std::make_unique<Handles>(title, width, height)), painter_(std::make_unique<Painter>()) {
    SDL_GL_GetDrawableSize(handles_->window.get(), &width_, &height_);
    handles_->screen = {float(width_), float(height_)};
}

Window::~Window() = default;

std::vector<WindowEvent> Window::takeEvents() {
    // Posted events come before SDL's. What is posted while the caller handles them waits for the
    // next call.
    std::vector<WindowEvent> events = std::exchange(posted_, {});
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (event.type == SDL_WINDOWEVENT) handles_->forgetFrame();
        if (const auto meaning = handles_->read(event)) events.push_back(*meaning);
    }
    // Asked after the loop, so that a resize among these events already counts for the next frame.
    SDL_GL_GetDrawableSize(handles_->window.get(), &width_, &height_);
    return events;
}

float Window::pixelsPerPoint(Size screen) const { return scaleFor(screen, {float(width_), float(height_)}); }

Canvas& Window::beginFrame(Size screen) {
    handles_->screen = screen;
    const float scale = pixelsPerPoint(screen);
    const int width = std::max(1, int(std::lround(screen.width * scale)));
    const int height = std::max(1, int(std::lround(screen.height * scale)));
    // Whole pixels shift the screen a little: 1000 x 700 at a scale of 1.333 is 933 pixels high,
    // so the list gets 699.9 points and a point stays 1.333 pixels.
    handles_->list.begin({.screen = {width / scale, height / scale},  // texts are sharp at this very scale
                          .width = width,
                          .height = height,
                          .texturesInCall = painter_->texturesInCall()});
    return handles_->list;
}

void Window::present() {
    // The changes are not taken either, so the next seen frame is compared with the last one that
    // was drawn.
    if (!seen_) return;
    const DrawList& list = handles_->list;
    std::optional<Handles::Frame>& frame = handles_->frame;
    const auto [width, height] = std::pair(list.frame().width, list.frame().height);
    if (!frame || frame->texture.width() != width || frame->texture.height() != height)
        frame.emplace(width, height);
    const auto changes = frame->changes.take(list);
    if (changes.empty()) return;
    painter_->drawFrame(frame->target, list, changes);
    // The texture keeps earlier frames, but the window's back buffer is undefined after a swap, so
    // the copy is always whole.
    frame->copyTo(width_, height_);
    SDL_GL_SwapWindow(handles_->window.get());
}

Image Window::read() const {
    if (!handles_->frame) return Image(width_, height_);
    const int width = handles_->frame->texture.width(), height = handles_->frame->texture.height();
    Image image(width, height);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, handles_->frame->target.frame());
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    const std::ptrdiff_t row = std::ptrdiff_t(width) * 4;
    // GL's first row is the bottom one and the image's is the top one. Of 5 rows, 0 and 4 change
    // places, then 1 and 3, and row 2 stays.
    for (int y = 0; y < height / 2; ++y)
        std::swap_ranges(image.at(0, y), image.at(0, y) + row, image.at(0, height - 1 - y));
    for (std::size_t alpha = 3; alpha < image.pixels.size(); alpha += 4) image.pixels[alpha] = 255;
    return image;
}

void Window::startText(const Rect& shareOfFrame) {
    const Rect shown = handles_->frameInWindow();
    // SDL wants the top edge, counted downwards: a box whose top is at 0.3 of a frame 800 high at
    // y 100 starts at 100 + 0.7 * 800 = 660.
    const SDL_Rect box{int(shown.x + shareOfFrame.x * shown.width),
                       int(shown.y + (1 - shareOfFrame.top()) * shown.height),
                       int(shareOfFrame.width * shown.width), int(shareOfFrame.height * shown.height)};
    SDL_SetTextInputRect(&box);
    SDL_StartTextInput();
}

void Window::stopText() { SDL_StopTextInput(); }
