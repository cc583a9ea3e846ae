/*
 * Passes the SDK's events on to the engine's own signals and connects them before the SDK starts.
 */
#include "ui/sound/VoiceEngine.h"

#include "core/Edition.h"

voiceEngine::voiceEngine(std::unique_ptr<VoiceKit> kit) : kit_(std::move(kit)) {}

voiceEngine::~voiceEngine() {
    if (kit_) kit_->unInit();
}

void voiceEngine::init() {
    // Dropping the kit here also spares it the destructor's unInit.
    if (gEdition->voiceKey.empty()) kit_ = nullptr;
    if (!kit_) return;
    kit_->event.connect(scope_, [this](int type, int error) { event(type, error); });
    kit_->conferenceEvent.connect(scope_, [this](int type, int error) { conferenceEvent(type, error); });
    kit_->init(gEdition->voiceKey, gEdition->voiceSecret);
}
