/*
 * Loads the card tables, sets the counter of a seasonal event to a chosen count and then opens the
 * layer of that event on the stage.
 */
#include "Classes/Menu/events/CountingEventLayer.h"
#include "Classes/data/rules/SeasonalEvents.h"
#include "desktop/gallery/Gallery.h"

using namespace engine;

namespace gallery {

static Show rewards(std::string name, SeasonalEvent::Kind kind, int count) {
    return {std::move(name), [=](Node& stage) {
                loadCards(stage, [&stage, kind, count] {
                    const SeasonalEvent& event = seasonalEvent(kind);
                    // The counter is set before the layer is made, so that the layer finds the new
                    // count from the start.
                    event.setCounter(event.progress, count);
                    stage.add(make<CountingEventLayer>(event));
                });
            }};
}

static const Page events{"Events",
                         {
                             rewards("wreath, complete", SeasonalEvent::Wreath, 20000),
                             rewards("clean-up, complete", SeasonalEvent::NewYear, 4500),
                         }};

} // namespace gallery
