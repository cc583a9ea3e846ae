#pragma once

#include "engine/nodes/Node.h"
#include "engine/text/Markup.h"
#include "engine/text/TextLayout.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct RichTextOptions {
    float size = 20;
    Color color = {255, 255, 255};
    std::string font;
    float width = 0;  ///< lines wrap at it; 0 is one line per break
    LineEnds lineEnds = LineEnds::BetweenWords;
    std::function<void(const std::string& link)> onLink;
    /// Makes the nodes that the text names. Their place in it is that of a letter.
    std::function<std::unique_ptr<Node>(const std::string& name)> nodeFor;
};

/// Text of several looks, with links and nodes in it. Its size is known as soon as the text is set.
class RichText : public Node {
public:
    explicit RichText(RichTextOptions options);
    ~RichText() override;

    /// Markup as in the language packs. Outside text in it has to be escaped.
    void setMarkup(std::string_view markup);
    /// Players' text: nothing in it is read as markup.
    void setRuns(std::vector<RichRun> runs);
    void setWidth(float width);
    /// Without its looks.
    std::string text() const;

protected:
    void draw(Canvas& canvas) override;

private:
    struct Block;

    void show(std::vector<RichBlock> blocks);
    void layOut();

    RichTextOptions options_;
    std::optional<std::string> markup_;  ///< when it was the source of what is shown
    std::vector<std::unique_ptr<Block>> blocks_;
    std::vector<Weak<Node>> links_;
};
