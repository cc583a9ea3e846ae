#pragma once

#include "engine/text/Markup.h"

#include <string>
#include <string_view>
#include <vector>

/// A stretch of text, or a picture in its place.
struct ParsedRun {
    RichRun run;
    std::string img;
    float scale = 1;
};

/// Reads the markup that screens put together. Tags follow each other and don't lie inside each other; an
/// attribute alone is a tag, too:
///
///     <color=QVColor.orange>[Ann]</color> <font color=#FFFF00 size=24 bold=true>won</font>
///     <a link=guild_12>…</a>  <icon img=G_28_28.png scale=0.8></icon>
///
/// What is no such tag stays in the text. Outside text has to be escaped, see `text::escaped`.
std::vector<ParsedRun> parseRichText(std::string_view markup);
