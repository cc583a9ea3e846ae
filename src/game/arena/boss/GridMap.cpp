/*
 * Loads a map of cells from a file and finds ways across it. `read` refuses a file that isn't a
 * full rectangle of known cells, and the other methods rely on that. Cells count from the top
 * left, pixels from the bottom left, and `centreOf` and `cellAt` translate between them.
 * `findPath` first measures the distance from the start to the cells that can be reached, then
 * follows those distances back from the end.
 */
#include "game/arena/boss/GridMap.h"

#include "base/Json.h"
#include "base/Log.h"
#include "base/Record.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/Resources.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <queue>

namespace {

struct MapFile {
    int tile = 0, cell = 0;
    std::vector<std::string> rows;

    std::string fault() const {
        if (tile < 1) return "tile: no size";
        if (cell < 1) return "cell: no size";
        if (rows.empty() || rows.front().empty()) return "rows: no cells";
        // `at` uses one width for the whole map, so a shorter row would be read past its end. The
        // first row is included to have its characters checked; the message counts rows from 1.
        for (std::size_t row = 0; row < rows.size(); ++row)
            if (rows[row].size() != rows.front().size() ||
                rows[row].find_first_not_of(".o#~T") != std::string::npos)
                return text::of("rows, ", row + 1, ": not as long as the first, or an unknown cell");
        return {};
    }
};

// Whole numbers close to 1 and the square root of 2, times ten, so that lengths add up and compare
// exactly.
constexpr int straight = 10, diagonal = 14, unreachable = std::numeric_limits<int>::max();
// `findPath` takes the first direction that fits, so among equally short ways back it prefers a
// straight step to a diagonal one.
constexpr GridPoint directions[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}, {1, -1}, {1, 1}, {-1, 1}, {-1, -1}};

int lengthOf(const GridPoint& step) { return step.x != 0 && step.y != 0 ? diagonal : straight; }

}  // namespace

template <>
Fields<MapFile> fieldsOf() {
    return {{"tile", &MapFile::tile, required},
            {"cell", &MapFile::cell, required},
            {"rows", &MapFile::rows, required}};
}

std::optional<GridMap> GridMap::read(const std::string& file) {
    const JsonResult json = readJson(engine().resources().read(file).value_or(""));
    Reading reading(file);
    MapFile read;
    const bool isWhole = json && readValue(read, json.data, reading);
    // The map's own rules are checked only after the fields were read without problems; otherwise
    // the reader's first problem, or its refusal, is reported below.
    std::string fault = !json ? json.error : isWhole && reading.isClean() ? read.fault() : "";
    if (fault.empty() && !(isWhole && reading.isClean()))
        fault = reading.problems().empty() ? reading.refusal() : reading.problems().front();
    if (!fault.empty()) {
        log::error("the map ", file, " can't be used: ", fault);
        return {};
    }
    GridMap map;
    map.tile_ = float(read.tile), map.cell_ = float(read.cell);
    map.columns_ = int(read.rows.front().size());
    map.cells_ = std::move(read.rows);
    return map;
}

char GridMap::at(const GridPoint& cell) const {
    // Beyond the edge counts as blocked, so the walking checks need no bounds of their own.
    if (cell.x < 0 || cell.y < 0 || cell.x >= columns_ || cell.y >= rows()) return '#';
    return cells_[std::size_t(cell.y)][std::size_t(cell.x)];
}

bool GridMap::isFree(const GridPoint& cell) const {
    const char kind = at(cell);
    return kind == '.' || kind == 'o';
}

GridPoint GridMap::inside(const GridPoint& cell) const {
    return {std::clamp(cell.x, 0, columns_ - 1), std::clamp(cell.y, 0, rows() - 1)};
}

Vec2 GridMap::centreOf(const GridPoint& cell) const {
    // Rows run down and pixels up. With 10 rows and cells of 32, cell (0, 0) has its centre at
    // (16, 304) and cell (0, 9) at (16, 16).
    return {(float(cell.x) + 0.5f) * cell_, (float(rows() - cell.y) - 0.5f) * cell_};
}

