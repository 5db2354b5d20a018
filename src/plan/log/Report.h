#pragma once
// Tells a player who comes back, or is at home, of new attacks on him: a popup with the last three, once for each arrival.
// Stands in the interface of the camp and of the plan editor.
#include "engine/object/Component.h"

#include <vector>

class Report : public Component
{
public:
    void Start() override;

    /// When there is something new, and nothing in its way.
    static void ShowReportDisplay();

private:
    static Routine UpdateReportDisplay();
    static bool CanShow();

    BOOST_DESCRIBE_CLASS(Report, (Component), (), (), ())
};

/// Shows or hides a part of a screen from its buttons.
class ReportSwitch : public Component
{
public:
    std::vector<Ref<SceneObject>> m_reportUI;

    void ShowReport(bool p_show);

private:
    BOOST_DESCRIBE_CLASS(ReportSwitch, (Component), (m_reportUI, ShowReport), (), ())
};
