#pragma once

#include "base/Words.h"
#include "ui/prompts/QVMask.h"

/// A hint that keeps the player from nothing: a small arrow with a text, beside what it is about.
class QVMaskForMicroGuide : public QVMask {
public:
    QVMaskForMicroGuide(const Rect& target, const Words& tips);

private:
    void createGuideArrow(const Words& tips);
};
