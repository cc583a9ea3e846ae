#include "game/lord/title/views/TitlePlate.h"

#include "ui/widgets/QVBeautifulLabel.h"

TitlePlate::TitlePlate(const std::string& title) : Sprite("lord_title_" + title + ".png") {
    setName("titlePlate");
    make<QVBeautifulLabel>(BeautifulLabelOptions{.text = Words::key("title_name_" + title),
                                                 .texture = "testText2.png",
                                                 .bold = true,
                                                 .outlineSize = 1,
                                                 .outlineColor = {86, 26, 4}})
        .align(anchor::centre, size().at(anchor::centre));
}
