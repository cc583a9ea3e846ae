#pragma once

#include "engine/nodes/Node.h"

/// A layer of short-lived things of one kind. One that has done its job stays, hidden, for the next.
template <class Thing>
class Pool : public Node {
public:
    Pool(std::string name, std::function<std::unique_ptr<Thing>()> makeOne) : makeOne_(std::move(makeOne)) {
        setName(std::move(name));
    }

    /// Upright, at its own size and shown. It must be given a job.
    Thing& take(Vec2 place) {
        if (idle_.empty()) idle_.push_back(&add(makeOne_()));
        Thing& thing = *idle_.back();
        idle_.pop_back();
        thing.setPosition(place);
        thing.setScale(1);
        thing.setRotation(0);
        thing.setVisible(true);
        return thing;
    }
    /// The thing comes back when the job is done.
    void giveJob(Thing& thing, const Action& job) {
        thing.run(act::sequence({job, act::call([this, &thing] {
                                     thing.setVisible(false);
                                     idle_.push_back(&thing);
                                 })}));
    }

private:
    std::function<std::unique_ptr<Thing>()> makeOne_;
    std::vector<Thing*> idle_;
};
