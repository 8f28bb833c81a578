// Single actions: what changes a node itself, what calls, and what waits.

#include "engine/actions/ActionPlan.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Log.h"

namespace engine {
namespace {

// The plan of a single step. A `Kind` has a type `Begun` that is made when the step begins, reads the
// starting values, and then sets the node to any share of the way.
template<class Kind> class Single : public Action::Plan {
public:
    Single(double seconds, Kind kind) : Plan(seconds), kind_(std::move(kind)) {}
    std::unique_ptr<Step> start(bool) const override { return std::make_unique<Only>(*this); }
    Action reversed(const Action& self) const override { return kind_.reversed(self); }

private:
    class Only : public Step {
    public:
        explicit Only(const Single& plan) : plan_(plan) {}

        void to(Run& run, double time) override {
            const bool instant = plan_.seconds() == 0;
            // An instant acts once until reset(). For the rest, time_ starts as NaN, which equals
            // nothing, so the first time is always taken, even 0.
            if (time == time_ || (instant && begun_)) return;
            if (!begun_) begun_.emplace(plan_.kind_, run);
            time_ = time;
            // At 0.25 of 0.5 seconds the share is 0.5. An instant has no length to divide by and
            // goes straight to its end.
            begun_->to(run, instant ? 1 : time / plan_.seconds());
            // Actions::step() looks at this to let the runs behind read their starting values
            // again.
            run.acted |= instant;
        }
        void reset() override {
            begun_.reset();
            // Two passes can end within one frame, both at the full length; without this the
            // second would count as the same time and be skipped.
            time_ = never;
        }
        bool lead(Run& run, bool begins) override {
            if (plan_.seconds() > 0) {
                if (begins) begun_.emplace(plan_.kind_, run);
                return false;
            }
            // A call is not made here: settle() comes this way before drawing, and calls wait for
            // to().
            if (Kind::setsValue) to(run, 0);
            return Kind::setsValue;
        }

    private:
        static constexpr double never = std::numeric_limits<double>::quiet_NaN();

        const Single& plan_;
        std::optional<typename Kind::Begun> begun_;
        double time_ = never;
    };

    Kind kind_;
};

template<class Kind> Action single(double seconds, Kind kind) {
    return Action(std::make_shared<Single<Kind>>(seconds, std::move(kind)));
}

// Gives back the action itself, so it keeps its length and its mirrored place when a sequence
// around it is reversed.
Action leftAsItIs(const Action& absolute) {
    static constexpr auto text = "An action with an absolute end has no reverse and is left as it is";
    if (!logged(text)) log("%s", text);
    return absolute;
}

// --- Values: scale, turn, skew, opacity, colour, visibility

using Values = std::array<double, 3>;

// Lets one Change serve every property. Each uses the front of the three values, and its write
// ignores the rest.
struct Property {
    Values (*read)(const Node&);
    void (*write)(Node&, const Values&);
};

// Bent time can overshoot: 1.1 of the way from 0 to 255 is 280.5. Clamping first makes it 255,
// while a bare cast would wrap it around.
uint8_t byte(double value) { return static_cast<uint8_t>(std::lround(std::clamp(value, 0.0, 255.0))); }

constexpr Property scale{
    .read = [](const Node& n) -> Values {
        return {n.scaleX(), n.scaleY()};
    },
    .write = [](Node& n, const Values& v) { n.setScale(float(v[0]), float(v[1])); },
};
constexpr Property rotation{
    .read = [](const Node& n) -> Values { return {n.rotation()}; },
    .write = [](Node& n, const Values& v) { n.setRotation(float(v[0])); },
};
constexpr Property skew{
    .read = [](const Node& n) -> Values {
        return {n.skew().x, n.skew().y};
    },
    .write =
        [](Node& n, const Values& v) {
            n.setSkew(Vec2{float(v[0]), float(v[1])});
        },
};
constexpr Property opacity{
    .read = [](const Node& n) -> Values { return {double(n.opacity())}; },
    .write = [](Node& n, const Values& v) { n.setOpacity(byte(v[0])); },
};
constexpr Property color{
    .read = [](const Node& n) -> Values {
        return {double(n.color().r), double(n.color().g), double(n.color().b)};
    },
    .write =
        [](Node& n, const Values& v) {
            n.setColor(Color{byte(v[0]), byte(v[1]), byte(v[2])});
        },
};
constexpr Property visibility{
    .read = [](const Node& n) -> Values { return {double(n.visible())}; },
    .write = [](Node& n, const Values& v) { n.setVisible(v[0] > 0.5); },
};

// Shows the start and a share of the way, whatever else changes the value meanwhile.
struct Change {
    enum Way { To, By, Times };
    static constexpr bool setsValue = true;

    const Property* property;
    Way way;
    Values values;
    std::optional<Values> opposite = {}; // of an absolute one that has a reverse

