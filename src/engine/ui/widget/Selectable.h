#pragma once
// Base class of buttons and other controls: whether they can be used, and how they show their state.
//
// m_interactable can be set at any time; the look follows by itself. Subclasses ask CanBeUsed() before they act.
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerEvents.h"

#include <boost/describe/enum.hpp>

class Sprite;

enum class SelectableState
{
    Normal,
    Pressed,
    Selected,
    Disabled
};

enum class Transition
{
    None,
    ColorTint,  ///< multiplies the graphic's colour
    SpriteSwap, ///< shows another sprite; the normal one where none is given
};
BOOST_DESCRIBE_ENUM(Transition, None, ColorTint, SpriteSwap)

class Selectable : public UiComponent,
                   public IPointerDown,
                   public IPointerUp,
                   public IPointerEnter,
                   public IPointerExit
{
public:
    bool m_interactable = true;
    Ref<Graphic> m_targetGraphic; ///< shows the state; by default the object's own
    Transition m_transition = Transition::ColorTint;
    Color m_pressedColor{0.78f, 0.78f, 0.78f, 1};
    Color m_selectedColor;
    Color m_disabledColor{0.6f, 0.6f, 0.6f, 0.7f};
    std::shared_ptr<Sprite> m_pressedSprite, m_selectedSprite, m_disabledSprite;
    float m_fadeDuration = 0.08f; ///< seconds from one look to the next
    float m_pressedScale = 1;     ///< factor for the object's scale while it is pressed; _leastScale can keep it larger

    void LateUpdate() override;
    void OnDisable() override;

    /// Whether the control is running and interactable, and no CanvasGroup at or above it forbids its use.
    bool CanBeUsed() const;
    SelectableState State() const;
    bool IsSelected() const;
    /// The graphic that shows the state; null when there is none.
    Graphic* TargetGraphic() const;

    void OnPointerDown(const PointerEvent& p_event) override;
    void OnPointerUp(const PointerEvent& p_event) override;
    void OnPointerEnter(const PointerEvent& p_event) override;
    void OnPointerExit(const PointerEvent& p_event) override;

private:
    void ShowPress(float p_seconds);
    void ShowColor(const Color& p_color, float p_seconds);
    void ShowSprite(const std::shared_ptr<Sprite>& p_sprite);

    bool _pressed = false, _touched = false;
    bool _shown = false;
    float _press = 0;      ///< 0 to 1: how far it is pushed in
    float _leastScale = 0; ///< smallest scale at which the pressing finger is still on the object
    glm::vec3 _freeScale{1};
    Color _fadeFrom, _fadeTo;
    float _fade = 1;
    std::shared_ptr<Sprite> _normalSprite, _swappedSprite;

    BOOST_DESCRIBE_CLASS(Selectable, (UiComponent),
                         (m_interactable, m_targetGraphic, m_transition, m_pressedColor, m_selectedColor, m_disabledColor, m_pressedSprite,
                          m_selectedSprite, m_disabledSprite, m_fadeDuration, m_pressedScale),
                         (), ())
};
