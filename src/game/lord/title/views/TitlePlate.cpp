/*
 * Draws a title as its picture with the translated name in the middle. The state picks the look of
 * both parts: a lacking title gets a grey shader and a plain grey label, a won one its own colours
 * and a textured, outlined label.
 */
#include "game/lord/title/views/TitlePlate.h"

#include "engine/drawing/Shader.h"
#include "ui/widgets/QVBeautifulLabel.h"
#include "ui/widgets/QVLabel.h"

namespace {

std::unique_ptr<Node> createName(const Words& name, TitlePlate::State state) {
    constexpr Color lightGrey{190, 190, 190};
    if (state == TitlePlate::Lacking) return createLabel({.text = name, .color = lightGrey});
    return std::make_unique<QVBeautifulLabel>(BeautifulLabelOptions{.text = name,
                                                                    .texture = "testText2.png",
                                                                    .bold = true,
                                                                    .outlineSize = 1,
                                                                    .outlineColor = {86, 26, 4}});
}

}  // namespace

TitlePlate::TitlePlate(const std::string& title, State state) : Sprite(pictureOf(title)) {
    setName("titlePlate");
    if (state == Lacking) setShader(Shader::grey());
    // Centred by the plate's own size, which the Sprite constructor has set from the picture by
    // now.
    add(createName(Words::key("title_name_" + title), state))
        .align(anchor::centre, size().at(anchor::centre));
}
