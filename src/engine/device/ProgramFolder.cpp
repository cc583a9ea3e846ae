/*
 * Puts SDL's folder of the program, which ends in a separator, before a path; if SDL knows none,
 * nothing.
 */
#include "engine/device/ProgramFolder.h"

#include "base/Text.h"

#include <SDL.h>

#include <memory>

std::string besideProgram(std::string_view path) {
    const std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetBasePath(), SDL_free);
    return text::of(folder ? folder.get() : "", path);
}
