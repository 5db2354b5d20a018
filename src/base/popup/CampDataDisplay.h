#pragma once
// Shows a camp's name and troop in its popup, and opens the popup of that troop.
#include "engine/object/Component.h"

#include <memory>

class Image;
class Text;
struct CampData;
struct CampEvolution;

class CampDataDisplay : public Component
{
public:
    Ref<Text> m_name;
    Ref<Image> m_unitImage;

    void SetCampData(const std::shared_ptr<CampData>& p_campData, const std::shared_ptr<CampEvolution>& p_campUpgrade);
    /// Called by the information button. Does nothing during the tutorial.
    void OpenUnitInfo();

private:
    void UpdateDisplay();

    std::shared_ptr<CampData> _campData;
    std::shared_ptr<CampEvolution> _campUpgrade; ///< the level; may be null

    BOOST_DESCRIBE_CLASS(CampDataDisplay, (Component), (m_name, m_unitImage, OpenUnitInfo), (), ())
};
