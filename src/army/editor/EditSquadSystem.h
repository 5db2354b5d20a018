#pragma once
// The window in which the player gives a squad its hero and its troops: one of the attack army in the camp, or one of the
// plan that is edited. What he chooses changes the squad at once.
//
// There is one at most, and only NewSquad and EditSquad open it; the other questions may be asked at any time. Whatever
// closes the window ends the editing, and a squad that still lacks its hero or its troops is then dissolved.
#include "army/TeamPlayer.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>
#include <memory>

class SequenceData;
class Squad;
class Text;
class Value;

/// Another squad is open in the editor, or none.
struct SquadEditionSelectionEvent
{
};

class EditSquadSystem : public Component
{
public:
    Ref<SceneObject> m_addHero;        ///< the panel of the heroes
    Ref<SceneObject> m_addTroop;       ///< and that of the troops; one of them is shown
    Ref<SceneObject> m_DeleteButton;   ///< for a squad that was there before; may be absent
    Ref<SceneObject> m_HeroBackButton; ///< from the heroes to the troops
    Ref<SceneObject> m_HeroInfoButton;
    Ref<Text> m_titleHero, m_titleTroop; ///< may be absent

    // --- Opening ---
    /// On a new squad: asks for its hero first. Nothing in the tutorial, but for its first step.
    static void NewSquad(TeamPlayer p_team, const glm::vec3& p_position, int p_index);
    /// On an existing one. Nothing before the end of the tutorial. By value: closing another one changes the list of squads.
    static void EditSquad(std::shared_ptr<Squad> p_squad);
    /// The open editor. Opens one, in place of every other popup, when there is none; null without its template.
    static EditSquadSystem* Instance();
    /// Loads the window before it is needed.
    static void PreloadPrefab();

    // --- Asking ---
    /// Null without editor.
    static std::shared_ptr<Squad> SquadEdited();
    /// Whether it was opened on an existing squad.
    static bool EditMode();
    /// The attack army is edited in the camp, a plan on its own map.
    static bool IsInCamp();
    /// Whether it shows heroes or troops.
    static bool Displayed();

    // --- The panels ---
    static void SelectHero();
    static void SelectTroop();
    void ActionSelectHero(bool p_backButtonEnable);
    /// An existing squad has its troops: then there is nothing left to choose.
    void ActionSelectTroop();
    void ActionBack();

    // --- Closing ---
    void ActionClose() { Close(true); }
    static void RemoveSquadEdited();
    void RemoveSquad();
    /// p_closePopup: false when the window closes already.
    static void Close(bool p_closePopup);
    /// Told by the popup stack.
    void OnPopupClose() { Close(false); }

private:
    /// The number of the squad that was open, -1 without one.
    static int CloseForAnother();
    void UpdateTitles();
    void TeachCapacity();
    void EndEditing();
    void PlayLesson(const std::shared_ptr<SequenceData>& p_lesson, const Value& p_context);

    static inline Ref<EditSquadSystem> _instance; ///< the one on the screen, never the copy that warms up the template

    std::shared_ptr<Squad> _squadEdited;
    TeamPlayer _editTeam = TeamPlayer::Passive;
    bool _choosingTroop = false; ///< the troops have been shown
    bool _editMode = false;

    BOOST_DESCRIBE_CLASS(EditSquadSystem, (Component),
                         (m_addHero, m_addTroop, m_DeleteButton, m_HeroBackButton, m_HeroInfoButton, m_titleHero, m_titleTroop,
                          ActionSelectHero, ActionSelectTroop, ActionBack, ActionClose, RemoveSquadEdited, OnPopupClose),
                         (), ())
};
