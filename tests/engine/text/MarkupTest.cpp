/*
 * Reads markup into blocks of runs and compares the result in a compact written form. The helper
 * read() turns colour, size and node name of each run into a short prefix, so that a whole parse
 * fits into one expected string. One test covers well-formed markup, the other what is broken or
 * unknown and has to stay in the text as written.
 */
#include "engine/text/Markup.h"

#include "base/Text.h"

#include <gtest/gtest.h>

namespace {

/// Runs as [look|text], blocks apart by "/".
std::string read(const std::string& markup) {
    std::string out;
    for (const RichBlock& block : readMarkup(markup)) {
        // The slash depends on what is already written, so a first block that adds nothing leaves
        // none behind.
        if (!out.empty()) out += '/';
        if (block.align != Align::Left) out += block.align == Align::Centre ? "centre:" : "right:";
        for (const RichRun& run : block.runs) {
            std::string look;
            if (run.color)
                look += text::of(int(run.color->r), ",", int(run.color->g), ",", int(run.color->b));
            if (run.size) look += text::of("*", *run.size);
            if (!run.node.empty()) look += text::of("@", run.node);
            out += look.empty() ? run.text : text::of("[", look, "|", run.text, "]");
        }
    }
    return out;
}

}  // namespace

TEST(Markup, IsReadAsThePacksWriteIt) {
    // The hex colour is read in pairs: 01, a6 and c9 give 1, 166 and 201. An inner font adds to
    // the outer one, so b is both red and of size 30, and c has the red alone again. The end of a
    // div starts a new block even without a break.
    const std::pair<std::string, std::string> cases[] = {
        {"Level <font color='#01a6c9'>{1}</font>!", "Level [1,166,201|{1}]!"},
        {"<font  color=\"green\" size=24>up</font>", "[9,172,1*24|up]"},
        {"<font color='red'>a<font size='30'>b</font>c</font>", "[255,84,72|a][255,84,72*30|b][255,84,72|c]"},
        {"one<br/>two<br>three", "one\ntwo\nthree"},
        {"<div align='center'>a<br/>b</div>c", "centre:a\nb/c"},
        {"<div align='right'>a</div><div align='right'>b</div>", "right:a/right:b"},
        {"go <node name='17'/>", "go [@17|]"},
        {text::escaped("<font color='red'>\"&amp;\"</font>"), "<font color='red'>\"&amp;\"</font>"},
        {"", ""},
    };
    for (const auto& [markup, meaning] : cases) EXPECT_EQ(read(markup), meaning) << markup;
}

TEST(Markup, StaysInTheTextWhereItIsBrokenOrUnknown) {
    for (const std::string text :
         {"a < b > c", "<", "<font", "<font color='red'>never closed", "closed only</font>", "<b>bold</b>",
          "<>", "</br>", "<<br", "&copy; &", "<div><font></div"}) {
        EXPECT_EQ(read(text), text);
    }
    // The rest is read all the same, and an unreadable value alone is left out.
    EXPECT_EQ(read("<font><div align='right'>a</font>b</div>"), "<div align='right'>ab</div>");
    // Neither a colour of two digits nor a size of 0 is taken, but the tag itself still vanishes
    // from the text.
    EXPECT_EQ(read("<font color='#12' size='0'>a</font>"), "a");
}
