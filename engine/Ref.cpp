#include "engine/Ref.h"

namespace engine {

// Never destroyed: what the game holds in static objects is let go after everything else.
static std::vector<Counted*>& unheld() {
    static auto& list = *new std::vector<Counted*>;
    return list;
}

Counted::Counted() : listed_(true) { unheld().push_back(this); }

Counted::~Counted() {
    if (life_) *life_ = nullptr;
    // Only an object that was not made by `make`, or whose constructor threw, goes while it is listed.
    if (listed_) std::erase(unheld(), this);
}

void Counted::letGo() {
    if (--holders_ > 0 || listed_) return;
    listed_ = true;
    unheld().push_back(this);
}

const std::shared_ptr<Counted*>& Counted::life() const {
    if (!life_) life_ = std::make_shared<Counted*>(const_cast<Counted*>(this));
    return life_;
}

void releaseUnheld() {
    // An object that goes lets go of others, which join the list.
    for (auto& list = unheld(); !list.empty();) {
        Counted* object = list.back();
        list.pop_back();
        object->listed_ = false;
        if (object->holders_ == 0) delete object;
    }
}

} // namespace engine
