#pragma once

#include "base/Words.h"
#include "core/Services.h"
#include "engine/drawing/Picture.h"
#include "engine/text/Label.h"

#include <map>
#include <optional>
#include <string>

class Sprite;

struct BeautifulLabelOptions {
    Words text;
    std::string texture = "testText.png";  ///< fills the letters
    std::string font;
    float size = 20;
    bool bold = false;
    Align align = Align::Centre;  ///< the alignment of the lines
    std::optional<float> outlineSize;
    Color outlineColor = {0, 0, 0};
};

/// A title whose letters are filled with a picture.
class QVBeautifulLabel : public Node {
public:
    explicit QVBeautifulLabel(BeautifulLabelOptions options);

    void setString(const Words& text);
    void setFontSize(float size);
    void setTextureFile(const std::string& file);
    void setOutLineSize(float size);

private:
    void show();

    BeautifulLabelOptions options_;
    Sprite* picture_;
};

/// A cache of the titles that have been drawn.
class TitlePictures {
public:
    Picture get(const BeautifulLabelOptions& options);
    void freeUnused();

private:
    std::map<std::string, Picture> pictures_;
};

inline constexpr Service<TitlePictures> gTitlePictures;
