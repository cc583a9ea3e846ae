/*
 * Makes the newest display the one that window and isDrawn answer for, until it is destroyed.
 */
#include "engine/TestDisplay.h"

#include "engine/TestEngine.h"

#include <SDL_video.h>

#include <cstdlib>

namespace {

TestDisplay* current = nullptr;

}  // namespace

TestDisplay::TestDisplay(int width, int height, Pixels pixels)
    : window_("test", width, height), pixels_(std::getenv("LORWICK_PICTURES") ? Pixels::Drawn : pixels) {
    current = this;
    // These pictures are shared by all tests, so the destructor has to set this back.
    TestEngine::drawn().areSheetsSeen = pixels_ == Pixels::Drawn;
}

TestDisplay::~TestDisplay() {
    current = nullptr;
    TestEngine::drawn().areSheetsSeen = true;
}

void TestDisplay::shrinkTo(int width, int height) {
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, height);
    window_.takeEvents();  // reads the new size
}

// While the first display is being built, current is still null, so its usual_ becomes the shared
// window.
Window& TestDisplay::window() { return current ? current->window_ : TestEngine::window(); }

bool TestDisplay::isDrawn() { return !current || current->pixels_ == Pixels::Drawn; }
