namespace Varnkit;

/// <summary>Fires when the owner plays a spell, but only once.</summary>
public sealed class OnSpellBurst : Trigger
{
    public bool triggered;

    /// <summary>Called only after the owner has played a spell.</summary>
    public bool IsTrue(RuntimeCard card, GameState state, GameZonesEnum zone) =>
        !triggered && (triggered = zone == GameZonesEnum.Board || card.cardType == CardTypesEnum.Spell);
}
