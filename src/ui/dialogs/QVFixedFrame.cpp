/*
 * Draws dialog frames of fixed size from lists of pieces, one list for each style. The base class
 * puts down a touch layer over the whole screen, then the pieces, the title and the close button;
 * the derived frames call it first and then adjust or fill the backing it has created. The close
 * button and, where it is heeded, a tap beside the frame both end in btnFun, which runs the close
 * function that was set.
 */
#include "ui/dialogs/QVFixedFrame.h"

#include "engine/Engine.h"
#include "engine/nodes/NineSlice.h"
#include "ui/dialogs/FramePieces.h"
#include "ui/widgets/QVButton.h"

#include <vector>

struct QVFixedFrame::Style {
    // The first piece must be the backing: addFramePieces sizes the ground by it and returns it as
    // the parent for the body.
    std::vector<FramePiece> pieces;
    Vec2 title;  ///< its middle
    Vec2 close;  ///< the middle of its upper edge

    static const Style big, mid, min, mail;
};

// Positions count from the middle of the frame. The rules follow the edges of the backing: centred
// at -26 and 550 high, it reaches from -301 to 249, and the rules lie at -300 and 248. Moving or
// resizing the backing means moving the rules, corners and laces with it.
const QVFixedFrame::Style QVFixedFrame::Style::big{{{"transparent_bg.png", {0, -26}, {915, 550}},
                                                    {"down_line.png", {0, 248}, {858, 4}},
                                                    {"down_line.png", {0, -300}, {858, 4}},
                                                    {"left_line.png", {-458, -30}, {4, 440}},
                                                    {"left_line.png", {458, -30}, {4, 440}},
                                                    {"up_lace.png", {-435, 230}, {65, 81}},
                                                    {"up_lace.png", {433, 230}, {65, 81}, true},
                                                    {"left_lace.png", {-448, -275}, {34, 57}},
                                                    {"left_lace.png", {447, -275}, {34, 57}, true},
                                                    {"down_lace.png", {-363, 252}, {80, 17}},
                                                    {"down_lace.png", {360, 252}, {80, 17}, true},
                                                    {"up_red_frame_big.png", {0, 262}, {551, 31}},
                                                    {"head_left.png", {-270, 271}, {151, 52}},
                                                    {"head_left.png", {270, 271}, {151, 52}, true}},
                                                   {0, 262.5f},
                                                   {438, 284}};

const QVFixedFrame::Style QVFixedFrame::Style::mid{{{"transparent_bg.png", {-5, -6}, {740, 420}},
                                                    {"down_line.png", {-5, 210}, {689, 4}},
                                                    {"down_line.png", {-5, -214}, {689, 4}},
                                                    {"left_line.png", {-374, -10}, {4, 319}},
                                                    {"left_line.png", {370, -10}, {4, 319}},
                                                    {"up_lace.png", {-352, 193}, {65, 81}},
                                                    {"up_lace.png", {346, 193}, {65, 81}, true},
                                                    {"left_lace.png", {-363, -192}, {34, 57}},
                                                    {"left_lace.png", {358, -192}, {34, 57}, true},
                                                    {"down_lace.png", {-290, 215}, {80, 17}},
                                                    {"down_lace.png", {282, 215}, {80, 17}, true},
                                                    {"up_red_frame_mid.png", {0, 222}, {522, 31}},
                                                    {"head_left.png", {-250, 237}, {151, 52}},
                                                    {"head_left.png", {250, 237}, {151, 52}, true}},
                                                   {0, 222},
                                                   {346, 237}};

// The shared pieces come as an array and are copied into the vector that Style holds. The title's
// height of 147 repeats the ribbon's, so the two have to change together.
const QVFixedFrame::Style QVFixedFrame::Style::min{[] {
                                                       const auto pieces =
                                                           smallFrame("up_red_frame_min.png", 147);
                                                       // The round brackets matter: with braces the vector
                                                       // would hold the two iterators instead of the pieces
                                                       // between them.
                                                       return std::vector(pieces.begin(), pieces.end());
                                                   }(),
                                                   {0, 147},
                                                   {255, 170}};

const QVFixedFrame::Style QVFixedFrame::Style::mail{{{"texture_bg_frame1.png", {0, 0}, {460, 585}},
                                                     {"title_bg_red.png", {0, 278}, {323, 33}},
                                                     {"down_line_frame1.png", {0, -294}, {358, 7}},
                                                     {"left_line_frame1.png", {-230, -10}, {4, 497}},
                                                     {"left_line_frame1.png", {230, -10}, {4, 497}},
                                                     {"left_lace_frame1.png", {-205, -273}, {57, 55}},
                                                     {"left_lace_frame1.png", {205, -273}, {57, 55}, true},
                                                     {"left_head_frame1.png", {-180, 263}, {117, 73}},
                                                     {"left_head_frame1.png", {180, 263}, {117, 73}, true}},
                                                    {0, 280},
                                                    {220, 298}};

