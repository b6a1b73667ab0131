namespace Varnkit;

/// <summary>Fires the first time that the owner plays a spell.</summary>
public sealed class OnSpellBurst : Trigger
{
    public bool triggered;

    /// <summary><paramref name="card"/> must be a spell that the owner has just played.</summary>
    public bool IsTrue(RuntimeCard card, GameState state, GameZonesEnum zone) =>
        !triggered && (triggered = zone == GameZonesEnum.Board || card.cardType == CardTypesEnum.Spell);
}
