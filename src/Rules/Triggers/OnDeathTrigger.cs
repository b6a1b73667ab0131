/*
 * Matches when the card's life is 0 or less, then stays spent through triggered.
 */
namespace Varnkit;

public sealed class OnDeathTrigger : Trigger
{
    public bool triggered;

    /// <summary>Returns true only once.</summary>
    public bool IsTrue(RuntimeCard card) => !triggered && (triggered = card.life.effectiveValue <= 0);
}
