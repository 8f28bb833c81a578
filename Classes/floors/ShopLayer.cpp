#include "Classes/floors/ShopLayer.h"

#include "engine/system/VideoAds.h"

ShopLayer::ShopLayer() : Floor(0) { buildWalls(); }

bool ShopLayer::isAdCached() { return engine::videoAds().status("v4vc") == engine::VideoAds::Status::Ready; }
