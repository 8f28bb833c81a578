/*
 * Shows one of two amounts from StoreVal and reads it anew on a timer, so code that changes the
 * money needn't tell the bar.
 */
#include "Classes/ui/widgets/MoneyBar.h"

#include "Classes/StoreVal.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

MoneyBar::MoneyBar(Currency currency, float margin)
    : Sprite(pictures().file(currency == gold ? "UI/MainUI/GoldBar.png" : "UI/MainUI/CashBar.png")) {
    Label* amount = put(styledLabel("", {.size = 24, .color = white}),
                        {.at = {size().w - margin, size().h / 2 + 2.5f}, .anchor = byRight});
    const auto follow = [amount, currency](float) {
        const StoreVal& store = *StoreVal::shared();
        amount->setText(std::to_string(currency == gold ? store.TotalMoney : store.Cash));
    };
    // Fills in the number at once; the label would otherwise stay empty until the timer first
    // runs.
    follow(0);
    schedule("follow", 0, follow);
}
