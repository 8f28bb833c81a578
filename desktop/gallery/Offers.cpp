/*
 * Puts the diamond shop's layer straight on the stage, with no preparation.
 */
#include "Classes/Menu/offers/IAPPopupLayer.h"
#include "desktop/gallery/Gallery.h"

namespace gallery {

static const Page offers{
    "Offers", {{"diamond shop", [](engine::Node& stage) { stage.add(engine::make<IAPPopupLayer>()); }}}};

} // namespace gallery
