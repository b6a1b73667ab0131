namespace Varnkit;

/// <summary>Currently unused. Despite its name, this trigger also fires if the stat equals the value.</summary>
public sealed class OnPlayerStatLessThanValueTrigger : StatTrigger
{
    public int value;

    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue <= value;
}
