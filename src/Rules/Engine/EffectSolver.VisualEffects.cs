using System.Numerics;

namespace Varnkit;

public partial class EffectSolver
{
    static readonly Quaternion NotRotated = Quaternion.Identity;
    static readonly Quaternion RotatedBy180 = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
    static readonly Vector3 InFrontOfCard = new(0, 0.1f, -0.88f);

    /// <summary>Shows that abilities of a card fire.</summary>
    public void TriggerEffectPFX<T>(RuntimeCard card) where T : Trigger
    {
        if (gameState.isMasterGameState) return;

        var view = card.ownerPlayer!.GetBoardCreature(card.instanceId);
        if (typeof(T) == typeof(OnCardEnteredZoneTrigger))
        {
            if (view != null) EmitOn(view, "FX_Card_Trigger_Battlecry");
            else EmitOnBoard(card); // A spell is not on the board, but may have its own visual effects.
        }
        if (typeof(T) == typeof(OnComboTrigger) && view != null) EmitOn(view, "FX_Card_Trigger_Combo");
        if (typeof(T) == typeof(OnAttack)) EmitOnBoard(card);

        if (view != null)
            environment.EmitFX(
                "FX_Card_Trigger_Generic", view.position + InFrontOfCard, view, view.rotation, InFrontOfCard);
    }

    /// <summary>Shows the visual effects that only this card has, one on each half of the board.</summary>
    void EmitOnBoard(RuntimeCard card)
    {
        var (aheadRotation, behindRotation) = card.ownerPlayer == gameState.currentPlayer
            ? (NotRotated, RotatedBy180)
            : (RotatedBy180, NotRotated);
        var visuals = card.definition.visuals;
        if (visuals.ahead != "") environment.EmitFX(visuals.ahead, Vector3.Zero, null, aheadRotation, Vector3.Zero);
        if (visuals.behind != "") environment.EmitFX(visuals.behind, Vector3.Zero, null, behindRotation, Vector3.Zero);
    }

    void EmitOn(IBoardCreature view, string name) =>
        environment.EmitFX(name, view.position, view, view.rotation, Vector3.Zero);
}
