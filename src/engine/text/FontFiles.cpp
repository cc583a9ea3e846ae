#include "engine/text/FontFiles.h"

#include "base/Files.h"
#include "base/Text.h"
#include "engine/Resources.h"

#include <SDL.h>

#include <memory>

std::string packagedFont(std::string_view file) {
    const std::unique_ptr<char, decltype(&SDL_free)> programFolder(SDL_GetBasePath(), SDL_free);
    return text::of(programFolder ? programFolder.get() : "", "fonts/", file);
}

std::vector<std::string> fontPaths(const Resources& resources, std::string_view file) {
    std::vector<std::string> paths = resources.findAll(file);
    if (files::isPlainPath(file)) paths.push_back(packagedFont(file));
    return paths;
}
