#pragma once

#include "base/Scope.h"

#include <functional>

class PendingHints;
class QVMask;
struct HintRow;

/// A running hint: points at a control or plays its lines, and sends `GuideWeakStepOver` at its end.
class MicroGuideStep {
public:
    MicroGuideStep(const HintRow& hint, PendingHints& pending) : hint_(hint), pending_(pending) {}

    /// The hint may end before this returns.
    void doAction();
    /// Takes the pointer or the dialog away; nothing is sent from then on.
    void onDestory();

private:
    void clickRect();
    void showGuideDlg();
    void onOver(bool wasFollowed);

    const HintRow& hint_;
    PendingHints& pending_;
    Weak<QVMask> mask_;
    std::function<void()> closeDialog_;
    Scope scope_;
};
