using Korvu.Engine.Animation;

namespace Korvu.Cards;

/// <summary>
/// The settings of all battle animations. Times are in seconds, distances in world units, and paddings in fractions of
/// the screen's size.
/// </summary>
public sealed partial class CardAnimator
{
    public BaseInteractionAnimation BaseInteraction = new();
    public AttackedAnimation Attacked = new();
    public AttackingAnimation Attacking = new();
    public DeathAnimation Death = new();
    public PlayedAnimation Played = new();
    public CardFlipAnimation CardFlip = new();
    public RearrangeBoardAnimation RearrangeBoard = new();
    public RearrangeHandAnimation RearrangeHand = new();
    public OpponentDragOutAnimation OpponentDragOut = new();
    public CardDragAnimation CardDrag = new();
    public QueueingAnimation Queueing = new();

    public sealed class BaseInteractionAnimation
    {
        /// <summary>A touch without movement counts as a hold after this time.</summary>
        public float previewThreshold = 0.3f;

        /// <summary>How fast a dragged card follows the pointer.</summary>
        public float cardMoveSpeed = 15;
        public float cardHeightFromGround = 3;
        public float cardHeightFromField = 1;

        /// <summary>A card that is dragged above this fraction of the screen's height leaves the hand.</summary>
        public float dragOutCardDistance = 0.2f;
    }

    public abstract class ShakingAnimation
    {
        public bool animateOnTop;
        public float shakeDuration;
        public Vector3 shakeStrength;
        public int shakeVibrato;
        public float shakeRandomness;
        public bool shakeSnapping;
        public bool shakeFadeOut = true;
    }

    public sealed class AttackedAnimation : ShakingAnimation;

    public sealed class AttackingAnimation
    {
        public bool animateOnTop;
        public float moveThereTime;
        public Curve? moveThereCurve;
        public float moveBackTime;
        public Curve? moveBackCurve;
        public float upTime;
        public Curve? moveUpCurve;
        public float liftHeight;
    }

    public sealed class DeathAnimation : ShakingAnimation
    {
        public float waitBeforeDeath;
        public float heightBeforeDeath;
        public float timeToMoveToHeight;
        public float scaleDownTime;
    }

    public sealed class PlayedAnimation
    {
        public bool animateOnTop;

        /// <summary>How long a card takes to dissolve.</summary>
        public float fxWaitTime = 0.6f;
        public float fighterMoveTime;
        public Vector3 fighterCardAngle;
        public Curve? fighterMoveCurve;

        /// <summary>The height above the board at which a fighter's card dissolves.</summary>
        public float groundOffset = 1;
        public float spellMoveTime;
        public Curve? spellMoveCurve;
        public float distanceFromCamera16By9 = 15;
        public float distanceFromCamera4By3 = 18;
        public float weaponMoveTime;
        public Curve? weaponMoveCurve;
    }

    public sealed class CardFlipAnimation
    {
        public bool animateOnTop;
        public float flipUpTime;
        public float flipDownTime;
        public Vector3 axisToFlipOn = Vector3.UnitX;
    }

    public sealed class RearrangeBoardAnimation
    {
        public bool animateOnTop;
        public float horizontalGap = 1.8f;
        public float verticalPosition;
        public float rotateTime = 0.2f;
        public float moveTime = 0.4f;
        public Curve? moveEaseType;
        public Vector3 cardAngle;
        public float groundOffset;
    }

    public sealed class RearrangeHandAnimation
    {
        public bool animateOnTop;
        public int maxCards = 10;
        public Curve? fanArch;
        public float fanArchMultiplier;
        public Curve? rotationCurve;
        public float rotationCurveMultiplier;
        public float cardMoveTime = 1;
        public Curve? cardMoveCurve;
        public float twistAmount = -20;
        public float distanceFromCamera16By9 = 15;
        public float distanceFromCamera4By3 = 18;

        /// <summary>With fewer cards than this, the fan is flatter.</summary>
        public int adjustHandOnCardCount = 5;
        public float playerCardHeightGap = 0.25f;
        public float playerCardWidthGap = 0.25f;
        public float playerBottomPadding;
        public float playerLeftPadding;
        public float playerRightPadding;
        public bool shiftToLeft;
        public float opponentCardHeightGap = 0.25f;
        public float opponentCardWidthGap = 0.25f;
        public float opponentTopPadding;
        public float opponentLeftPadding;
        public float opponentRightPadding;
        public float previewToHandTime = 1;
        public Curve? previewToHandCurve;
        public float deckToPreviewTime = 0.5f;
        public Curve? deckToPreviewCurve;

        /// <summary>How long a drawn card is shown if no other card follows.</summary>
        public float cardPreviewTime = 2;

        /// <summary>How long a drawn card is shown if another card follows.</summary>
        public float cardShortPreviewTime = 1;
    }

    public sealed class OpponentDragOutAnimation
    {
        public bool animateOnTop;
        public float timeToMove;
        public Curve? moveCurve;
    }

    public sealed class CardDragAnimation
    {
        public bool animateOnTop;
        public float heightOffset;

        /// <summary>The pointer moves in a plane at this height above the board.</summary>
        public float mousePlane;
    }

    public sealed class QueueingAnimation
    {
        public float moveTime;
        public Curve? moveCurve;
    }
}
