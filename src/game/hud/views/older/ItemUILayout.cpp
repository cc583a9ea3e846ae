/*
 * Builds an icon from its entry: one node holds the ground picture and the button, and the
 * optional parts are laid over them. The record `bound_` carries three truths, and its bindings
 * turn each into a visible part or a shaking button, so callers steer the icon through the record
 * they get from `getBindData`. The glow is switched by its own pair of methods instead. A
 * count-down starts in the constructor if the entry has a time left.
 */
#include "game/hud/views/older/ItemUILayout.h"

#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "ui/effects/AnimationManager.h"
#include "ui/widgets/QVBeautifulLabel.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <map>

namespace {

using Ground = MainUIFunctionEntry::Ground;

const std::map<Ground, const char*> grounds = {{Ground::First, "main_ui_icon_bg.png"},
                                               {Ground::Second, "main_ui_icon_bg2.png"},
                                               {Ground::Clear, "ui_alpha_zero_bg.png"}};
const std::map<std::string_view, const char*> picturedCaptions = {
    {"word_HERO_MB", "icon_font_hero.png"}, {"word_LORD_MB", "icon_font_lord.png"},
    {"word_PACK_MB", "icon_font_bag.png"},  {"word_UNION_MB", "icon_font_clan.png"},
    {"word_MAIL_MB", "icon_font_mail.png"},
};
constexpr std::string_view longInRussian[] = {"word_ACTIVITY_MB", "word_STRENGTHEN_MB",
                                              "word_SECOND_QUEUE_MB"};
constexpr int aboveButton = 1;
constexpr int shakeTag = 666;

}  // namespace

ItemUILayout::ItemUILayout(MainUIFunctionEntry entry)
    : option_(std::move(entry)),
      bound_(
          Data::map({{"bNotice", option_.isNotice}, {"bShake", false}, {"bShowName", option_.isShowName}})) {
    setName(option_.name);
    setSize({side, side});
    area_ = &make<Node>();
    area_->setPosition({5, 5});
    auto& ground = area_->make<Sprite>(grounds.at(option_.type));
    ground.setAnchor(anchor::leftBottom);
    // A clear ground counts as 80 by 80, the others as large as their picture. Button, caption and
    // notice mark are placed by this size, so it has to be set before them.
    area_->setSize(option_.type == Ground::Clear ? Size{80, 80} : ground.size());

    const std::string normal = option_.normal.empty() ? "mBag_normal.png" : option_.normal;
    const std::string pressed = option_.pressed.empty() ? "mBag_press.png" : option_.pressed;
    button_ = &area_->add(createButton({.images = {normal, pressed, normal}}));
    button_->align(anchor::centre, area_->size().at(anchor::centre));

    showWhile("bShowName", &ItemUILayout::addCaption);
    showWhile("bNotice", &ItemUILayout::addNotice);
    bound_.bind(scope(), "bShake", [this](const auto&, const Data& on) { shake(on.truth()); });
    if (option_.left_time) addCountDown(*option_.left_time);
}

// The truth's name doubles as the child's name, so a later call finds the part already made and
// adds no second one. While the truth is false and no part exists, nothing happens.
void ItemUILayout::showWhile(const char* truth, Node& (ItemUILayout::*make)()) {
    bound_.bind(scope(), truth, [this, truth, make](const auto&, const Data& holds) {
        if (!area_->child(truth) && holds.truth()) (this->*make)().setName(truth);
        if (Node* part = area_->child(truth)) part->setVisible(holds.truth());
    });
}

Node& ItemUILayout::addCaption() {
    const float middle = area_->size().width / 2;
    if (const auto pictured = picturedCaptions.find(option_.text); pictured != picturedCaptions.end()) {
        Node& picture = area_->add(std::make_unique<Sprite>(pictured->second), aboveButton);
        picture.align(anchor::bottom, {middle, 0});
        return picture;
    }
    const bool isLong = gLanguage->getNowLang() == "ru" && std::ranges::count(longInRussian, option_.text);
    const Finished words = _T(option_.text);
    Node& caption =
        area_->add(std::make_unique<QVBeautifulLabel>(BeautifulLabelOptions{
                       .text = words, .size = isLong ? 17.0f : 18.0f, .bold = true, .outlineSize = 1}),
                   aboveButton);
    // Words wider than 86 are shrunk to fit: a caption 100 wide gets the scale 0.86.
    const float room = side - 4;
    if (caption.size().width > room) caption.setScale(room / caption.size().width);
    // Two lines hang down from a height of 35, while a single line stands on the lower edge.
    const bool hasTwoLines = words.text.find('\n') != std::string::npos;
    hasTwoLines ? caption.align(anchor::top, {middle, 35}) : caption.align(anchor::bottom, {middle, 0});
    return caption;
}

Node& ItemUILayout::addNotice() {
    const float inset = option_.type == Ground::Second ? 12 : 7;
    Node& mark = area_->add(std::make_unique<Sprite>("main_ui_new_notice.png"), aboveButton);
    mark.setPosition(area_->size().at(anchor::rightTop) - Vec2{inset, inset});
    return mark;
}

void ItemUILayout::shake(bool on) {
    // The running action itself serves as the state, so a repeated truth doesn't restart the
    // swing.
    if (on == button_->isActing(shakeTag)) return;
    button_->stop(shakeTag);
    // The stop may catch the button in mid-swing, which would leave it tilted.
    button_->setRotation(0);
    if (!on) return;
    // One swing takes 0.13 seconds, so two of them and the pause make a round of 1.51 seconds.
    const Action swing = act::sequence({act::rotateTo(0.065f, 7.5f), act::rotateTo(0.065f, 0)});
    button_->run(act::forever(act::sequence({swing, swing, act::wait(1.25f)})), shakeTag);
}

void ItemUILayout::playingEffects() {
    // Keeps a second call from laying another glow over the first.
    if (glow_) return;
    engine().pictures().loadSheet("RewardCircle");
    glow_ = area_->add(gAnimation->getPlayingAnimation("RewardCircle"), -1);
    glow_->setName("glow");
    glow_->setPosition(button_->position());
}

void ItemUILayout::stopEffects() {
    if (glow_) glow_->remove();
}

void ItemUILayout::addCountDown(double seconds) {
    auto& label =
        add(createLabel({.color = QVColor::grassgreen, .outline = QVColor::black, .align = Align::Centre}));
    label.setName("countDown");
    label.setScale(0.8f);
    label.setPosition({side / 2, -6});
    const auto show = [&label](double left) { label.setText(Finished{getTimeString(std::max(left, 0.0))}); };
    show(seconds);
    // The timer goes by the entry's flag, the key under which `UIViewHelp::bolFuncWork` stops it
    // when the offer is over. A time already past counts as 0.
    gTimer->start(option_.flag, {.count = std::max(seconds, 0.0), .endsAtZero = true}, scope(),
                  [show](const Timer::Tick& tick) { show(tick.counts); });
    onEvent([this](NodeEvent event) {
        if (event == NodeEvent::Cleanup && gTimer) gTimer->stop(option_.flag);
    });
}
