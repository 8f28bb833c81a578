/*
 * Runs the popup in which the player picks a hair colour or a tan, sees it on a figure and pays
 * for it. A tapped tile sets `selectedColor_` and tints the figure; the button then leads to a
 * notice if the colour is already worn, to a question about a ticket if there is one, or else to
 * one about the price. Both ways of paying end in `treat`, which hands the colour to the salon.
 * The boxes and payments read `selectedColor_` unchecked, so they must be reached through
 * `askToPay`.
 */
#include "Classes/Menu/shop/BeautyLayer.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/data/rules/Stock.h"
#include "Classes/floors/ShopLayer.h"
#include "Classes/ui/widgets/ClippedList.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "Classes/ui/widgets/PriceTag.h"

using namespace engine;

namespace {

constexpr Color ink{45, 19, 27};

// All that differs between the two treatments on this page. The first pair of box texts is for the
// question before paying, the second for the notice about a colour already worn.
struct Page {
    const char *title, *caption;
    const char *boxTitle, *question, *wornTitle, *worn;
    float width; // of the window over the colours
    // Recolours the figure by the number of the colour.
    void (Person::*tint)(int);
};

// The pages are static, so the reference stays valid for every caller.
const Page& pageOf(Treatment treatment) {
    // clang-format off
    static constexpr Page dyeing{"UI/Dialog/Beauty/Title_Hairdyeing", "beauty_hair_dye",
        "beauty_hair_dye_info", "luxury_dye_notice", "beauty_check_color_hair", "luxury_dye_already",
        717, &Person::changedHairColor};
    static constexpr Page tanning{"UI/Dialog/Beauty/Title_Tanning", "beauty_tan",
        "beauty_tanning", "luxury_tan_notice", "beauty_check_color_tanning", "luxury_tan_already",
        720, &Person::changedSkinColor};
    // clang-format on
    return treatment == Treatment::dyeing ? dyeing : tanning;
}

// `kind` indexes the table unchecked and must be 0 to 3. The same number finds the player's count
// in `mi_beauty_ticket`.
Sprite* ticketIcon(int kind) {
    static constexpr const char* names[] = {"Hair_N", "Hair_P", "Tanning_N", "Tanning_P"};
    return sprite(std::string("UI/Dialog/Mail/Icon_") + names[kind] + ".png");
}

Sprite* tileOf(beauty::Color color) {
    Sprite* tile = sprite("UI/Dialog/Beauty/Hairshop_ItemTab.png");
    tile->put(styledLabel(std::to_string(color.price().amount), {.size = 25, .color = ink}),
              {.at = {142, 29.5f}, .anchor = byRight, .z = 10});
    // Premium colours are priced in cash and the others in coins; the ticket below follows the
    // same distinction.
    tile->put(sprite(color.premium() ? "UI/Dialog/UnderGroundingShop/Icon_Cash.png"
                                     : "UI/Dialog/UnderGroundingShop/Icon_Coin.png"),
              {.at = {28, 29.5f}, .scale = 0.7f});
    tile->put(ticketIcon(beauty::ticketKind(color.treatment, color.premium())),
              {.at = {55, 131.5f}, .z = 11, .scale = 0.6f});
    tile->put(sprite(color.swatch()), {.at = {85, 101.5f}});
    tile->put(styledLabel(color.name(), {.size = 25, .color = ink, .outline = white, .outlineWidth = 3}),
              {.at = {85, 173.5f}});
    return tile;
}

// A question about a colour; without `yes` a notice. A yes leaves it open, until it goes with its popup.
class ColorBox : public TapPopup {
public:
    // With `yes` the two buttons stand 120 to either side of the middle, at 520 and 760; a notice
    // has only the cancel button, at 640. The name of the colour takes the place of "@@@" in the
    // text.
    ColorBox(const char* title, const char* text, beauty::Color color, Tapped yes = nullptr)
        : TapPopup(sounds::menuClick) {
        add(panel);
        panel->setTitle(textOf(title))->setX(45);
        panel->setText(textOf(text, {{"@@@", color.name()}}), {340, yes ? 245.0f : 215.0f})
            ->setTextColor(ink);
        addButton(*this, "UI/Dialog/Button_Gray_5_", textLabel("general_cancel", rimmed(32, {51, 47, 38})),
                  {.at = {yes ? 520.0f : 640.0f, 235}, .z = 2}, [this] { close(); });
        if (yes)
            addButton(*this, "UI/Dialog/Button_Green_1_", textLabel("general_confirm", rimmed(32, leafInk)),
                      {.at = {760, 235}, .z = 2}, std::move(yes));
    }

    // Open to callers, who put the price or the ticket on it. Its initializer runs before the
    // constructor's body, which can therefore use it at once.
    DialogPanel* const panel = make<DialogPanel>();
};

} // namespace

// --- The page

BeautyLayer::BeautyLayer(ShopLayer& shop, Treatment treatment)
    : TapPopup(sounds::menuClick), shop_(&shop), treatment_(treatment) {
    const Page& page = pageOf(treatment);
    put(sprite("UI/Dialog/Beauty/BeautyShop_BG_1.png"), {.at = screenMiddle});
    put(sprite(inLanguage(page.title)), {.at = {135, 605}, .anchor = byLeft});
    addCross(*this, {.at = {1159, 615}, .z = 6}, 127, [this] { exitBeautyLayer(); });
    addButton(*this, "UI/Dialog/Button_Green_1_", textLabel(page.caption, rimmed(32, leafInk)),
              {.at = {265, 140}, .z = 10}, [this] { askToPay(); });
    getAvatar();
    addTickets(false, 175);
    addTickets(true, 295);
    addTiles();
}

