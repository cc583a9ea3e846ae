#pragma once

#include "base/Words.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/dialogs/QVPanelBase.h"

struct FrameOptions {
    Words title;
    FRAME_STYLE style = FRAME_STYLE::eMid;
    Size size;                  ///< empty: the style's default
    bool hasBackground = true;  ///< draws a background under the content
    Size subContSize;           ///< how much smaller the background is than the content, at the top and right
    Vec2 movePos;               ///< the offset of the background
    DialogOptions dialog;       ///< its `size` is ignored
};

/// A dialog with a frame, the base of most of them:
///
///     class ServerListView : public QVCommonFrame {
///     public:
///         ServerListView() : QVCommonFrame({.title = "server_list", .style = FRAME_STYLE::eBig}) {}
///
///     private:
///         void createBase() override { content().add(createLabel({.text = "server_none"})); }
///     };
class QVCommonFrame : public QVPanelBase {
public:
    explicit QVCommonFrame(FrameOptions options = {});

    void setTitleName(const Words& title);

protected:
    Size wantedSize() const override;
    void createFrame() override;
    /// The node to which a dialog adds its content.
    Node& content() const;
    /// For the tutorial to point at.
    Node& closeButton() const;
    /// Null for a dialog without a background.
    Node* contentBackground() const { return background_; }

    FrameOptions frameOptions_;

private:
    FrameLayout* frame_ = nullptr;
    Node* background_ = nullptr;
};
