/*
 * Opens a panel beside the tapped piece and lists its own effects, then those of its suit. y_ is
 * the cursor that the methods share: addLines and addHeading write at it and lower it, so their
 * order in build is the order on the panel. The height is known only when all is written, which is
 * why ground and border are sized last.
 */
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/fashion/FashionMessages.h"
#include "game/lord/fashion/FashionTables.h"
#include "game/lord/fashion/views/BesideNode.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>

namespace {

/// One piece of the wardrobe: what it adds alone, and with its suit.
class IconFashionView : public UiScreen<SHOW_ICONFASHIONVIEW> {
    void build() override {
        constexpr float lowest = 400, below = 18, firstLine = -112;
        // The number comes as the node's tag, where FashionPieceCell keeps it; without a node the
        // panel shows 1002.
        const int piece = options().node ? options().node->tag() : 1002;
        page_ = &add(Layout::load("fashionIcon.layout"));
        Vec2 place = besideNode(options().node, {80, 40}, page_->part("ground").size().width);
        // A place computed at 250 is raised to 400, which leaves room below for the lines, as they
        // grow downwards.
        place.y = std::max(place.y, lowest);
        page_->setPosition(place);

        // The picture to fall back on. Whole division drops the last digit, so 1015 gives 101 * 10
        // + 2 = 1012, while wings share one number.
        const int stockPiece = fashion::siteOf(piece) == fashionSite::wing ? 1202 : piece / 10 * 10 + 2;
        page_->part<Sprite>("icon").setPicture(
            engine().pictures().get(fashion::iconOf(piece), fashion::iconOf(stockPiece)));
        page_->part<Label>("suit_name").setText(_T(text::of("fashion_name_", piece)));

        y_ = firstLine;
        for (const GearEffect& effects : wardrobeEffects[fashion::typeOf(piece)]) addLines(effects, 20);
        addHeading();
        addLines({9, wardrobeSuits[wardrobePieces[piece].suit_id].effect}, 22);
        for (const char* ground : {"ground", "border"}) {
            Node& node = page_->part(ground);
            // y_ is negative by now: if the lines end at -250, the height is 18 + 250 = 268.
            node.setSize({node.size().width, below - y_});
        }
    }

    void addLines(const GearEffect& effects, float pitch) {
        for (const GearEffectText& effect : textsOf(effects)) {
            write(_T("buff_name_" + effect.buff), QVColor::ricewhite, left);
            write({"+" + withOneDecimal(effect.value)}, QVColor::green, right, Align::Right);
            y_ -= pitch;
        }
    }

    void addHeading() {
        y_ -= 8;
        // A suit counts as complete with three pieces; the number comes from the sender of the
        // message and isn't looked up here.
        const bool isComplete = options().numSuit == 3;
        const Label& heading = write(_TC("word_setAttribute"), QVColor::orange, left);
        write(_TB(isComplete ? "word_aA" : "word_notActivated2"), isComplete ? QVColor::green : QVColor::red,
              left + heading.size().width + 6);
        y_ -= 24;
    }

    Label& write(Finished text, Color color, float x, Align align = Align::Left) {
        auto& label =
            page_->add(createLabel({.text = text, .size = QVFont::qv_18, .color = color, .align = align}));
        // y_ stays as it is, so that a name and its value can be written on one line; the callers
        // lower it afterwards.
        label.setPosition({x, y_});
        return label;
    }

    static constexpr float left = 16, right = 324;
    Layout* page_ = nullptr;
    float y_ = 0;  ///< of the next line, from the top of the panel
};

const ScreenRow<Mediator<IconFashionView, REMOVE_ICONFASHIONVIEW>> row{ScreenTable::Common, 101};

}  // namespace
