namespace Varnkit;

/// <summary>Fires when the owner plays a spell, but only once.</summary>
public sealed class OnSpellBurst : Trigger
{
    public bool triggered;

    public bool IsTrue(RuntimeCard card, GameState state, GameZonesEnum zone) =>
        !triggered && (triggered = zone == GameZonesEnum.Board || card.cardType == CardTypesEnum.Spell);
}
