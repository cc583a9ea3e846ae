/*
 * Shows blocks of runs, each with its own layout and mesh, as one node. New content goes through
 * show(), which makes the looks and the named nodes, and then layOut(), which measures the blocks,
 * sets the size and places lines, nodes and links. A new width repeats only the layout. Meshes
 * wait for draw(), which builds them when they don't match the screen's pixels per point. Runs,
 * looks and nodes of a block share one index, which the glyphs carry as well.
 */
#include "engine/text/RichText.h"

#include "engine/Engine.h"
#include "engine/text/Fonts.h"
#include "engine/text/TextMesh.h"

#include <algorithm>
#include <utility>

namespace {

/// Lies over a stretch of text.
class Link : public Node {
public:
    Link(const Rect& area, Color color, std::function<void()> onTapped) : color_(color) {
        setPosition(area.origin());
        setSize(area.size());
        setSwallows(false);
        onTap(std::move(onTapped));
    }

protected:
    // The underline, along the lower edge because y grows upwards.
    void draw(Canvas& canvas) override { canvas.fill({0, 0, size().width, 1}, color_); }

private:
    Color color_;
};

// A position needn't be the lower left corner, so the node moves by the difference: with its
// position at 10, its box from 5 and the corner wanted at 20, it goes to 25.
void moveCorner(Node& node, Vec2 corner) { node.setPosition(node.position() + corner - node.box().origin()); }

}  // namespace

/// Lines of one alignment. For each run there is a look and perhaps a node.
struct RichText::Block {
    Align align = Align::Left;
    std::vector<RichRun> runs;
    std::vector<TextLook> looks;
    // Null where a run has no node, so that the indices stay in step.
    std::vector<Weak<Node>> nodes;
    TextLayout layout;
    std::vector<Vec2> lines;  ///< the left end of each on its base line
    TextMesh mesh;

    void layOut(const RichTextOptions& options) {
        std::vector<TextRun> texts;
        for (std::size_t i = 0; i < runs.size(); ++i) {
            // A node takes part in the line with the size of its box; a zero size means plain
            // text.
            const Size box = nodes[i] ? nodes[i]->box().size() : Size{};
            const std::string& font = runs[i].font.empty() ? options.font : runs[i].font;
            texts.push_back(
                {runs[i].text, &engine().fonts().chain(font), runs[i].size.value_or(options.size), box});
        }
        layout = ::layOut(texts, options.width, options.lineEnds);
        // The old mesh shows the former layout; draw() builds the new one.
        mesh = {};
    }

    void place(float width, float top) {
        lines.clear();
        for (const TextLine& line : layout.lines) {
            // Base lines are measured down from the block's top. In a width of 200 a line of 120
            // begins at 0, 40 or 80 for left, centre or right.
            lines.push_back({(width - line.width) * shareBefore(align), top - line.baseLine});
        }
    }

    /// Visits each stretch of a line that belongs to one run.
    template <class Visit>
    void forEachStretch(Visit visit) const {
        for (std::size_t i = 0; i < lines.size(); ++i) {
            const TextLine& line = layout.lines[i];
            const PlacedGlyph* const end = layout.glyphs.data() + line.first + line.count;
            for (const PlacedGlyph *first = end - line.count, *next = first; first != end; first = next) {
                // The first glyph belongs to its own run, so `next` moves on by at least one and
                // next[-1] is the stretch's last glyph.
                next = std::find_if(first, end,
                                    [=](const PlacedGlyph& glyph) { return glyph.run != first->run; });
                const Vec2 corner = lines[i] + Vec2{first->x, first->y};
                const float below = line.top + line.height - line.baseLine;
                const float width = next[-1].x + next[-1].advance - first->x;
                // The area has the full height of the line, for links; the corner is where the
                // first glyph stands, for nodes. A run that wraps is visited once for each line it
                // has glyphs on.
                visit(first->run, Rect{corner.x, lines[i].y - below, width, line.height}, corner);
            }
        }
    }
};

