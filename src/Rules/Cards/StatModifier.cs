using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>An amount added to a stat: for good or for some turns, at once or after a delay.</summary>
public sealed class StatModifier(int value, int duration, int delay, bool fromAura)
{
    public const int PERMANENT = 0;

    /// <summary>The key of the modifier in its stat. A later modifier may get the id of one that is gone.</summary>
    public int id;
    public int value = value;

    /// <summary>How many ends of turns it lasts after the delay. <see cref="PERMANENT"/> never ends.</summary>
    public int duration = duration;

    /// <summary>How many ends of turns are left before it takes effect.</summary>
    public int delay = delay;

    /// <summary>Its number among all modifiers that the stat has ever had.</summary>
    public int index;
    public bool fromAura = fromAura;

    public bool IsPermanent() => duration == PERMANENT;

    /// <summary>
    /// Removes this modifier from the stat that holds it now. Attack and Life may have been exchanged since.
    /// </summary>
    public void RemoveFrom(OrderedMap<int, Stat> stats)
    {
        foreach (var stat in stats.Values)
            if (stat.Holds(this))
                stat.RemoveModifier(id, invokeUpdate: true);
    }
}