// With an empty size the panel's lower left corner and its centre coincide, which lets the pieces
// use coordinates from the middle.
QVFixedFrame::QVFixedFrame(const Style& style, Type type, bool needScale)
    : QVPanelBase({.size = Size{}, .needScale = needScale}), style_(style) {
    registerViewType(type);
}

void QVFixedFrame::createFrame() {
    // The layer comes first so that the frame's pieces and the button lie above it; otherwise it
    // would claim the touches meant for them.
    addTouchLayer();
    backing_ = &addFramePieces(*this, style_.pieces);
    title_ = &add(createLabel({.size = QVFont::qv_22,
                               .color = {247, 217, 146},
                               .outline = QVColor::black,
                               .align = Align::Centre}));
    title_->setPosition(style_.title);
    closeButton_ = &add(createButton({.images = {"close_btn_normal.png", "close_btn_press.png"}}));
    closeButton_->align(anchor::top, style_.close);
    closeButton_->setName("btnClose");
    closeButton_->onClicked([this] { btnFun(); });
}

/// Takes every touch beside the frame, and acts on the first one.
void QVFixedFrame::addTouchLayer() {
    Node& layer = make<Node>();
    layer.setSize(engine().screen());
    layer.align(anchor::centre, {});
    layer.onTouch([this](const Touch& touch) {
        // The flag is set only when a touch ends while such taps are heeded, so earlier touches do
        // not use up the one that counts. Later taps are still claimed but do nothing. The close
        // button does not look at this flag.
        if (touch.phase == TouchPhase::Ended && heedsTapBeside_ && !std::exchange(wasTapped_, true)) btnFun();
        return TouchAnswer::Claim;
    });
}

void QVFixedFrame::btnFun() {
    // Runs a copy, so that the function stays alive even if it replaces close_ or destroys this
    // frame while running. Nothing happens when none is set.
    if (const auto close = close_) close();
}

void QVFixedFrame::setTitleLabel(const Words& title) { title_->setText(title); }

// --- The three of them

QVCommonBigFrame::QVCommonBigFrame(bool needScale) : QVFixedFrame(Style::big, LARGE_VIEW, needScale) {}

void QVCommonBigFrame::createFrame() {
    // The base has to run first, because it creates the backing and the close button used below.
    QVFixedFrame::createFrame();
    backing().setOpacity(0);
    closeButton().touchMargin(20);
}

// Takes back the wider touch area that createFrame gave the button, so it has an effect only when
// called after it.
void QVCommonBigFrame::setCloseBtnClickSize() { closeButton().touchMargin(0); }

namespace {

// Fills the backing in one of two ways: a plain body is just a border, any other is a border with
// a ground picture over it. Positions count from the backing's lower left corner.
void addBody(Node& backing, bool isPlain, Size plain, Size border, const char* ground, Size groundSize) {
    if (isPlain) {
        // In the middle frame the plain border of 725 x 400 covers 10 to 735 across and 13 to 413
        // upwards of the 740 x 420 backing.
        backing.make<NineSlice>("new_scale9_inner_frame.png", plain).align(anchor::leftBottom, {10, 13});
        return;
    }
    const Vec2 middle = backing.size().at(anchor::centre);
    backing.make<NineSlice>("new_scale9_inner_frame.png", border).setPosition(middle);
    // The ground is a little smaller than the border, so a rim stays visible: 716 x 388 on 720 x
    // 392 leaves 2 on each side.
    backing.make<NineSlice>(ground, groundSize).setPosition(middle);
}

}  // namespace

QVCommonMidFrame::QVCommonMidFrame(bool hasPlainBody)
    : QVFixedFrame(Style::mid, MID_VIEW, true), hasPlainBody_(hasPlainBody) {}

void QVCommonMidFrame::createFrame() {
    QVFixedFrame::createFrame();
    addBody(backing(), hasPlainBody_, {725, 400}, {720, 392}, "new_scale9_90_right_texture.png", {716, 388});
}

QVCommonMinFrame::QVCommonMinFrame(bool hasPlainBody)
    : QVFixedFrame(Style::min, SMALL_VIEW, true), hasPlainBody_(hasPlainBody) {}

void QVCommonMinFrame::createFrame() {
    QVFixedFrame::createFrame();
    addBody(backing(), hasPlainBody_, {520, 253}, {520, 246}, "new_scale9_85_texture.png", {517, 242});
}

QVMailCommonFrame::QVMailCommonFrame() : QVFixedFrame(Style::mail, UNKOWN_TYPE_VIEW, true) {
    // onClose is called only when the frame is being closed, long after construction, so an
    // override in a derived class takes effect.
    setCloseBtnFun([this] { onClose(); });
}
