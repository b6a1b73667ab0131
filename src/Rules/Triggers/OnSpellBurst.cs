namespace Varnkit;

/// <summary>The card's owner plays a spell. The trigger fires only once.</summary>
public sealed class OnSpellBurst : Trigger
{
    public bool triggered;

    public bool IsTrue(RuntimeCard card, GameState state, GameZonesEnum zone) =>
        !triggered && (triggered = zone == GameZonesEnum.Board || card.cardType == CardTypesEnum.Spell);
}