    struct Begun {
        // Turns all three ways into a difference from the start. At a scale of 2, the value 3
        // gives 1 for To, 3 for By and 2 * 3 - 2 = 4 for Times.
        Begun(const Change& change, Run& run) : property(change.property), start(property->read(run.node)) {
            way = change.values;
            for (size_t i = 0; i < way.size(); ++i) {
                if (change.way == To) way[i] -= start[i];
                if (change.way == Times) way[i] = start[i] * way[i] - start[i];
            }
        }
        void to(Run& run, double share) const {
            Values now;
            // Counted from the start each time, so no rounding adds up from frame to frame; a
            // share above 1 overshoots.
            for (size_t i = 0; i < now.size(); ++i) now[i] = start[i] + way[i] * share;
            property->write(run.node, now);
        }
        const Property* property;
        Values start, way;
    };

    Action reversed(const Action& self) const {
        if (way == To && !opposite) return leftAsItIs(self);
        Change back = *this;
        // fadeIn goes to 255 with the opposite 0; its reverse goes to 0 and keeps 255 as the
        // opposite, so it can be reversed again.
        if (way == To) std::swap(back.values, *back.opposite);
        // A turn by 90 becomes one by -90, a scale by 2 one by 0.5.
        for (double& value : back.values) {
            if (way == By) value = -value;
            if (way == Times) value = 1 / value;
        }
        return single(self.plan()->seconds(), back);
    }
};

// --- Moves

// Along a line with hops, or along a curve. Each frame adds its part of the way to wherever the node is.
struct Move {
    static constexpr bool setsValue = true;

    bool absolute;
    Vec2 end;
    float height = 0;
    int hops = 0;
    std::optional<std::array<Vec2, 2>> controls = {};

    struct Begun {
        struct Point {
            double x = 0, y = 0;
        };

        Begun(const Move& plan, Run& run) : move(plan) {
            // A relative move keeps its origin at 0, as its points already count from the start.
            if (!move.absolute) return;
            const Vec2 now = run.node.position();
            origin = {run.place.x.read(now.x), run.place.y.read(now.y)};
        }

        void to(Run& run, double share) {
            const Point next = at(share);
            const Vec2 now = run.node.position();
            // Only what is new since the last time is added: moving by 100, the shares 0.25 and
            // 0.5 add 25 each. So two moves at once add up, and going back subtracts.
            run.node.setPosition(run.place.x.add(now.x, next.x - gone.x),
                                 run.place.y.add(now.y, next.y - gone.y));
            gone = next;
        }

        Point at(double share) const {
            const Point end = fromStart(move.end);
            if (share == 1) return end;
            Point point{end.x * share, end.y * share};
            if (move.controls) {
                const Point a = fromStart((*move.controls)[0]), b = fromStart((*move.controls)[1]);
                point = {curve(share, a.x, b.x, end.x), curve(share, a.y, b.y, end.y)};
            }
            // Each hop is a parabola over its own share from 0 to 1. With two hops, the share 0.25
            // is halfway through the first, and 4 * 0.5 * 0.5 gives the full height; at 0.5 the
            // node is back on the line.
            const double hop = share * move.hops - std::floor(share * move.hops);
            point.y += move.height * 4 * hop * (1 - hop);
            return {even(point.x), even(point.y)};
        }

        Point fromStart(Vec2 p) const { return {p.x - origin.x, p.y - origin.y}; }
        // A cubic curve from 0, so the term of the starting point falls away. At 0.5 it is 0.375 a
        // + 0.375 b + 0.125 end.
        static double curve(double t, double a, double b, double end) {
            const double u = 1 - t;
            return 3 * u * u * t * a + 3 * u * t * t * b + t * t * t * end;
        }
        // Whole parts of a pixel add up without any rounding.
        static double even(double way) { return std::round(way * 0x1p32) * 0x1p-32; }

        const Move& move;
        Point origin, gone;
    };

    Action reversed(const Action& self) const {
        if (absolute) return leftAsItIs(self);
        Move back = *this;
        back.end = Vec2{} - end;
        // Points count from the start, which is now the old end, and the controls change places.
        // With the end at 100 and controls at 20 and 80, the way back has the controls -20 and -80
        // and the end -100.
        if (controls) back.controls = {{(*controls)[1] - end, (*controls)[0] - end}};
        return single(self.plan()->seconds(), back);
    }
};

// --- Pictures

struct Frames {
    static constexpr bool setsValue = true;

    FrameAnimation animation;

    struct Begun {
        Begun(const Frames& plan, Run& run)
            : animation(plan.animation), sprite(dynamic_cast<Sprite*>(&run.node)) {}
        void to(Run&, double share) {
            // Four pictures in two loops make 8 turns: the share 0.5 is turn 4, which is picture 0
            // again. The share 1 would be turn 8 and is clamped to 7, the last picture; bent time
            // outside the ends is clamped likewise.
            const int count = static_cast<int>(animation.frames.size()), all = count * animation.loops;
            // The little more is for frame times that miss a picture's by rounding.
            const int now = std::clamp(static_cast<int>(share * all + 1e-3), 0, all - 1) % count;
            if (!sprite || now == shown) return;
            shown = now;
            sprite->setPicture(animation.frames[static_cast<size_t>(now)]);
        }
        const FrameAnimation& animation;
        Sprite* sprite;
        int shown = -1;
    };

