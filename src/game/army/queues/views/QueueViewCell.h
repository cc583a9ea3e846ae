#pragma once

#include "engine/nodes/NineSlice.h"
#include "game/army/queues/views/QueueKinds.h"

class Layout;
class RichText;

/// What every strip of the queue panel has: its ground and one line of text.
class QueueStrip : public NineSlice {
public:
    const QueueKind& kind() const { return kind_; }

protected:
    QueueStrip(const QueueKind& kind, Color color);
    /// Shrinks a text that would reach beyond `right`.
    void setLine(const Finished& markup, float right);

private:
    const QueueKind& kind_;
    RichText& labelDes_;
};

/// Says that the builders or the institute have nothing to do. A tap leads to where they get something.
class QueueFreeViewCell : public QueueStrip {
public:
    explicit QueueFreeViewCell(const QueueKind& kind);
};

/// Counts one work or march down. It reads its record anew at every tick and tap, so it never acts on an old
/// one.
class QueueViewCell : public QueueStrip {
public:
    /// The two texts between which all strips alternate.
    enum class Text { Info, QueueName };

    QueueViewCell(const QueueKind& kind, QueueEntry entry, Text text);

    const std::string& key() const { return entry_.key; }
    /// Redraws the strip. Returns false when it has to leave the panel.
    bool update(Text text);

private:
    /// Returns false when the strip has to leave.
    bool readEntry();
    void show(Text text);
    void onClickButton();

    QueueEntry entry_;
    Layout& parts_;
    bool looksComplete_ = false;
};
