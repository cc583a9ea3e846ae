#pragma once

#include "engine/Geometry.h"
#include "engine/text/Label.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// A stretch of rich text. What isn't said is taken from the whole text.
struct RichRun {
    std::string text;
    std::optional<Color> color;
    std::optional<float> size;
    std::string font;  ///< a key of the font table
    bool bold = false;
    std::optional<Color> outline;
    float outlineWidth = 2;
    std::string link;  ///< makes it tappable and underlined
    std::string node;  ///< the name of a node that stands here; then there is no text
};

/// Lines of one alignment.
struct RichBlock {
    Align align = Align::Left;
    std::vector<RichRun> runs;
};

/// Reads the markup of the language packs:
///
///     <font color='#09ac01' size='24'>…</font>  also with a colour's name
///     <br/>
///     <div align='center'>…</div>
///     <node name='…'/>                          a node, made when the text is shown
///     &lt; &gt; &amp; &quot; &#39;
///
/// Unknown or broken markup stays in the text as it is.
std::vector<RichBlock> readMarkup(std::string_view markup);

/// "&lt;" is "<" again, and so on.
std::string withoutEscapes(std::string_view text);
