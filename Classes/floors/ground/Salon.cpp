/*
 * Moves the player's figure between the storeys and the ground shop and leads it through a
 * treatment. It strolls after enter, is seated by takePlace, and colorSelected starts the show,
 * whose end calls finished to store the colour and send the figure walking again. shopAvatar_
 * holds the figure weakly, so figure() can be null, and busy_ tells that chair or booth is in use.
 * What differs between dyeing and tanning is kept in one Service each.
 */
#include "Classes/floors/ground/Salon.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/avatar/Speech.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/ShopLayer.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/ground/SalonShows.h"
#include "Classes/ui/CustomScrollView.h"
#include "Classes/ui/Discard.h"

using namespace engine;

namespace {

struct Service {
    const char* key; // of the colour, on the servers
    // A pointer to the member lets finished store either colour with the same line.
    int UserData::*color;
    int condition;
    int lane;    // of the stroll afterwards
    float viewX; // at which it is seen
    void (*show)(const Sitting&);
};

const Service& serviceOf(Treatment treatment) {
    static constexpr Service dyeing{"hair_color", &UserData::hair_color_index, condition::hairDyed, 2, -600,
                                    playDyeing};
    static constexpr Service tanning{"skin",     &UserData::skin_index, condition::skinTanned, 5, -730,
                                     playTanning};
    return treatment == Treatment::dyeing ? dyeing : tanning;
}

} // namespace

// --- Coming and going

Person* Salon::figure() const { return shopAvatar_.get(); }

void Salon::stepIn() {
    if (!shop_.building()->storeys().playerFigure()) return;
    quests::count(condition::salonEntered);
    enter();
}

// A figure still in the shop is discarded and the one on the storeys removed before the new one is
// put here, so that the player isn't seen twice.
void Salon::enter() {
    playerLeft();
    shop_.building()->storeys().player.remove();
    shopAvatar_ = playerFigure();
    shop_.objectLayer()->add(figure(), strollingZ);
    figure()->startWalkAnim(5, 1, false);
    say(*figure(), textOf("mumble_33"), {.z = 10});
}

void Salon::playerLeft() {
    discard(shopAvatar_);
    busy_ = false;
}

// Needs a figure in the shop, as it is used without a check.
void Salon::takePlace(Treatment treatment) {
    const Boutique& boutique = shop_.boutique;
    Person& guest = *figure();
    busy_ = true;
    guest.setStopAnim();
    if (treatment == Treatment::tanning) {
        const auto [w, h] = boutique.tanningBody->size();
        guest.rootNode()->setScaleX(-storeyScale);
        // The booth's position is its upper right corner, so its size is taken off again. With the
        // booth's middle at 1790 and its bottom at 54, the guest comes to (1690, 36).
        guest.setPosition(boutique.tanningBody->position() - Vec2{100 + w / 2, 18 + h});
    } else {
        guest.rootNode()->setScaleX(storeyScale);
        guest.setPosition(boutique.permBody->position() - Vec2{60, 7.5f});
        guest.setSitAction();
    }
}

void Salon::comeFromAfar(Treatment treatment) {
    enter();
    Building& building = *shop_.building();
    building.setMode(modeBuilding);
    building.storeys().bringIntoView(1, 1, serviceOf(treatment).viewX);
    building.storeys().view().setY(70);
    takePlace(treatment);
    // This replaces the height from takePlace, which is 46.5 for the chair, with 54.
    if (treatment == Treatment::dyeing) figure()->setPosition(1530, 54);
}

void Salon::walkOff(Treatment treatment) {
    // Cleared before the check, so chair or booth are free again even when the figure has gone.
    busy_ = false;
    if (!figure()) return;
    figure()->setStopAnim();
    figure()->restoreAvatar();
    figure()->rootNode()->setScaleX(-storeyScale);
    figure()->setZ(strollingZ);
    figure()->startWalkAnim(serviceOf(treatment).lane, 1, true);
}

// --- The treatment

void Salon::colorSelected(beauty::Color color) {
    // A shop that was open over the salon has fetched the figure.
    if (!figure()) comeFromAfar(color.treatment);
    const Service& service = serviceOf(color.treatment);
    Query("update_user_info?").user().add(service.key, color.number).send({.dispensable = true});
    quests::count(service.condition); // it is paid for, also when the player leaves during the show
    shop_.building()->setMode(modePopup);
    service.show({shop_.boutique, *figure(), color, [this, color] { finished(color); }});
}

void Salon::finished(beauty::Color color) {
    const Service& service = serviceOf(color.treatment);
    // The new colour is stored before walkOff restores the figure's look, and the change is
    // flagged before it is recorded.
    StoreVal::shared()->*service.color = color.number;
    shop_.building()->setMode(modeBuilding);
    walkOff(color.treatment);
    session().changed.look = true;
    session().recordChanged();
}
