#pragma once

#include "Classes/avatar/Person.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/minigames/sports/Rules.h"

#include <list>

// What the four sport floors share: visitors who pace until they are tapped or tire of it, the help of
// friends, the signs, and the frame of the owner's game. Places are those of the object layer.
class SportFloor : public GameFloor {
public:
    // Who takes one of the storey's places. It is read from who is there, so it cannot drift.
    virtual int visitorCount() const { return int(visitors.size()); }
    bool isEnterableInFloor() const { return visitorCount() < maxCustomer; }
    int maxCustomer = 5;

    void tick(float dt) override;
    void widened() override;

protected:
    explicit SportFloor(const FloorData& record);
    ~SportFloor() override;
    void onExit() override;

    // --- Equipment
    // Puts up that of `equipped`, in place of the last.
    virtual void changeItem() = 0;
    // A picture that goes with the next change.
    engine::Sprite* equip(std::string_view picture, const engine::Placing& placing);
    // The width that the equipment is for. The storey's own is ahead of it while the new tiles are awaited.
    int equipped;

    // --- Visitors
    struct Visitor {
        engine::Ref<Person> figure;
        Card card;
        engine::Ref<engine::Node> ready{}, helper{}; // its bubbles
        std::string helpUuid{};
        bool leaving = false, queued = false;
        int aloneSpot = -1; // where it practises by itself
    };
    static constexpr float shortStay = 35; // seconds, of one who only looks around
    std::list<Visitor> visitors;           // in the order in which they came
    void saveAvatar(Guest guest) override;
    void saveAvatar_2(Guest guest) override { saveAvatar(std::move(guest)); }
    virtual void dress(Visitor&) {}
    // Whoever is keen has come to play, and waits for a tap.
    virtual void beginStay(Visitor& visitor, bool keen);
    // Visitors stand still while they are hidden, and stay the longer.
    void showObjects(bool visible) override;
    // Unless it plays or queues by then.
    void after(float seconds, Visitor& visitor, std::function<void(Visitor&)> step);
    void leaveAfter(float seconds, Visitor& visitor);
    void enqueue(Visitor& visitor);
    // It is none of the visitors any more; the figure stays where it is, without bubbles.
    Visitor take(Visitor& visitor);
    int staying() const;
    bool lovesIt(const Card& guest) const { return sports::hasHobby(guest, getVozazi()); }

    // --- Taps
    // In the own building; true when the tap is used up.
    virtual bool tapVisitors(engine::Vec2 place) = 0;
    // In a friend's, while a help is left.
    virtual void helpVisitors(engine::Vec2 place) = 0;
    virtual void tapStartButton() {}
    // A game is in the way of the widening's signs, and the tap ends here.
    virtual bool refusesWork(engine::Vec2) { return false; }
    std::vector<Visitor*> visitorsAt(engine::Vec2 place);
    Visitor* readyVisitorAt(engine::Vec2 place);
    // Thanks the friend whose bubble it carries, if there is one; then it is ready to play.
    bool collectHelp(Visitor& visitor);
    void giveHelp(engine::Vec2 place);

    // --- What a play shows and brings
    void flashOver(const Visitor& visitor);
    void pay(sports::Pay earned, engine::Vec2 place); // in the own building
    engine::Sprite* sayHobby(engine::Node& speaker, float scale = 1, float seconds = 2.5f);
    void alertAlreadyPlaying() const;

    // --- The owner's game
    // Takes a heart and brings the storey into view; until the end only `press` hears touches, those on this
    // storey. False, with the notice, without a heart.
    bool beginOwnersGame(std::function<void(engine::Vec2)> press);
    void endOwnersGame();

private:
    void admitVisitors(float dt);
    bool showHelp(Visitor& visitor);
    void showReady(Visitor& visitor);
    void moveOut(Visitor& visitor);
    void tapped(engine::Vec2 place) override;

    std::vector<engine::Ref<engine::Sprite>> itemList_;
    float personTimer_ = 0, consumerTimer_ = 0;
    bool readyBubblesOff_ = false; // no help can be given here
    Hold ownersGame_;
    engine::ListenerId gameTouches_{};
};