RichText::RichText(RichTextOptions options) : options_(std::move(options)) {}
RichText::~RichText() = default;

void RichText::setMarkup(std::string_view markup) {
    if (markup == markup_) return;
    markup_ = markup;
    show(readMarkup(markup));
}

void RichText::setRuns(std::vector<RichRun> runs) {
    // Otherwise the markup shown before would count as unchanged when it is set again.
    markup_.reset();
    show({{Align::Left, std::move(runs)}});
}

void RichText::setWidth(float width) {
    if (width == options_.width) return;
    options_.width = width;
    layOut();
}

std::string RichText::text() const {
    std::string text;
    // Breaks are runs of their own and appear as "\n", but nothing marks the border between two
    // blocks.
    for (const auto& block : blocks_)
        for (const RichRun& run : block->runs) text += run.text;
    return text;
}

void RichText::show(std::vector<RichBlock> blocks) {
    // The nodes are children of this one, so clearing the blocks alone would leave them on the
    // screen.
    for (const auto& block : blocks_) {
        for (const Weak<Node>& node : block->nodes) {
            if (node) node->remove();
        }
    }
    blocks_.clear();
    for (RichBlock& source : blocks) {
        auto block = std::make_unique<Block>();
        for (const RichRun& run : source.runs) {
            block->looks.push_back({.color = run.color.value_or(options_.color),
                                    .bold = run.bold,
                                    .outline = run.outline,
                                    .outlineWidth = run.outlineWidth});
            const bool hasNode = !run.node.empty() && options_.nodeFor;
            auto node = hasNode ? options_.nodeFor(run.node) : nullptr;
            // The tree owns the node and the block only refers to it. Without a maker, or when it
            // returns nothing, the run stays empty.
            block->nodes.push_back(node ? &add(std::move(node)) : nullptr);
        }
        block->align = source.align;
        // Only now, as the loop above still reads the runs.
        block->runs = std::move(source.runs);
        blocks_.push_back(std::move(block));
    }
    layOut();
}

void RichText::layOut() {
    Size size;
    for (const auto& block : blocks_) {
        block->layOut(options_);
        // Centred and right-aligned lines need the whole width to stand in, even if all of them
        // are short.
        const bool fillsWidth = block->align != Align::Left;
        size.width = std::max({size.width, block->layout.size.width, fillsWidth ? options_.width : 0});
        size.height += block->layout.size.height;
    }
    setSize(size);

    // A link covers one stretch of a line, and those may change with each layout, so all are made
    // anew.
    for (const Weak<Node>& link : links_) {
        if (link) link->remove();
    }
    links_.clear();
    for (const auto& block : blocks_) {
        // Needs the total from the first loop, because blocks are placed from the top down: with
        // heights of 40 and 20 the first has its top at 60, the second at 20.
        block->place(size.width, size.height);
        size.height -= block->layout.size.height;
        block->forEachStretch([&](std::size_t run, const Rect& area, Vec2 corner) {
            if (block->nodes[run]) moveCorner(*block->nodes[run].get(), corner);
            if (block->runs[run].link.empty()) return;
            links_.push_back(make<Link>(area, block->looks[run].color, [this, link = block->runs[run].link] {
                if (options_.onLink) options_.onLink(link);
            }));
            links_.back()->setName(block->runs[run].link);
        });
    }
}

void RichText::draw(Canvas& canvas) {
    const float around = options_.size;  // letters may stick out of their box
    if (!canvas.sees({-around, -around, size().width + 2 * around, size().height + 2 * around})) return;

    const float pixelsPerPoint = engine().pixelsPerPoint();
    for (const auto& block : blocks_) {
        // True after a new layout, and when the screen's scale has changed; the layout itself is
        // in points and stays.
        if (block->mesh.pixelsPerPoint() != pixelsPerPoint) {
            block->mesh.build(engine().fonts().atlas(), pixelsPerPoint, block->layout, block->looks,
                              block->lines);
        }
        block->mesh.draw(canvas);
    }
}
