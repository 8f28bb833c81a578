#pragma once

#include "Classes/Menu/offers/PackagePopup.h"

// The two packages that a player is offered for seven days from the first sign-in.
class StartUpPackageLayer : public PackagePopup {
public:
    // In the largest whole unit; empty when less than a second is left.
    static std::string timeLeftText(double seconds);

protected:
    void onEnter() override;

private:
    void listed() override;
    void addOffers() override;
    void tick_UpdateTime();
    void offer(int package);

    std::vector<engine::Label*> countdowns_;
};
