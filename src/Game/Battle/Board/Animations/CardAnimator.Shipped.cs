using Korvu.Engine.Animation;

namespace Korvu.Cards;

public sealed partial class CardAnimator
{
    static readonly Curve WindUp = new([(0, 0), (0.35f, -0.12f), (1, 1)]);
    static readonly Curve Overshoot = new([(0, 0), (0.62f, 1.06f), (0.82f, 0.985f), (1, 1)]);
    static readonly Curve Decelerate = new([(0, 0), (0.35f, 0.72f), (0.7f, 0.97f), (1, 1)]);
    static readonly Curve Accelerate = new([(0, 0), (0.55f, 0.35f), (1, 1)]);

    public static CardAnimator ShippedSettings { get; } = new()
    {
        Attacked = new()
        {
            shakeDuration = 0.34f, shakeStrength = new(0.2f, 0, 0.1f), shakeVibrato = 26, shakeRandomness = 30,
        },
        Attacking = new()
        {
            upTime = 0.16f, moveUpCurve = Decelerate, liftHeight = 1.1f,
            moveThereTime = 0.28f, moveThereCurve = WindUp,
            moveBackTime = 0.36f, moveBackCurve = Overshoot,
        },
        Death = new()
        {
            waitBeforeDeath = 0.4f, shakeDuration = 0.32f, shakeStrength = new(0.12f, 0, 0.08f),
            shakeVibrato = 28, shakeRandomness = 40,
            scaleDownTime = 0.42f,
        },
        Played = new()
        {
            fxWaitTime = 0.42f, fighterMoveTime = 0.3f, fighterMoveCurve = Accelerate, groundOffset = 0.6f,
            spellMoveTime = 0.34f, spellMoveCurve = Decelerate, weaponMoveTime = 0.34f, weaponMoveCurve = Decelerate,
        },
        CardFlip = new() { flipUpTime = 0.3f, flipDownTime = 0.3f },
        RearrangeBoard = new()
        {
            horizontalGap = 1.4f, verticalPosition = -0.22f, moveTime = 0.32f,
            moveEaseType = Overshoot, groundOffset = 0.1f,
        },
        RearrangeHand = new()
        {
            fanArch = new([(0, 1), (0.5f, 0), (1, 1)]), fanArchMultiplier = 0.1f,
            rotationCurve = new([(0, -1), (1, 1)]), rotationCurveMultiplier = 3,
            cardMoveTime = 0.35f, cardMoveCurve = Overshoot,
            playerCardHeightGap = 0.03f, playerCardWidthGap = 1.9f, playerBottomPadding = 0.15f,
            playerLeftPadding = 0.085f, playerRightPadding = -0.02f,
            shiftToLeft = true, opponentCardHeightGap = 0.02f, opponentCardWidthGap = 0.3f,
            opponentTopPadding = 0.235f, opponentLeftPadding = 0.75f, opponentRightPadding = 0.035f,
            deckToPreviewTime = 0.38f, deckToPreviewCurve = Overshoot, cardPreviewTime = 0.9f,
            cardShortPreviewTime = 0.5f,
            previewToHandTime = 0.34f, previewToHandCurve = Decelerate,
        },
        OpponentDragOut = new() { timeToMove = 0.4f, moveCurve = Decelerate },
        CardDrag = new() { heightOffset = 3.2f, mousePlane = 3.2f },
        Queueing = new() { moveTime = 0.25f, moveCurve = Decelerate },
    };
}
