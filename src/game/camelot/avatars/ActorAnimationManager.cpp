/*
 * Turns picture sheets into named animations and keeps them by kind and sheet id. A request to
 * load passes `canLoad`; then the sheet is read, at once or beside the frame loop, and `build`
 * either stores its animations or marks the id as faulty. `getAnimation` finds one of them by its
 * composed name. Each kind has a store of its own, so releasing one leaves the others alone.
 */
#include "game/camelot/avatars/ActorAnimationManager.h"

#include "base/Log.h"
#include "core/tables/ConfigTable.h"
#include "engine/Engine.h"
#include "engine/drawing/LayerSheets.h"
#include "engine/drawing/Pictures.h"

#include <optional>
#include <utility>
#include <vector>

namespace {

const ConfigTable<LayerSheets> sheets{LayerSheets::file.data()};

struct Kind {
    const char* name;     ///< of its table, and what the names of its sheets and animations begin with
    const char* unknown;  ///< for the log
    // Whole division drops the last digits: clothes 2005 give 2001 and weapon 1234 gives 1201. An
    // NPC gets its own id back, so it has no substitute.
    int (*fallback)(int id);
};
/// In the order of `ActorKind`.
constexpr Kind kinds[] = {
    {"Actor", "找不到actorAnimation的配置", [](int id) { return id / 1000 * 1000 + 1; }},
    {"Weapon", "找不到WeaponAnimation的配置", [](int id) { return id / 100 * 100 + 1; }},
    {"Wing", "找不到WingAnimation的配置", [](int) { return 1201; }},
    {"Mounts", "找不到MountsAnimation的配置", [](int) { return 1; }},
    {"NPC", "找不到NPCAnimation的配置", [](int id) { return id; }},
};
const Kind& rowOf(ActorKind kind) { return kinds[static_cast<std::size_t>(kind)]; }

std::string sheetOf(ActorKind kind, const std::string& id) {
    return text::of("camelot/", rowOf(kind).name, '_', id, ".plist");
}

constexpr int digitsOfFrame = 3;

/// The first frame that the sheet lacks.
std::optional<std::string> missingFrame(const LayerSheets::Run& run) {
    for (int frame = 1; frame <= run.frames; ++frame) {
        const std::string number = std::to_string(frame);
        // Frame 7 of a run "x" is looked for as "x_007.png". A run may have at most 999 frames, as
        // the count of zeros is an unsigned difference.
        const std::string name =
            text::of(run.name, '_', std::string(digitsOfFrame - number.size(), '0'), number, ".png");
        if (!engine().pictures().has('#' + name)) return name;
    }
    return {};
}

}  // namespace

int fallbackOf(ActorKind kind, int id) { return rowOf(kind).fallback(id); }

bool ActorAnimationManager::hasSheet(ActorKind kind, const std::string& id) const {
    return sheets[rowOf(kind).name].sheets.contains(id);
}

ActorAnimationManager::Animated ActorAnimationManager::getAnimation(const ActorAnimation& wanted, bool load) {
    // Only direction 0 is checked here. With a direction given, an unknown sheet ends in the quiet
    // null below, unless `load` is set and `canLoad` logs it.
    if (!wanted.direction && !hasSheet(wanted.kind, wanted.id)) {
        log::warn("npc动画配置不存在", wanted.id);
        return nullptr;
    }
    if (load) loadAnimation(wanted.kind, wanted.id);
    const auto sheet = of(wanted.kind).loaded.find(wanted.id);
    if (sheet == of(wanted.kind).loaded.end()) return nullptr;
    const Kind& kind = rowOf(wanted.kind);
    const int direction = wanted.direction ? wanted.direction : sheets[kind.name].directions.front();
    const std::string name = layerAnimationName(kind.name, wanted.id, wanted.part, wanted.action, direction);
    const auto found = sheet->second.find(name);
    if (found != sheet->second.end()) return found->second;
    log::warn("动画不存在", name);
    return nullptr;
}

ActorAnimationManager::Animated ActorAnimationManager::getAnimationAsync(const ActorAnimation& wanted) {
    loadAnimationAsync(wanted.kind, wanted.id);
    return getAnimation(wanted);
}

bool ActorAnimationManager::canLoad(ActorKind kind, const std::string& id) const {
    // A faulty sheet is refused without a word, since `build` has logged it, and isn't read again
    // until its kind is released.
    if (isLoaded(kind, id) || of(kind).faulty.contains(id)) return false;
    if (hasSheet(kind, id)) return true;
    log::warn(rowOf(kind).unknown, id);
    return false;
}

void ActorAnimationManager::loadAnimation(ActorKind kind, const std::string& id) {
    if (!canLoad(kind, id)) return;
    engine().pictures().loadSheet(sheetOf(kind, id));
    build(kind, id);
}

/// A kind that was released meanwhile has forgotten what was on its way.
void ActorAnimationManager::loadAnimationAsync(ActorKind kind, const std::string& id) {
    if (of(kind).loading.contains(id) || !canLoad(kind, id)) return;
    // Noted before the request, so that the callback finds the id even if it should run at once.
    of(kind).loading.insert(id);
    engine().pictures().load(scope_, {sheetOf(kind, id)}, [this, kind, id](int, int) {
        if (!of(kind).loading.erase(id)) return;
        // A blocking `loadAnimation` doesn't look at `loading` and may have built the sheet in the
        // meantime.
        if (!isLoaded(kind, id)) build(kind, id);
        (isLoaded(kind, id) ? loaded : failed)(kind, id);
    });
}

void ActorAnimationManager::build(ActorKind kind, const std::string& id) {
    // Gathered apart and stored only when all runs are complete, so a sheet with a missing frame
    // leaves no animations behind.
    ByName animations;
    for (const LayerSheets::Run& run : sheets[rowOf(kind).name].animationsOf(rowOf(kind).name, id)) {
        if (const auto missing = missingFrame(run)) {
            of(kind).faulty.insert(id);
            return log::error("加载动画帧失败 ", *missing);
        }
        animations[run.name] = engine().animations().make(
            run.name, run.frames, {.interval = ANIMATION_FRAME, .digits = digitsOfFrame});
    }
    of(kind).loaded[id] = std::move(animations);
}

// An empty store also forgets the faulty ids, which may then be tried again.
void ActorAnimationManager::releaseAll(ActorKind kind) { of(kind) = {}; }

void ActorAnimationManager::releaseAll() {
    for (Store& store : stores_) store = {};
}
