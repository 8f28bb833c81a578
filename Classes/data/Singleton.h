#pragma once

// The one object of a class, made on first use.

#include <functional>
#include <memory>

// Ends every singleton in the reverse order of making; tests and the end of the program call it.
void endSingletons();
void atEndOfSingletons(std::function<void()> end);

// `deleteInstance` gives the object back its first state rather than destroying it: pointers to managers stay
// valid through a wipe, and only the records go.
template<class T> class Singleton {
public:
    static T* shared() {
        auto& one = instance();
        if (!one) {
            one = std::make_unique<T>();
            atEndOfSingletons([] { instance().reset(); });
        }
        return one.get();
    }
    static T* sharedManager() { return shared(); }
    static void deleteInstance() {
        if (auto& one = instance()) *one = T{};
    }

private:
    static std::unique_ptr<T>& instance() {
        static std::unique_ptr<T> one;
        return one;
    }
};
