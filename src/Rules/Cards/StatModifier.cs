using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>An amount added to a stat, for some turn ends or for good, at once or after a delay.</summary>
public sealed class StatModifier(int value, int duration, int delay, bool fromAura)
{
    public const int PERMANENT = 0;

    /// <summary>The key in its stat. Ids are reused once their modifier is gone.</summary>
    public int id;
    public int value = value;

    /// <summary>Turn ends that it stays once it counts; <see cref="PERMANENT"/> never expires.</summary>
    public int duration = duration;

    /// <summary>Turn ends until it counts.</summary>
    public int delay = delay;

    /// <summary>Its place in the order of application. Never reused.</summary>
    public int index;
    public bool fromAura = fromAura;

    public bool IsPermanent() => duration == PERMANENT;

    /// <summary>Takes this very modifier off whichever of the stats it is on by now, if it is still there.</summary>
    public void Withdraw(OrderedMap<int, Stat> stats)
    {
        foreach (var stat in stats.Values)
            if (stat.Holds(this))
                stat.RemoveModifier(id, invokeUpdate: true);
    }
}
