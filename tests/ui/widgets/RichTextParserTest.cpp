/*
 * Checks the rich text parser by writing its runs as short strings and comparing these with a
 * table of expected ones. Each run stands in brackets, in order, with the attributes that were
 * set. Markup that forms no tagged run has to come back as plain text.
 */
#include "ui/widgets/RichTextParser.h"

#include "base/Text.h"

#include <gtest/gtest.h>

static std::string describe(std::string_view markup) {
    std::string all;
    for (const auto& [run, img, scale] : parseRichText(markup)) {
        all += "[" + run.text;
        if (run.color) all += text::of(" rgb ", run.color->r, ",", run.color->g, ",", run.color->b);
        if (run.size) all += text::of(" size ", *run.size);
        if (run.bold) all += " bold";
        if (!run.link.empty()) all += " link " + run.link;
        // The scale is shown only beside an image, so the other cases don't check it.
        if (!img.empty()) all += text::of(" img ", img, " x", scale);
        all += "]";
    }
    return all;
}

TEST(RichTextParser, ReadsTaggedRunsAndLeavesTheRestAsItIs) {
    // #079501 reads as 7,149,1 and 0x10 as 16, while the colour none and the size 9999 leave their
    // attribute unset. In the last case the escaped brackets become text and don't open a tag.
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"plain", "[plain]"},
        {"<color=QVColor.orange>[Ann]</color><color=QVColor.ricewhite>hi</color>",
         "[[Ann] rgb 246,107,6][hi rgb 255,229,196]"},
        {"a <font color='#079501' size=0x10>b</font> c", "[a ][b rgb 7,149,1 size 16][ c]"},
        {"<font color=#FFFF00 size=20 bold=TRUE>b</font>", "[b rgb 255,255,0 size 20 bold]"},
        {"<a link=guild_12>go</a><i img=G_28_28.png scale=0.5></i>",
         "[go link guild_12][ img G_28_28.png x0.5]"},
        {"<font color=none size=9999>b</font>", "[b]"},
        // What is no tagged run is text.
        {"<img=x>", "[<img=x>]"},
        {"5 < 6 = 7 > 2<br/>", "[5 < 6 = 7 > 2<br/>]"},
        {"</font><b>x</b><=>", "[</font><b>x</b><=>]"},
        {"&lt;color=red&gt;x", "[<color=red>x]"},
    };
    for (const auto& [markup, runs] : cases) EXPECT_EQ(describe(markup), runs) << markup;
}
