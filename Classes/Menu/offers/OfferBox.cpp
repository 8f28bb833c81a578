/*
 * Builds the boxes that ask or tell something about a package, from a `Content` and an optional
 * function for the confirm button. `showIfGranted` uses the same box for a granted package, with
 * the back key off, and its confirmation restarts the game.
 */
#include "Classes/Menu/offers/OfferBox.h"

#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Packages.h"
#include "Classes/ui/Restart.h"
#include "engine/system/Log.h"

using namespace engine;

OfferBox* OfferBox::show(Node& over, const Content& content, Confirmed confirmed) {
    return over.put(make<OfferBox>(content, std::move(confirmed)), {.z = 500000});
}

OfferBox::OfferBox(const Content& content, Confirmed confirmed) : mustConfirm_(content.mustConfirm) {
    auto* panel = make<DialogPanel>();
    add(panel);
    Label* title = panel->setTitle(textOf(content.title));
    // The title's place is the panel's own unless `middleTitle` is set; then it is centred across,
    // and its height stays.
    if (content.middleTitle) {
        title->setAnchor(0.5f, 0.5f);
        title->setX(panel->middle().x);
    }
    Label* text = panel->setText(content.text, content.place);
    text->setFont(text->font(), content.size);
    if (content.price) panel->setPrice(*content.price);

    // A lone confirm button stands in the middle; with a cancel button beside it, it moves to its
    // usual place.
    const Vec2 place = content.cancel ? DialogPanel::confirmPlace : panel->middle();
    // A given function replaces the closing, so it has to close the box itself if the box is to
    // go.
    controls.add(
        panel->addConfirm([this, confirmed] { confirmed ? confirmed(*this) : close(modeKept); }, place));
    if (content.cancel) controls.add(panel->addCancel([this] { close(modeKept); }));
}

void OfferBox::backPressed() {
    if (!mustConfirm_) close(modeKept);
}

// The restart comes after the notice is marked as told and the options and cabinet are dealt with.
static void restartWithPackage(bool monthly) {
    packages::told();
    Cabinet::shared()->update_option_data();
    Cabinet::shared()->removeAllButNeeded();
    restartGame();
    log("%s", monthly ? "complete_buy_monthly_package" : "complete_buy_start_package");
}

// May be called over and over: the box carries a fixed name, and as long as a child of that name
// exists no second one is opened.
bool OfferBox::showIfGranted(Node& over) {
    constexpr const char* name = "package granted";
    const auto kind = packages::granted();
    if (!kind || over.child(name)) return false;
    const bool monthly = kind == PackageKind::Monthly;
    show(over,
         {.text = textOf(monthly ? "complete_monthly_package" : "complete_start_package"),
          .mustConfirm = true},
         [monthly](OfferBox&) { restartWithPackage(monthly); })
        ->setName(name);
    return true;
}
