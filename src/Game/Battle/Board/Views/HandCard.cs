using Korvu.Engine.Tweens;

namespace Korvu.Gameplay;

/// <summary>Remembers where a card belongs in the player's hand, and moves the card back there.</summary>
public sealed class HandCard : Component
{
    const float ReturnTime = 0.3f;

    public PlayerInfo ownerPlayer = null!;
    public SceneObject boardZone = null!;
    public CardView cardView = null!;

    /// <summary>The card's position in the hand, in world coordinates, and its rotation in degrees.</summary>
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
            Object.Children[0].MoveLocalTo(Vector3.Zero, ReturnTime);
            Object.MoveTo(initialPos, ReturnTime);
            Object.RotateTo(Angles.ToRotation(initialRot), ReturnTime);
        }
        Object.ScaleTo(1, ReturnTime).WithEase(Ease.OutSine);
        while (Vector3.DistanceSquared(Object.Position, initialPos) > 1e-4f)
            yield return null;
        Object.SetTouchable(true);
        isAnimating = false;
    }

    protected override void OnCreate() => cardView = Get<CardView>()!;

    protected override void OnDestroy() => returnRoutine?.Stop();
}