    Action reversed(const Action&) const {
        FrameAnimation back = animation;
        std::ranges::reverse(back.frames);
        return act::frames(std::move(back));
    }
};

// --- Calls and waiting

struct Call {
    // Keeps lead() from running it early, so functions are called only while a run advances.
    static constexpr bool setsValue = false;

    std::function<void(Node&)> function;

    struct Begun {
        Begun(const Call& plan, Run&) : call(plan) {}
        void to(Run& run, double) const { call.function(run.node); }
        const Call& call;
    };

    // What a function did is not undone; in a reversed sequence it is still called, at its
    // mirrored place.
    Action reversed(const Action& self) const { return self; }
};

// Does nothing itself; its length in the plan is what holds back the steps behind it.
struct Delay {
    static constexpr bool setsValue = false;

    struct Begun {
        Begun(const Delay&, Run&) {}
        void to(Run&, double) const {}
    };

    Action reversed(const Action& self) const { return self; }
};

} // namespace

namespace act {

Action moveTo(float seconds, Vec2 place) { return single(seconds, Move{true, place}); }
Action moveBy(float seconds, Vec2 way) { return single(seconds, Move{false, way}); }
Action place(Vec2 place) { return moveTo(0, place); }
Action jumpTo(float seconds, Vec2 place, float height, int jumps) {
    return single(seconds, Move{true, place, height, jumps});
}
Action jumpBy(float seconds, Vec2 way, float height, int jumps) {
    return single(seconds, Move{false, way, height, jumps});
}
Action bezierTo(float seconds, Vec2 control1, Vec2 control2, Vec2 end) {
    return single(seconds, Move{true, end, 0, 0, {{control1, control2}}});
}
Action bezierBy(float seconds, Vec2 control1, Vec2 control2, Vec2 end) {
    return single(seconds, Move{false, end, 0, 0, {{control1, control2}}});
}

Action scaleTo(float seconds, float to) { return scaleTo(seconds, to, to); }
Action scaleTo(float seconds, float x, float y) {
    return single(seconds, Change{&scale, Change::To, {x, y}});
}
Action scaleBy(float seconds, float factor) { return scaleBy(seconds, factor, factor); }
Action scaleBy(float seconds, float x, float y) {
    // The unused third factor is 1 so that the reverse can divide by it.
    return single(seconds, Change{&scale, Change::Times, {x, y, 1}});
}
Action turnTo(float seconds, float degrees) {
    return single(seconds, Change{&rotation, Change::To, {degrees}});
}
Action turnBy(float seconds, float degrees) {
    return single(seconds, Change{&rotation, Change::By, {degrees}});
}
Action skewTo(float seconds, Vec2 to) { return single(seconds, Change{&skew, Change::To, {to.x, to.y}}); }
Action skewBy(float seconds, Vec2 by) { return single(seconds, Change{&skew, Change::By, {by.x, by.y}}); }

Action fadeTo(float seconds, int to) { return single(seconds, Change{&opacity, Change::To, {double(to)}}); }
// Starts from the opacity the node has then, not from 0; the second value serves only the reverse.
Action fadeIn(float seconds) { return single(seconds, Change{&opacity, Change::To, {255}, {{0}}}); }
Action fadeOut(float seconds) { return single(seconds, Change{&opacity, Change::To, {0}, {{255}}}); }
Action tintTo(float seconds, Color to) {
    return single(seconds, Change{&color, Change::To, {double(to.r), double(to.g), double(to.b)}});
}
Action tintBy(float seconds, int r, int g, int b) {
    return single(seconds, Change{&color, Change::By, {double(r), double(g), double(b)}});
}
Action hide() { return single(0, Change{&visibility, Change::To, {0}, {{1}}}); }
Action show() { return single(0, Change{&visibility, Change::To, {1}, {{0}}}); }

Action frames(FrameAnimation animation) {
    // Frames::Begun::to() divides by the number of pictures and clamps to one less than all turns,
    // so both must be at least 1.
    if (animation.frames.empty() || animation.loops < 1) return {};
    const double seconds = double(animation.seconds) * double(animation.frames.size()) * animation.loops;
    return single(seconds, Frames{std::move(animation)});
}

Action call(std::function<void(Node&)> function) {
    // An empty function gives an empty action, which groups drop, so none is ever called.
    return function ? single(0, Call{std::move(function)}) : Action();
}
Action call(std::function<void()> function) {
    if (!function) return {};
    return call([function = std::move(function)](Node&) { function(); });
}
Action removeSelf() {
    return call([](Node& node) { node.remove(); });
}
Action delay(float seconds) { return single(seconds, Delay{}); }

} // namespace act
} // namespace engine
