#pragma once

#include "Classes/floors/GameFloor.h"

#include <memory>

class Customers;
class Skills;
class Stands;
class Trash;

// A cooking shop. It is a front: each concern is an object of its own, and this says in which order they get
// their time and the player's taps.
class VozaziFloor : public GameFloor {
public:
    explicit VozaziFloor(const FloorData& record);

    Stands& stands() const { return *stands_; }
    Customers& customers() const { return *customers_; }
    Skills& skills() const { return *skills_; }
    Trash& trash() const { return *trash_; }

    // While a born salesman's skill lasts, all that is collected here is worth half as much again.
    int withSalesman(int gold) const;

    void checkUsableItem() override;
    void restoreGuests() override;
    void removeChairPersonCheck(const std::string& chairUuid) override;
    void removeCasherPersonCheck() override;
    void changeCharacter(const Look&) override;
    void TrashClear() override;

    void tick(float dt) override;
    void trashtick(float dt) override;

protected:
    ~VozaziFloor() override;
    void saveAvatar(Guest guest) override;
    void saveAvatar_2(Guest guest) override;
    void showObjects(bool visible) override;
    void tapped(engine::Vec2 place) override;

private:
    std::unique_ptr<Stands> stands_;
    std::unique_ptr<Customers> customers_;
    std::unique_ptr<Skills> skills_;
    std::unique_ptr<Trash> trash_;
    bool interactionPassDone_ = false;
    float waitCheckTimer_ = 0;
};
