using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>
/// An amount that is added to a stat, either permanently or for some turns, and either immediately or after a delay.
/// </summary>
public sealed class StatModifier(int value, int duration, int delay, bool fromAura)
{
    public const int PERMANENT = 0;

    /// <summary>
    /// The key of the modifier in its stat. The id can be reused after the modifier has been removed.
    /// </summary>
    public int id;
    public int value = value;

    /// <summary>
    /// How many turns the modifier lasts after the delay, counting the turns of both players. <see cref="PERMANENT"/>
    /// means for the rest of the match.
    /// </summary>
    public int duration = duration;

    /// <summary>How many turns are left before the modifier takes effect, counting the turns of both players.</summary>
    public int delay = delay;

    /// <summary>The number of the modifier, counting all modifiers that the stat has ever had.</summary>
    public int index;
    public bool fromAura = fromAura;

    public bool IsPermanent() => duration == PERMANENT;

    /// <summary>
    /// Removes this modifier from the stat that has it now. This may not be the original stat, because Attack and Life
    /// can be exchanged.
    /// </summary>
    public void RemoveFrom(OrderedMap<int, Stat> stats)
    {
        foreach (var stat in stats.Values)
            if (stat.HasModifier(this))
                stat.RemoveModifier(id, invokeUpdate: true);
    }
}
