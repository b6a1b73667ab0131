namespace Varnkit;

/// <summary>A stat of the owner rises. Currently unused: no card has such an ability.</summary>
public sealed class OnPlayerStatIncreasedTrigger : StatTrigger
{
    public override bool IsTrue(RuntimeCard card, Stat stat, int newValue, int oldValue) =>
        stat.statId == statId && newValue > oldValue;
}