void BeautyLayer::getAvatar() {
    // Kept so that `choose` can tint this figure as a preview.
    avatar_ = put(dressedFigure(playerLook(), 0.8f), {.at = {265, 248}, .z = 3});
    put(styledLabel(StoreVal::shared()->nickname, rimmed(32, ink, true)), {.at = {267, 500}, .z = 3});
}

void BeautyLayer::addTickets(bool premium, float x) {
    const int kind = beauty::ticketKind(treatment_, premium),
              count = StoreVal::shared()->mi_beauty_ticket[kind];
    put(ticketIcon(kind), {.at = {x, 223}, .z = 4, .scale = 0.4f});
    // Counts up to 99 are written out; 100 and more become ":99+".
    put(styledLabel(count > 99 ? ":99+" : ":" + std::to_string(count), rimmed(32, black)),
        {.at = {x + 25, 223}, .anchor = byLeft, .z = 4});
}

// The list fills column by column; normal colours make the upper row, premium ones the lower.
void BeautyLayer::addTiles() {
    auto* list = make<ClippedList>(ClippedList::Layout{.window = {416, 107, pageOf(treatment_).width, 425},
                                                       .axis = ScrollView::Axis::Horizontal,
                                                       .pitch = {180, 214},
                                                       .first = {90, 108},
                                                       .lanes = 2});
    add(list, 6);
    // Halving takes an even count for granted. With ten colours there are five columns: the first
    // holds numbers 1 and 6, the second 2 and 7, and so on to 5 and 10.
    const int columns = beauty::colorCount(treatment_) / 2;
    for (int column = 1; column <= columns; ++column)
        for (const int number : {column, columns + column}) {
            const beauty::Color color{treatment_, number};
            // The order of the `append` calls decides the place of a tile, upper lane before
            // lower. The colour is captured by value, as it ends with this turn of the loop.
            controls.add(
                {.picture = list->append(tileOf(color)), .tapped = [this, color] { choose(color); }});
        }
}

void BeautyLayer::choose(beauty::Color color) {
    // Only remembers and previews the colour. Choosing another replaces it, and nothing is paid
    // before the button is used.
    selectedColor_ = color;
    (avatar_->*pageOf(treatment_).tint)(color.number);
}

void BeautyLayer::exitBeautyLayer() {
    // Leaving without a treatment: the salon is told which one was broken off before the popup
    // closes.
    shop_->salon.walkOff(treatment_);
    close();
}

// --- Paying

void BeautyLayer::askToPay() {
    // Until a tile has been tapped there is nothing to pay for, and the button does nothing.
    if (!selectedColor_) return;
    const Page& page = pageOf(treatment_);
    // This test comes before any payment, so neither a ticket nor money goes on a colour the
    // player already has.
    if (selectedColor_->isWorn()) return add(make<ColorBox>(page.wornTitle, page.worn, *selectedColor_), 10);
    const auto ticket = selectedColor_->ticket();
    // A ticket is offered first; the price is asked at once only when there is none.
    ticket ? info_Box_fromGift(*ticket) : info_Box();
}

void BeautyLayer::info_Box() {
    const Page& page = pageOf(treatment_);
    // The box is still open while `payWithMoney` runs. If the money is refused it stays, and
    // otherwise it goes when `treat` closes the popup.
    auto* box = make<ColorBox>(page.boxTitle, page.question, *selectedColor_, [this] { payWithMoney(); });
    add(box, 10);
    box->panel->put(priceTag(selectedColor_->price(), {-19.5f, -1}), {.at = {330, 165}});
}

// Who keeps the ticket is asked for the money instead.
void BeautyLayer::info_Box_fromGift(int ticket) {
    const Page& page = pageOf(treatment_);
    auto* box = make<ColorBox>(page.boxTitle, page.question, *selectedColor_, [this, ticket] {
        // One ticket of this kind is taken off, and the treatment follows without touching the
        // money.
        stock::changeTickets({{ticket, -1}});
        treat();
    });
    // A yes does not close the box, so the question about the price follows only when this one is
    // dismissed.
    box->closed = [this] { info_Box(); };
    add(box, 10);
    box->panel->put(ticketIcon(ticket), {.at = {320, 170}, .z = 1, .scale = 0.75f});
    box->panel->put(styledLabel("x1", rimmed(32, ink)), {.at = {390, 160}, .anchor = byRight, .z = 3});
}

void BeautyLayer::payWithMoney() {
    const Purchase treatment{.price = selectedColor_->price()};
    // The check comes before `pay`: when something is lacking, the player is told, nothing is
    // taken, and the popup stays open with the colour still chosen.
    if (const auto lack = treatment.refusal()) return void(InfoBox::showLack(*building(), *lack));
    treatment.pay();
    treat();
}

// The show gives the building its mode back.
void BeautyLayer::treat() {
    // The colour is handed over before closing, since `selectedColor_` belongs to this popup.
    shop_->salon.colorSelected(*selectedColor_);
    close(modeKept);
}
