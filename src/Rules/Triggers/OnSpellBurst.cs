namespace Varnkit;

/// <summary>Fires the first time that the owner plays a spell.</summary>
public sealed class OnSpellBurst : Trigger
{
    public bool triggered;

    /// <summary>May only be called after the owner has played a spell.</summary>
    public bool IsTrue(RuntimeCard card, GameState state, GameZonesEnum zone) =>
        !triggered && (triggered = zone == GameZonesEnum.Board || card.cardType == CardTypesEnum.Spell);
}
