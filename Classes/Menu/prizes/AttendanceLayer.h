#pragma once

#include "Classes/data/records/Attendance.h"
#include "Classes/ui/UpperLayer.h"

// The calendar of the month's gifts. It stamps the days attended, and hands over today's gift as it opens.
class AttendanceLayer : public UpperLayer {
public:
    AttendanceLayer();

protected:
    void onEnter() override;
    void backPressed() override;

private:
    void addNotices();
    void addCells();
    void createItems();
    void giveItem(const Attendance::attendance_struct& day, int date);
    void closeInfoBox();
    // A green button whose pictures' names go on with "1.png" and "2.png".
    Control& addConfirm(engine::Node& on, const std::string& pictures, engine::Vec2 place, float textSize);

    engine::Sprite* bgSprite_;               // its cells are tagged with their numbers
    engine::Sprite* infoBoxPanel_ = nullptr; // while it shows today's gift
};
