#pragma once

#include "base/Words.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/dialogs/QVPanelBase.h"

struct FrameOptions {
    Words title;
    FRAME_STYLE style = FRAME_STYLE::eMid;
    Size size;                  ///< none: the usual one of the style
    bool hasBackground = true;  ///< under the content
    Size subContSize;           ///< by how much that is smaller than the content, at the top and the right
    Vec2 movePos;               ///< how far it is drawn from its place
    DialogOptions dialog;       ///< its size doesn't count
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
    /// Where the dialog's own things go.
    Node& content() const;
    /// None for a dialog without a background.
    Node* contentBackground() const { return background_; }

    FrameOptions frameOptions_;

private:
    FrameLayout* frame_ = nullptr;
    Node* background_ = nullptr;
};
