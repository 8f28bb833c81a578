#pragma once

// Counted objects and the handles to them. An object that nobody holds lives to the end of the frame, so a
// plain pointer is always safe within one frame: a node may remove itself, or its whole scene, and go on.
// Counted objects belong to the game's thread.

#include <cstddef>
#include <memory>
#include <utility>

namespace engine {

class Counted {
public:
    Counted(const Counted&) = delete;
    Counted& operator=(const Counted&) = delete;

    void keep() { ++holders_; }
    void letGo();

    // True once the object's work is over although it still exists, as a node's that has left its scene.
    // Answers and calls meant for it are then dropped.
    virtual bool gone() const { return false; }

protected:
    Counted();
    virtual ~Counted();

private:
    template<class T> friend class Weak;
    friend void releaseUnheld();

    // Shared with the weak handles; the object clears the pointer when it goes.
    const std::shared_ptr<Counted*>& life() const;

    int holders_ = 0;
    bool listed_ = false; // waits in the list that releaseUnheld walks
    mutable std::shared_ptr<Counted*> life_;
};

// Deletes every object that nobody holds. The loop calls it at the end of each frame.
void releaseUnheld();

// Keeps an object alive.
template<class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) {
        if (object_) object_->keep();
    }
    Ref(const Ref& other) : Ref(other.object_) {}
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template<class U> Ref(const Ref<U>& other) : Ref(other.get()) {}
    ~Ref() {
        if (object_) object_->letGo();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }

    T* get() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }
    operator T*() const { return object_; }

private:
    T* object_ = nullptr;
};

// Finds an object for as long as it exists, without keeping it alive.
template<class T> class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* object) : life_(object ? object->life() : nullptr) {}

    T* get() const { return life_ ? static_cast<T*>(*life_) : nullptr; }
    T* operator->() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }
    // True when the handle never pointed to anything; an empty one is not the same as one whose object went.
    bool blank() const { return !life_; }

private:
    std::shared_ptr<Counted*> life_;
};

// The one way to make a counted object.
template<class T, class... Args> T* make(Args&&... args) { return new T(std::forward<Args>(args)...); }

} // namespace engine