GridPoint GridMap::cellAt(Vec2 pixel) const {
    // The reverse of `centreOf`: there, y 304 gives row 10 - 1 - 9 = 0. A pixel outside the map
    // gives the nearest cell at the edge.
    return inside({int(std::floor(pixel.x / cell_)), rows() - 1 - int(std::floor(pixel.y / cell_))});
}

/// Between two blocked cells, or past the corner of one, nobody gets through.
bool GridMap::canStep(const GridPoint& from, int x, int y) const {
    return isFree({from.x + x, from.y + y}) && isFree({from.x + x, from.y}) && isFree({from.x, from.y + y});
}

// Dijkstra's algorithm. The start must lie inside the map, since it is used as an index;
// `findPath` sees to that.
std::vector<int> GridMap::distancesFrom(const GridPoint& start) const {
    std::vector<int> distances(std::size_t(columns_ * rows()), unreachable);
    using Reached = std::pair<int, std::size_t>;
    std::priority_queue<Reached, std::vector<Reached>, std::greater<>> open;
    distances[indexOf(start)] = 0;
    open.emplace(0, indexOf(start));
    while (!open.empty()) {
        const auto [distance, index] = open.top();
        open.pop();
        // A cell is queued again whenever a shorter way to it turns up, so older, longer entries
        // are skipped here.
        if (distance > distances[index]) continue;
        const GridPoint cell{int(index) % columns_, int(index) / columns_};
        for (const GridPoint& step : directions) {
            // The start may be blocked, when a server says so; he walks off it all the same.
            const bool isOpen = step.x == 0 || step.y == 0 ? isFree({cell.x + step.x, cell.y + step.y})
                                                           : canStep(cell, step.x, step.y);
            if (!isOpen) continue;
            const std::size_t next = indexOf({cell.x + step.x, cell.y + step.y});
            if (distance + lengthOf(step) >= distances[next]) continue;
            distances[next] = distance + lengthOf(step);
            open.emplace(distances[next], next);
        }
    }
    return distances;
}

// Gives the cells where the way turns and its end, without the start. If the goal can't be
// reached, the way leads to the reachable cell nearest to it in a straight line. The result is
// empty when that is the start itself.
GridPath GridMap::findPath(const GridPoint& from, const GridPoint& to) const {
    const GridPoint start = inside(from);
    const std::vector<int> distances = distancesFrom(start);
    GridPoint end = start;
    const auto awayFrom = [&to](const GridPoint& cell) { return std::hypot(cell.x - to.x, cell.y - to.y); };
    for (GridPoint cell; cell.y < rows(); ++cell.y)
        for (cell.x = 0; cell.x < columns_; ++cell.x) {
            if (distances[indexOf(cell)] == unreachable) continue;
            const double gain = awayFrom(end) - awayFrom(cell);
            // Among cells equally near the goal, the one with the shorter walk wins.
            if (gain > 0 || (gain == 0 && distances[indexOf(cell)] < distances[indexOf(end)])) end = cell;
        }

    // Backwards, and straight on as long as that is no detour.
    GridPath path;
    const GridPoint* last = nullptr;
    for (GridPoint cell = end; cell != start;) {
        const auto leadsBack = [&](const GridPoint& step) {
            const GridPoint before{cell.x - step.x, cell.y - step.y};
            // The bounds come first because the distance is looked up by index, and `unreachable`
            // is the largest int, to which no step may be added.
            if (before != inside(before) || distances[indexOf(before)] == unreachable) return false;
            if (step.x != 0 && step.y != 0 && !canStep(before, step.x, step.y)) return false;
            // A cell lies on a shortest way exactly if its distance plus this step makes up the
            // distance of the next one.
            return distances[indexOf(before)] + lengthOf(step) == distances[indexOf(cell)];
        };
        // The search can't fail: a reached cell other than the start got its distance from some
        // neighbour.
        const GridPoint* step =
            last && leadsBack(*last) ? last : &*std::ranges::find_if(directions, leadsBack);
        // Pointers into `directions` are compared, so a cell is kept only where the direction
        // changes, and the end because `last` is still null. On open ground from (0, 0) to (3, 1)
        // this keeps (3, 1) and (1, 1), and the reversal puts (1, 1) first.
        if (step != last) path.push_back(cell);
        last = step;
        cell = {cell.x - step->x, cell.y - step->y};
    }
    std::ranges::reverse(path);
    return path;
}
