#pragma once

// Trial sheets for a book that scrolls: twenty rows of five pictures, of which about one in four is missing
// from the collection. They fill the container anew, and move it so that the first rows show. No
// screen uses them.

namespace engine {
class Node;
}

void load_collection_item(engine::Node& pageContainer); // the first furniture of the shop
void load_collection_card(engine::Node& pageContainer);
