/*
 * Builds a standing figure for an arena's main screen and keeps the signs around it up to date.
 * The constructor picks a row of looks by allServers, hands its name heights to CamelotActor, then
 * adds the shadow and the name plate. The plate and the later signs go through put, which keeps
 * one child for a name and moves it when a mount comes or goes. setStrength may run again with a
 * new power; it stores rank and power in the public fields and ends by turning the attack mark on,
 * so a caller who wants no mark must call setCanAttack(false) after it.
 */
#include "game/arena/views/ArenaActor.h"

#include "core/language/LangManager.h"
#include "engine/nodes/Sprite.h"
#include "game/arena/ArenaTexts.h"
#include "game/camelot/avatars/AvatarLook.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVLabel.h"

/// Heights over the feet, on foot and for who has a mount.
struct ArenaActorLook {
    const char* nameBackground;
    float name, nameWithMount;
    float badge, badgeWithMount;
    float sword;
    bool hasSwordIcon;
    float rank, rankWithMount;
    Color rankColor;
    Finished (*rankText)(int rank);
    bool rides;  ///< else there is no room for a mount
};

namespace {

constexpr float middle = 60;  ///< of the labels' area

// Indexed by the bool allServers: false takes the first row and true the second, so the order of
// the rows matters.
const ArenaActorLook looks[] = {
    {"ArenaNameBg.png", 150, 170, 175, 195, 20, true, 175, 195, QVColor::ricewhite,
     [](int rank) { return Finished{text::of("NO.", rank)}; }, false},
    {"title_frame.png", 215, 215, 280, 280, 187, false, 245, 245, QVColor::orange,
     [](int rank) { return Finished{text::of(_TC("island_ranking").text, " ", rank)}; }, true},
};

ActorOptions optionsFor(const ArenaFighter& fighter, const ArenaActorLook& look, int direction) {
    return {.look = {.clothes = fighter.fashion_id,
                     .mount = getMountNumber(fighter.mounts_id),
                     .wing = fighter.wing_id,
                     .weapon = fighter.weapon_id},
            .texts = {.name = shownName(fighter).text,
                      .showsPeerage = false,
                      .heights = {.name = look.name, .nameWithMount = look.nameWithMount}},
            .direction = direction};
}

}  // namespace

ArenaActor::ArenaActor(const ArenaFighter& fighter, bool allServers, int direction)
    : CamelotActor(optionsFor(fighter, looks[allServers], direction)), looks_(looks[allServers]) {
    setName(text::of("fighter", fighter.rank));
    add(std::make_unique<Sprite>("common_actor_shadow.png"), avatar::Z_SHADOW);
    Node& plate = put("nameBackground", std::make_unique<Sprite>(looks_.nameBackground), looks_.name,
                      looks_.nameWithMount);
    plate.setOrder(-1);
    constexpr float margins = 10;
    Label& name = mUILayer().mNameLabel();
    // For a plate 160 wide the name gets 150, which keeps it off the edges; its height stays as it
    // was.
    name.setSize({plate.size().width - margins, name.size().height});
    const int mount = getMountNumber(fighter.mounts_id);
    if (looks_.rides && mount) change({.mount = mount, .weapon = fighter.weapon_id});
}

Node& ArenaActor::put(const char* name, std::unique_ptr<Node> node, float height, float heightWithMount) {
    AvatarLabels& labels = mUILayer();
    // The old child goes first, so a second call with a new power replaces the number instead of
    // stacking another on it.
    if (Node* old = labels.child(name)) old->remove();
    Node& added = labels.add(std::move(node));
    added.setName(name);
    const auto place = [&added, height, heightWithMount](bool hasMount) {
        added.align(anchor::centre, {middle, hasMount ? heightWithMount : height});
    };
    // Placed by hand once, as the signal tells only of later changes. The connection lives in the
    // scope of the node itself, because the lambda holds that node by reference.
    place(labels.haveMounts());
    labels.haveMountsChanged.connect(added.scope(), place);
    return added;
}

void ArenaActor::setRankImg(const std::string& image) {
    constexpr float scale = 0.75f;  // leaves the name free
    put("badge", std::make_unique<Sprite>(image), looks_.badge, looks_.badgeWithMount).setScale(scale);
    mUILayer().mNameLabel().setColor(QVColor::orange);
}

void ArenaActor::setStrength(int ownRank, double power) {
    static constexpr const char* medals[] = {"Arena1st.png", "Arena2nd.png", "Arena3rd.png"};
    constexpr float gap = 10;
    rank = ownRank;
    sword = power;
    auto line = std::make_unique<Node>();
    auto& digits = line->add(createAtlasNum({.num = power}));
    // The line is as large as its digits alone, so the number stays centred over the figure and
    // the icon hangs out to the left.
    line->setSize(digits.size());
    if (looks_.hasSwordIcon) {
        auto& ground = line->make<Sprite>("ArenaNameBg.png");
        ground.align(anchor::centre, digits.size().at(anchor::centre));
        ground.setOrder(-1);
        line->make<Sprite>("player_info_power_icon.png")
            .align(anchor::right, {-gap, digits.size().height / 2});
    }
    put("sword", std::move(line), looks_.sword, looks_.sword);
    // Rank 1 takes medals[0] and rank 3 takes medals[2]; from 4 on the rank is written out. A rank
    // of 0 gets neither.
    if (rank >= 1 && rank <= std::ssize(medals)) setRankImg(medals[rank - 1]);
    if (rank > std::ssize(medals))
        put("rank",
            createLabel({.text = looks_.rankText(rank),
                         .color = looks_.rankColor,
                         .outline = Color{0, 0, 0},
                         .outlineWidth = 1,
                         .align = Align::Centre}),
            looks_.rank, looks_.rankWithMount);
    setCanAttack(true);
}

void ArenaActor::setCanAttack(bool can) {
    Node* mark = mUILayer().child("attackMark");
    if (!can && mark) mark->remove();
    // Goes on only if a mark is wanted and none is there, so repeated calls with true keep the one
    // mark.
    if (!can || mark) return;
    auto effect = std::make_unique<Sprite>("ArenaAttackEffect.png");
    effect->make<Sprite>("ArenaAttack.png").align(anchor::centre, effect->size().at(anchor::centre));
    put("attackMark", std::move(effect), 80, 80);
}
