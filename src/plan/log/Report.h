#pragma once
// Opens a popup with the new entries of the defence log, at most three, when there are unread attacks. Belongs in the interface of the camp
// and of the plan editor.
#include "engine/object/Component.h"

#include <vector>

class Report : public Component
{
public:
    void Start() override;

    /// Opens the popup for unread attacks, unless something more urgent is going on.
    static void ShowReportDisplay();

private:
    static Routine UpdateReportDisplay();
    static bool CanShow();

    BOOST_DESCRIBE_CLASS(Report, (Component), (), (), ())
};

/// Lets buttons show or hide a part of a screen.
class ReportSwitch : public Component
{
public:
    std::vector<Ref<SceneObject>> m_reportUI;

    void ShowReport(bool p_show);

private:
    BOOST_DESCRIBE_CLASS(ReportSwitch, (Component), (m_reportUI, ShowReport), (), ())
};
