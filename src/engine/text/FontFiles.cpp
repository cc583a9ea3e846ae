/*
 * Puts the packaged copy behind those of the resources, and only for a plain path; for other names
 * the resources alone are searched.
 */
#include "engine/text/FontFiles.h"

#include "base/Files.h"
#include "base/Text.h"
#include "engine/Resources.h"
#include "engine/device/ProgramFolder.h"

std::string packagedFont(std::string_view file) { return besideProgram(text::of("fonts/", file)); }

std::vector<std::string> fontPaths(const Resources& resources, std::string_view file) {
    std::vector<std::string> paths = resources.findAll(file);
    if (files::isPlainPath(file)) paths.push_back(packagedFont(file));
    return paths;
}
