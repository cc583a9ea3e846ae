/*
 * Checks that titles share one drawn texture where they can, and that a label is as large as its
 * measured text, or has no size without one.
 */
#include "ui/widgets/QVBeautifulLabel.h"

#include "engine/TestEngine.h"

#include <gtest/gtest.h>

TEST(QVBeautifulLabel, DrawsTheSameTitleOnce) {
    TestEngine test;
    TitlePictures pictures;
    const BeautifulLabelOptions title{.text = Finished{"Lord of the North"}};
    BeautifulLabelOptions outlined = title, bold = title;
    outlined.outlineSize = 2;
    bold.bold = true;
    const Picture drawn = pictures.get(title);
    // An outline is no reason for another texture; bold letters are.
    EXPECT_EQ(pictures.get(outlined).texture, drawn.texture);
    EXPECT_NE(pictures.get(bold).texture, drawn.texture);

    QVBeautifulLabel& label = test.scene().make<QVBeautifulLabel>(title);
    EXPECT_EQ(label.size(), Label::measure({.text = title.text}));
    label.setString({});
    EXPECT_EQ(label.size(), Size{});
}
