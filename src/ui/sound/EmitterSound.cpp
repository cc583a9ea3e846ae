/*
 * Connects game sounds to the emitter engine: the manager loads data and controls groups, and each
 * `EmitterMusic` owns one emitter from its constructor until `clear`. Sounds reach the engine
 * through the global manager, which must exist when one is constructed. The end of a sound is
 * found by polling, with one timer for all callbacks that wait for it.
 */
#include "ui/sound/EmitterSound.h"

#include "engine/Engine.h"

#include <stdexcept>
#include <utility>

namespace {

constexpr int relativeToListener = 0;
constexpr float pollInterval = 0.1f;

// Returns the id so that it can stand inside an expression. Ids from 0 to 31 pass; others throw
// before they can index the array of groups or shift a 32-bit mask too far.
int checked(int groupId) {
    if (groupId < 0 || groupId >= EmitterSoundManger::k_nSoundGroupId_max)
        throw std::invalid_argument("the sound group id " + std::to_string(groupId) + " is invalid");
    return groupId;
}

// Group 2 gives the mask 4.
std::uint32_t maskOf(int groupId) { return 1u << checked(groupId); }

}  // namespace

void EmitterSoundManger::setGroupVolume(float volume, int groupId) {
    engine_->setGroupGain(maskOf(groupId), volume, 0);
}
float EmitterSoundManger::getGroupVolume(int groupId) const {
    return engine_->getGroupGain(checked(groupId));
}
void EmitterSoundManger::stopGroupSound(int groupId) { engine_->stopGroups(maskOf(groupId)); }

std::shared_ptr<SoundData> EmitterSoundManger::loadSndData(const std::string& path, FormatTypes format,
                                                           int groupId) {
    // Held weakly, so data are freed with their last user and loaded anew after that. The key is
    // group and path; while the data live, the format of a later call has no effect. A failed load
    // leaves the entry empty, and the next call tries again.
    auto& kept = mDataHandleList[checked(groupId)][path];
    if (auto data = kept.lock()) return data;
    auto data = engine_->load(path, format, groupId);
    if (!data || !data->isReady()) return nullptr;
    kept = data;
    return data;
}

// --- One sound

EmitterMusic::EmitterMusic(std::shared_ptr<SoundData> data, int groupId) : data_(std::move(data)) {
    EmitterEngine& engine = gEmitterSoundManger->getEngine();
    // Checked before the emitter is created: if a constructor throws, the destructor does not run,
    // and nothing would destroy the emitter.
    checked(groupId);
    emitter_ = engine.create(data_);
    engine.setParameter(emitter_, relativeToListener, 1);
    engine.setGroup(emitter_, groupId);
}

static EmitterEngine& emitters() { return gEmitterSoundManger->getEngine(); }

void EmitterMusic::play(int first, double startTime, int third) {
    if (!isThere_) return;
    if (startTime > 0) emitters().setCursor(emitter_, startTime);
    emitters().play(emitter_, first, third);
}
void EmitterMusic::stop() {
    if (isThere_) emitters().stop(emitter_);
}
void EmitterMusic::setVolume(float gain) {
    if (isThere_) emitters().setGain(emitter_, gain, 0);
}
void EmitterMusic::setPitch(float pitch, float second) {
    if (isThere_) emitters().setPitch(emitter_, pitch, second);
}
void EmitterMusic::setPriority(int priority) {
    if (isThere_) emitters().setPriority(emitter_, priority);
}
bool EmitterMusic::isPlay() const { return isThere_ && emitters().isPlaying(emitter_); }
// A cleared sound counts as done, so callbacks that still wait are called at the next poll.
bool EmitterMusic::isDone() const { return !isThere_ || emitters().isDone(emitter_); }

void EmitterMusic::clear() {
    // The exchange lets the destructor follow an explicit `clear` without destroying the emitter
    // twice. The manager may be gone before the sound.
    if (std::exchange(isThere_, false) && gEmitterSoundManger) emitters().destroy(emitter_);
}

void EmitterMusic::waitDone(std::function<void()> callback) {
    waiting_.push_back(std::move(callback));
    // Even for a sound that is already over, the callback goes through the timer.
    if (timer_ == 0) timer_ = engine().every(scope_, pollInterval, [this] { poll(); });
}

void EmitterMusic::poll() {
    if (!isDone()) return;
    // The timer is reset and the list moved out before the calls, so a callback can use `waitDone`
    // again and start a new timer.
    engine().cancel(std::exchange(timer_, 0));
    const Scope::Watch life = scope_.watch();
    for (const auto& callback : std::exchange(waiting_, {}))
        if (life) callback();
}
