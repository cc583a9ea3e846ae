#pragma once

#include "engine/nodes/Node.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

struct SkeletonData;

/// A figure of jointed parts that move by key frames. Made from three files of one name:
///
///     NAME.png, NAME.atlas    the parts in one picture, and their frames as in a sheet
///     NAME.json               {"parts": [{"name": "body", "image": "body", "at": [170, 0]},
///                                        {"name": "head", "parent": "body", …}],
///                              "animations": {"idle": {"seconds": 4, "parts": {"head": {
///                                  "turn": [[0, 0], [2, 3], [4, 0]], "move": …, "scale": …}}}}}
///
/// A key frame is a time and the degrees, the way or the two scales at that time.
class Skeleton : public Node {
public:
    /// Nothing when a file is missing or broken.
    static std::unique_ptr<Skeleton> load(const std::string& name);
    /// All three files are there.
    static bool exists(const std::string& name);

    /// For ever. An unknown name stops the figure.
    void play(const std::string& animation);

private:
    explicit Skeleton(std::shared_ptr<const SkeletonData> data) : data_(std::move(data)) {}
    void build(const std::map<std::string, struct Picture>& images);
    void pose(const std::string& animation, float time);

    std::shared_ptr<const SkeletonData> data_;
    std::map<std::string, Node*> parts_;
};
