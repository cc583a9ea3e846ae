/*
 * Draws a text whose letters are filled with a picture. The view itself is the outlined label;
 * over it lies a clip in the shape of the same letters, through which the picture shows.
 */
#include "game/gm/panel/views/ArtTextView.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/ShapeClip.h"
#include "ui/screens/Widgets.h"
#include "ui/widgets/QVLabel.h"

namespace {

const WidgetRow<ArtTextView, ArtText> row;

// Serves both the label and the shape of the clip, which must agree in text, size and alignment
// for the filling to cover the letters.
LabelOptions lettersOf(const ArtText& art) {
    return {.text = Finished{art.text}, .size = 20, .color = QVColor::white, .align = Align::Centre};
}

LabelOptions outlined(LabelOptions letters) {
    letters.outline = QVColor::black;
    letters.outlineWidth = 1;
    return letters;
}

}  // namespace

ArtTextView::ArtTextView(const ArtText& art) : Label(outlined(lettersOf(art))) {
    const Vec2 middle = size().at(anchor::centre);
    auto& filling = make<ShapeClip>();
    filling.shape().add(createLabel(lettersOf(art))).setPosition(middle);
    filling.make<NineSlice>("testText.png", size()).setPosition(middle);
}
