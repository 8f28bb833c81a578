#include "Classes/start/Door.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/net/Request.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/Loop.h"
#include "engine/scene/Layer.h"

using namespace engine;

static void load_current_time(Layer& building) {
    Query("get_time_stamp?").send({.owner = &building, .done = [](const std::string& time) {
                                       StoreVal::shared()->CurrentTime = double(toNumber64(time));
                                       if (Node* cover = loop().scene()->child("StartScene")) cover->remove();
                                   }});
}

void openBuilding(const std::string& player) {
    auto* building = make<ColorLayer>(Color{250, 232, 200});
    building->setName("building");
    Label* name = styledLabel(player, {.size = 60, .bold = true});
    name->setPosition(640, 400);
    Label* welcome = textLabel("general_welcome", {.size = 32});
    welcome->setPosition(640, 320);
    building->add(name);
    building->add(welcome);
    loop().scene()->add(building, 1, 1);
    load_current_time(*building);
}
