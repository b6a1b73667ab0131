using System.Numerics;

namespace Varnkit;

public partial class EffectSolver
{
    static readonly Quaternion RotationToOpponentsHalf = Quaternion.Identity;
    static readonly Quaternion RotationToLocalPlayersHalf = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
    static readonly Vector3 OffsetInFrontOfCard = new(0, 0.1f, -0.88f);

    public void TriggerEffectPFX<T>(RuntimeCard card) where T : Trigger
    {
        if (gameState.isMasterGameState) return;

        var view = card.ownerPlayer!.GetBoardCreature(card.instanceId);
        if (typeof(T) == typeof(OnCardEnteredZoneTrigger))
        {
            if (view != null) EmitOn(view, "FX_Card_Trigger_Battlecry");
            // A spell has no figure on the board.
            else EmitCardVisuals(card);
        }
        if (typeof(T) == typeof(OnComboTrigger) && view != null) EmitOn(view, "FX_Card_Trigger_Combo");
        if (typeof(T) == typeof(OnAttack)) EmitCardVisuals(card);

        if (view != null)
            environment.EmitFX(
                "FX_Card_Trigger_Generic", view.position + OffsetInFrontOfCard, view, view.rotation,
                offsetFromParent: OffsetInFrontOfCard);
    }

    void EmitCardVisuals(RuntimeCard card)
    {
        var isOwnerLocalPlayer = card.ownerPlayer == gameState.currentPlayer;
        var (rotationToOtherHalf, rotationToOwnersHalf) = isOwnerLocalPlayer
            ? (RotationToOpponentsHalf, RotationToLocalPlayersHalf)
            : (RotationToLocalPlayersHalf, RotationToOpponentsHalf);
        var visuals = card.definition.visuals;
        var (effectOnOtherHalf, effectOnOwnersHalf) = (visuals.ahead, visuals.behind);
        if (effectOnOtherHalf != "")
            environment.EmitFX(
                effectOnOtherHalf, position: Vector3.Zero, parent: null, rotationToOtherHalf,
                offsetFromParent: Vector3.Zero);
        if (effectOnOwnersHalf != "")
            environment.EmitFX(
                effectOnOwnersHalf, position: Vector3.Zero, parent: null, rotationToOwnersHalf,
                offsetFromParent: Vector3.Zero);
    }

    void EmitOn(IBoardCreature view, string effectName) =>
        environment.EmitFX(effectName, view.position, view, view.rotation, offsetFromParent: Vector3.Zero);
}
