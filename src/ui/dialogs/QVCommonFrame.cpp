/*
 * Gives a dialog its frame, title and optional content background. The frame exists only after
 * createFrame, so the title setter and the accessors for content and close button must not be used
 * before it.
 */
#include "ui/dialogs/QVCommonFrame.h"

#include "ui/widgets/QVButton.h"

QVCommonFrame::QVCommonFrame(FrameOptions options)
    : QVPanelBase(options.dialog), frameOptions_(std::move(options)) {}

Size QVCommonFrame::wantedSize() const {
    return FrameLayout::sizeFor(frameOptions_.style, frameOptions_.size);
}

void QVCommonFrame::createFrame() {
    frame_ = &add(std::make_unique<FrameLayout>(frameOptions_.style, size()));
    setTitleName(frameOptions_.title);
    frame_->closeButton().onClicked([this] { onClose(); });
    if (!frameOptions_.hasBackground) return;
    // With the default 760 x 475 frame the room is 728 x 397; a subContSize of 20 x 30 leaves a
    // background of 708 x 367.
    const Size room = content().size(), less = frameOptions_.subContSize;
    background_ = &content().add(
        createContentBackground({room.width - less.width, room.height - less.height}, frameOptions_.movePos));
}

Node& QVCommonFrame::content() const { return frame_->content(); }

Node& QVCommonFrame::closeButton() const { return frame_->closeButton(); }

void QVCommonFrame::setTitleName(const Words& title) { frame_->title().setText(title); }
