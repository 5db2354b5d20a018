/*
 * Gathers the texts by which code addresses animation triggers, number and truth parameters, and
 * states, each as an AnimationId field with a default value. One constant object, reached through
 * Instance, carries them all, so callers read fields from it and keep no copies of the texts. A
 * field's prefix tells which kind of entry it is, but the text alone decides what gets addressed.
 * The texts follow no single pattern, so look one up here and don't derive it from the field name.
 */
#pragma once
// Names of animation parameters and states, for code. A name works with the animation controllers that spell it the same, letter by letter.
#include "engine/animation/AnimationId.h"

class APC
{
public:
    static const APC& Instance()
    {
        // Being constexpr, the object is built at compile time, so it is ready even for code that
        // runs during static initialisation, and its fields can't be changed through it. A new
        // field therefore needs an initialiser that is a constant expression.
        static constexpr APC instance;
        return instance;
    }

    // Triggers
    AnimationId TRIGGER_ATTACK_CLOSE = "triggerAttackClose";
    AnimationId TRIGGER_ATTACK_RANGE = "triggerAttackRange";
    AnimationId TRIGGER_INVOKE = "triggerInvoke";
    AnimationId TRIGGER_HURT = "triggerHurt";
    AnimationId TRIGGER_GET_UP = "triggerGetUp";
    AnimationId TRIGGER_IDLE_EVENT = "triggerIdleEvent";
    AnimationId TRIGGER_LAND = "triggerLand";
    AnimationId TRIGGER_UNFROZEN = "triggerUnfrozen";
    // The trigger texts from here on begin with a capital, those above with a small letter.
    AnimationId TRIGGER_ACTIVATION_EFFECT = "TriggerActivationEffect";
    AnimationId TRIGGER_RESULT_COLOR_LOSE = "TriggerResultColorLose";
    AnimationId TRIGGER_RESULT_COLOR_WIN = "TriggerResultColorWin";
    AnimationId TRIGGER_CHANGE_COLOR = "TriggerChangeColor";
    AnimationId TRIGGER_OPEN = "TriggerOpen";
    AnimationId TRIGGER_CLOSE = "TriggerClose";
    AnimationId TRIGGER_END = "TriggerEnd";
    AnimationId TRIGGER_ARRIVE = "TriggerArrive";
    AnimationId TRIGGER_CONQUEST = "TriggerConquest";
    // The only trigger text without the word "trigger" in front.
    AnimationId TRIGGER_DISPLAY = "Display";
    AnimationId TRIGGER_MESSAGE = "TriggerMessage";
    AnimationId TRIGGER_SCALE_UP = "TriggerScaleUp";
    AnimationId TRIGGER_UNSNAP = "TriggerUnsnap";
    AnimationId TRIGGER_REPLAY_EFFECT = "TriggerReplayEffect";
    AnimationId TRIGGER_GLOW = "TriggerGlow";

    // Whole numbers
    AnimationId INDEX_TARGET = "indexTarget";
    AnimationId INDEX_HURT = "indexHurt";
    AnimationId INDEX_KNOCKED_DOWN = "indexKnockedDown";
    AnimationId INDEX_DIE = "indexDie";
    AnimationId INDEX_IDLE_EVENT = "indexIdleEvent";
    AnimationId INDEX_TALK = "indexTalk";

    // Decimals
    AnimationId VALUE_TARGET = "valueTarget";
    AnimationId VALUE_SPEED_MODIFIER = "valueSpeedModifier";
    AnimationId VALUE_SATURATION = "Saturation";

    // Truth values
    AnimationId BOOL_IS_MOVING = "isMoving";
    AnimationId BOOL_IS_LYING = "isLying";
    AnimationId BOOL_IS_SITTING = "isSitting";
    // From here on the truth values begin with a capital, unlike "isMoving".
    AnimationId BOOL_IS_FULL = "IsFull";
    AnimationId BOOL_ANIMATE_EFFECT = "AnimateEffect";
    AnimationId BOOL_HAS_ORDER = "HasOrder";
    AnimationId BOOL_CANCEL_ORDER = "CancelOrder";
    // A parameter that stays set, separate from the trigger "TriggerOpen".
    AnimationId BOOL_OPEN = "Open";
    AnimationId BOOL_IS_HIGHLIGHTED = "IsHighlighted";
    AnimationId BOOL_IS_VISIBLE = "IsVisible";
    AnimationId BOOL_IS_EMPTY = "IsEmpty";
    AnimationId BOOL_SHIELD = "Shield";
    AnimationId BOOL_IS_BOSS_BATTLE = "IsBossBattle";
    AnimationId BOOL_IS_ACTIVATED = "IsActivated";
    AnimationId BOOL_ACTIVE_TAKES_ADVANTAGE = "ActiveTakesAdvantage";
    AnimationId BOOL_IS_SNAPPED = "IsSnapped";
    AnimationId BOOL_IS_SELECTED = "IsSelected";

    // States
    AnimationId STATE_KNOCKED_DOWN = "KnockedDown";
    AnimationId STATE_KNOCKED = "Knocked";
    AnimationId STATE_LIE_DOWN = "LieDown";
    AnimationId STATE_SIT_DOWN = "SitDown";
    AnimationId STATE_YELL = "Yell";
    AnimationId STATE_TALK = "Talk";
    // This text and the next have "Arow" with one r, unlike their field names. Change them only
    // together with the controllers.
    AnimationId STATE_TRAINING_PICK_ARROW = "TrainingPickArow";
    AnimationId STATE_TRAINING_FIRE_ARROW = "TrainingFireArow";
    AnimationId STATE_JUMP_START = "JumpStart";
    AnimationId STATE_FROZEN = "Frozen";
    AnimationId STATE_DIE = "Die";
    AnimationId STATE_FULL = "Full";
    AnimationId STATE_TRANSITING = "Transiting";
    AnimationId STATE_SCALE_UP = "ScaleUp";
    AnimationId STATE_START = "Start";
    AnimationId STATE_IDLE = "Idle";
    AnimationId STATE_END = "End";
};
