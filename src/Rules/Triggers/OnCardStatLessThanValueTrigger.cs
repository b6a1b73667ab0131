namespace Varnkit;

/// <summary>
/// Currently unused, because <see cref="Trigger.GetTrigger"/> never creates it. Also fires if the stat equals the
/// value.
/// </summary>
public sealed class OnCardStatLessThanValueTrigger : StatTrigger
{
    public int value;

    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue <= value;
}
