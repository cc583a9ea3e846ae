#pragma once

#include "base/TypeName.h"
#include "engine/nodes/Node.h"
#include "ui/icons/IconData.h"
#include "ui/tips/TipsMessages.h"
#include "ui/widgets/QVColor.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

class IconLayout;

struct IconOptions {
    float size = ICON_SIZE::S80_80;
    std::optional<ICON_TYPE> style;  ///< unset: the default style of the data type
    std::optional<ShowTips> tips;    ///< a tap explains the item: `.tips = ShowTips{}`
    bool skipEvent = false;          ///< takes no touches
    bool isDebug = false;            ///< shows the icon's own area

    // --- Items
    bool grey = false;  ///< can be greyed
    bool hasBg = true;
    bool showName = false;
    bool isBgNotSwallow = false;     ///< touches go on to what lies beneath, for lists
    std::optional<float> bgScale;    ///< unset: follows from `size`
    std::optional<float> iconScale;  ///< unset: follows from `size`
    // --- Items without frame
    std::string num_format = "%s";
    Color font_color = QVColor::ricewhite;
    float font_size = 18;
    // --- Heroes
    std::string def_icon = "DEF_80_80.png";
    float star_size = 13;
    float star_scal = 0.8f;
    Vec2 star_offset;
    float lv_up_eft_dly = 0.5f;  ///< seconds before the level-up effect
};

/// The small square picture of an item, a hero or a skill; see `createIcon`.
class QVIcons : public Node {
public:
    ~QVIcons() override;

    Signal<QVIcons&> pressed, released, clicked;
    QVIcons& onClicked(std::function<void()> function);

    /// Null for an unknown style.
    IconLayout* getLayout() const { return layout_; }
    /// The picture comes down like a stamp.
    void showStampEft(float duration = 0.15f, float delay = 0);

protected:
    explicit QVIcons(IconOptions options);
    void create(std::string_view dataName, ICON_TYPE usualStyle, void* data);

private:
    void listen();
    void showIconTips();

    IconOptions options_;
    IconLayout* layout_ = nullptr;
};

template <class Data>
class Icon : public QVIcons {
public:
    Icon(const Data& data, IconOptions options) : QVIcons(std::move(options)), data_(data) {
        create(typeName<Data>(), Data::style, &data_);
    }

    /// Writing a field redraws its part: `icon.data().num = 5;`
    Data& data() { return data_; }
    /// Assigns all fields. Empty ones leave their parts as they are.
    void update(const Data& data) { data_ = data; }

private:
    Data data_;
};

///     row.add(createIcon({.id = "G", .num = 1500}, {.size = S60_60, .tips = ShowTips{}}));
///     row.add(createIcon(HeroIconData{.id = "H1", .lv = 8}));
template <class Data = ItemIconData>
std::unique_ptr<Icon<Data>> createIcon(const Data& data, IconOptions options = {}) {
    return std::make_unique<Icon<Data>>(data, std::move(options));
}
