#pragma once
// The window in which the player chooses the hero and the troops of a squad: one of the attack army in the camp, or one of the plan that is
// edited. Each choice changes the squad at once.
//
// At most one is open. When it closes, a squad without a hero or without a type of troop is removed.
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
    Ref<SceneObject> m_addHero;        ///< panel of the heroes
    Ref<SceneObject> m_addTroop;       ///< panel of the troops; only one of the two is shown
    Ref<SceneObject> m_DeleteButton;   ///< shown for an existing squad; optional
    Ref<SceneObject> m_HeroBackButton; ///< from the heroes back to the troops
    Ref<SceneObject> m_HeroInfoButton;
    Ref<Text> m_titleHero, m_titleTroop; ///< optional

    // --- Opening ---
    /// Creates a squad and first shows the heroes. During the tutorial, only its first step allows this.
    static void NewSquad(TeamPlayer p_team, const glm::vec3& p_position, int p_index);
    /// Opens an existing squad. Does nothing during the tutorial. By value, because closing another squad changes the list.
    static void EditSquad(std::shared_ptr<Squad> p_squad);
    /// The open editor. If there is none, calls CloseAllPopups and opens one. Null without its template.
    static EditSquadSystem* Instance();
    static void PreloadPrefab();

    // --- State ---
    /// Null while the editor is closed.
    static std::shared_ptr<Squad> SquadEdited();
    /// Whether the editor was opened for an existing squad.
    static bool EditMode();
    /// Whether the player is in the camp, where the editor changes the attack army.
    static bool IsInCamp();
    /// Whether one of its two panels is visible.
    static bool Displayed();

    // --- The panels ---
    static void SelectHero();
    static void SelectTroop();
    void ActionSelectHero(bool p_backButtonEnable);
    /// Shows the troops. In EditMode(), closes the window instead.
    void ActionSelectTroop();
    void ActionBack();

    // --- Closing ---
    void ActionClose() { Close(true); }
    static void RemoveSquadEdited();
    void RemoveSquad();
    /// For scene changes, which destroy the window without closing it: removes a squad that closing would remove, and plays no lesson.
    static void RemoveIncompleteSquad();
    /// p_closePopup: false when the popup is closing already.
    static void Close(bool p_closePopup);
    /// Called by PopupSystem.
    void OnPopupClose() { Close(false); }

private:
    /// Closes the open squad. Returns its index, or -1 without one.
    static int CloseForAnother();
    void UpdateTitles();
    void DropSquad();
    void TeachCapacity();
    void EndEditing();
    void PlayLesson(const std::shared_ptr<SequenceData>& p_lesson, const Value& p_context);

    static inline Ref<EditSquadSystem> _instance; ///< the open window, never the copy that PrefabPreloader makes

    std::shared_ptr<Squad> _squadEdited;
    TeamPlayer _editTeam = TeamPlayer::Passive;
    bool _choosingTroop = false; ///< the troops have been shown
    bool _editMode = false;

    BOOST_DESCRIBE_CLASS(EditSquadSystem, (Component),
                         (m_addHero, m_addTroop, m_DeleteButton, m_HeroBackButton, m_HeroInfoButton, m_titleHero, m_titleTroop,
                          ActionSelectHero, ActionSelectTroop, ActionBack, ActionClose, RemoveSquadEdited, OnPopupClose),
                         (), ())
};
