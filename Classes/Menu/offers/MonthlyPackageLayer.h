#pragma once

#include "Classes/Menu/offers/PackagePopup.h"

// The monthly packages: the first on a banner for who has never had one, and after that all three.
class MonthlyPackageLayer : public PackagePopup {
protected:
    void onEnter() override;

private:
    void load();
    void addOffers() override;
    void addAllThree();
    void offer(int type);
};
