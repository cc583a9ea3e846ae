#pragma once

#include <string>
#include <string_view>
#include <vector>

class Resources;

/// The path of a font that comes with the program. The build links these from their packages into the folder
/// "fonts" beside it. That folder is no resource root, because links that lead out of a root are refused.
std::string packagedFont(std::string_view file);

/// The paths to try for a font file, in order: the copies among the resources, then the packaged one.
std::vector<std::string> fontPaths(const Resources& resources, std::string_view file);
