/*
 * Draws an item as a stack of background, frame and picture, with marks for count, name, rank
 * stone and check on top. The constructor first creates the fixed nodes and then binds the data
 * fields; binding draws at once and again after each assignment, so the nodes must exist by then.
 * Item and greying both influence the frame and therefore meet in one method that chooses it. One
 * class serves two styles, and the style passed in the options tells it which kind to build.
 */
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/drawing/Shader.h"
#include "engine/nodes/Sprite.h"
#include "ui/icons/IconLayout.h"
#include "ui/icons/ItemLook.h"
#include "ui/widgets/QVButton.h"

#include <cmath>

namespace {

/// An item's picture in the frame of its quality. The light kind, for large grids, takes no touches.
class ItemIcon : public IconLayout {
public:
    ItemIcon(const IconOptions& options, const ItemIconData& data)
        : IconLayout(options), isLight_(options.style == ICON_TYPE::LIGHT_ITEM), isGreyable_(options.grey) {
        background_ = &make<Sprite>("icon80_80.png");
        background_->setPosition(middle());
        background_->setScale(options.bgScale.value_or(zoom));
        createFrame(options, background_->scale());
        picture_ = &make<Sprite>(unknownItemPicture);
        icon = picture_;
        icon->setPosition(middle());
        icon->setScale(options.iconScale.value_or(zoom) * (isLight_ ? 0.94f : 0.96f));
        numLabel = &add(createLabel({.size = QVFont::qv_18,
                                     .color = QVColor::ricewhite,
                                     .outline = QVColor::black,
                                     .align = Align::Right}),
                        marksOrder);
        numLabel->align(anchor::rightBottom, {options.size - 5, 0});
        if (options.showName && !isLight_) createName();

        // Greying and item may be drawn in either order, as each chooses the frame anew from the
        // state of both.
        data.bGary.draw(scope(), true, [this](bool grey) { showGrey(grey); });
        data.id.draw(scope(), "", [this](const std::string& id) { showItem(id); });
        data.num.draw(scope(), -1, [this](double count) { showCount(count); });
        data.bCheck.draw(scope(), false, [this](bool checked) { showCheckMark(checked); });
    }

private:
    static constexpr int marksOrder = 1;

    Vec2 middle() const { return size().at(anchor::centre); }

    // Sets `iconBg` for the normal kind only. In the light kind it stays null, which is how
    // showFrame() tells a button from a sprite. The frame takes the background's scale so that the
    // two coincide, apart from the light kind's 0.92.
    void createFrame(const IconOptions& options, Vec2 scale) {
        if (isLight_) {
            frame_ = &make<Sprite>("80_80.png");
            scale = scale * 0.92f;
        } else {
            iconBg = &add(createButton({.images = "80_80.png"}));
            iconBg->setSwallows(!options.isBgNotSwallow);
            frame_ = iconBg;
        }
        frame_->setPosition(middle());
        frame_->setScale(scale);
        frame_->setVisible(options.hasBg);
    }

    void createName() {
        name_ = &add(createLabel({.outline = QVColor::black, .align = Align::Centre}));
        name_->align(anchor::top, {middle().x, 0});
    }

    void showItem(const std::string& id) {
        // Comes first, because the rank stone and the frame are chosen from it.
        look_ = lookOf(id);
        item = id == "0" ? "" : id;
        picture_->setPicture(look_.picture);
        showRankStone();
        chooseFrame();
        if (!name_) return;
        name_->setVisible(!item.empty());
        name_->setText(item::getNameById(item));
        name_->setColor(QVColor::getColorByQuality(items[item].quality));
    }

    void showGrey(bool grey) {
        isGrey_ = isGreyable_ && grey;
        picture_->setShader(isGrey_ ? Shader::grey() : nullptr);
        chooseFrame();
    }

    // Grey wins over quality: an item of quality 3 has "blue_80_80.png", but "white_80_80.png"
    // while grey. Without a quality the normal kind uses the background's own picture as its frame
    // and hides the background, so that it isn't drawn twice.
    void chooseFrame() {
        if (isGrey_) return showFrame("white_80_80.png", true);
        if (!look_.frame.empty()) return showFrame(look_.frame, true);
        isLight_ ? showFrame("80_80.png", true) : showFrame("icon80_80.png", false);
    }

    void showFrame(const std::string& image, bool hasBackground) {
        background_->setVisible(hasBackground);
        // `shownFrame_` starts empty, so the first call gets past this check and sets a picture.
        if (image == shownFrame_) return;
        shownFrame_ = image;
        if (iconBg)
            iconBg->setImage(PushButton::State::Normal, image);
        else
            static_cast<Sprite*>(frame_)->setPicture(image);
    }

    // The stone is created for the first item that needs one and afterwards only shown or hidden,
    // as the icon can change its item. It sits at the frame's top left corner, so the frame must
    // be placed before.
    void showRankStone() {
        if (!rankStone_ && look_.hasRankStone) {
            rankStone_ = &add(std::make_unique<Sprite>("rank_stone_icon.png"), marksOrder);
            rankStone_->align(anchor::leftTop, {frame_->box().x, frame_->box().top()});
        }
        if (rankStone_) rankStone_->setVisible(look_.hasRankStone);
    }

    // A negative count keeps the former text, while 0 clears it on a normal icon and is written
    // out on a light one. Fractions are rounded: 2.6 shows as 3.
    void showCount(double count) {
        if (count < 0) return;
        const bool isShown = isLight_ || count > 0;
        numLabel->setText(isShown ? _N(std::round(count)) : Finished{});
    }

    void showCheckMark(bool visible) {
        if (!checkMark_ && visible) {
            checkMark_ = &add(std::make_unique<Sprite>("button_green_33_33_right.png"), marksOrder + 1);
            checkMark_->setPosition({10, size().height - 10});
        }
        if (checkMark_) checkMark_->setVisible(visible);
    }

    const bool isLight_;
    const bool isGreyable_;
    bool isGrey_ = false;
    // Kept so that a change of greying can choose the frame again without the id.
    ItemLook look_;
    std::string shownFrame_;
    Node* background_;
    // The same node as `iconBg` in the normal kind, a plain sprite in the light one.
    Node* frame_ = nullptr;
    Sprite* picture_;
    Label* name_ = nullptr;
    Node* rankStone_ = nullptr;
    Node* checkMark_ = nullptr;
};

const IconRow<ItemIcon, ItemIconData> row{ICON_TYPE::ITEM};
const IconRow<ItemIcon, ItemIconData> lightRow{ICON_TYPE::LIGHT_ITEM};

}  // namespace
