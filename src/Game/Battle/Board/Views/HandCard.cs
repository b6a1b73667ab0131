using Korvu.Engine.Tweens;

namespace Korvu.Gameplay;

/// <summary>Remembers where a card belongs in the player's hand, and moves the card back there.</summary>
public sealed class HandCard : Component
{
    const float ReturnSeconds = 0.3f;

    public PlayerInfo ownerPlayer = null!;
    public SceneObject boardZone = null!;
    public CardView cardView = null!;

    /// <summary>The world position and the rotation in degrees that the card has in the hand.</summary>
    public Vector3 initialPos, initialRot;
    public bool isAnimating;

    Routine? returnRoutine;

    public void SetInitialVariables(Vector3 pos, Vector3 rot) => (initialPos, initialRot) = (pos, rot);

    public void ReturnCardToInitalPos(bool scaleOnly)
    {
        returnRoutine?.Stop();
        returnRoutine = StartRoutine(ReturnCardToInitalPosRoutine(scaleOnly));
    }

    public IEnumerator ReturnCardToInitalPosRoutine(bool scaleOnly)
    {
        isAnimating = true;
        if (!scaleOnly)
        {
            Object.KillTweens();
            var face = Object.Children[0];
            face.MoveLocalTo(Vector3.Zero, ReturnSeconds);
            Object.MoveTo(initialPos, ReturnSeconds);
            Object.RotateTo(Angles.ToRotation(initialRot), ReturnSeconds);
        }
        Object.ScaleTo(1, ReturnSeconds).WithEase(Ease.OutSine);
        while (Vector3.DistanceSquared(Object.Position, initialPos) > 1e-4f)
            yield return null;
        Object.SetTouchable(true);
        isAnimating = false;
    }

    protected override void OnCreate() => cardView = Get<CardView>()!;

    protected override void OnDestroy() => returnRoutine?.Stop();
}
