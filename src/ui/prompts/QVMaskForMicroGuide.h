#pragma once

#include "base/Words.h"
#include "ui/prompts/QVMask.h"

/// A hint that blocks no touches: a small arrow with a text, beside its target.
class QVMaskForMicroGuide : public QVMask {
public:
    QVMaskForMicroGuide(const Rect& target, const Words& tips);

private:
    void createGuideArrow(const Words& tips);
};
