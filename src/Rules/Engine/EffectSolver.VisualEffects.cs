using System.Numerics;

namespace Varnkit;

public partial class EffectSolver
{
    static readonly Quaternion Unturned = Quaternion.Identity;
    static readonly Quaternion Turned = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
    static readonly Vector3 InFrontOfCard = new(0, 0.1f, -0.88f);

    /// <summary>Shows that the card's abilities fire. Some spells have no view left by then, but an effect of their own.</summary>
    public void TriggerEffectPFX<T>(RuntimeCard card) where T : Trigger
    {
        if (gameState.isMasterGameState) return;

        var view = card.ownerPlayer!.GetBoardCreature(card.instanceId);
        var fromUs = card.ownerPlayer == gameState.currentPlayer;
        var forward = fromUs ? Unturned : Turned;
        var backward = fromUs ? Turned : Unturned;

        if (typeof(T) == typeof(OnCardEnteredZoneTrigger))
        {
            if (view != null) EmitOn(view, "FX_Card_Trigger_Battlecry");
            else if (card.cardId.id is 25 or 563) EmitOnBoard("FX_AOE_Half_Flame_Pink", forward);
            else if (card.cardId.id is 60) EmitOnBoard("FX_Spell_MagicMirror", backward);
            else if (card.cardId.id is 305 or 457) EmitSmallFlames();
            else if (card.cardId.id is 374)
            {
                EmitOnBoard("FX_AOE_Half_Flame", forward);
                EmitOnBoard("FX_AOE_Half_FlameSmall", backward);
            }
        }
        if (typeof(T) == typeof(OnComboTrigger) && view != null) EmitOn(view, "FX_Card_Trigger_Combo");
        if (typeof(T) == typeof(OnAttack) && card.cardId.id is 305 or 457) EmitSmallFlames();

        if (view != null)
            environment.EmitFX("FX_Card_Trigger_Generic", view.position + InFrontOfCard, view, view.rotation, InFrontOfCard);
    }

    void EmitSmallFlames()
    {
        EmitOnBoard("FX_AOE_Half_FlameSmall", Turned);
        EmitOnBoard("FX_AOE_Half_FlameSmall", Unturned);
    }

    void EmitOn(IBoardCreature view, string name) => environment.EmitFX(name, view.position, view, view.rotation, Vector3.Zero);

    void EmitOnBoard(string name, Quaternion rotation) => environment.EmitFX(name, Vector3.Zero, null, rotation, Vector3.Zero);
}
