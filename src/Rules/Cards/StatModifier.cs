using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>An amount that is added to a stat, permanently or for some turns. It can begin after a delay.</summary>
public sealed class StatModifier(int value, int duration, int delay, bool fromAura)
{
    public const int PERMANENT = 0;

    /// <summary>
    /// The key in <see cref="Stat.modifiers"/>. After this modifier has been removed, a new one can get the same id.
    /// </summary>
    public int id;
    public int value = value;

    /// <summary>
    /// How many turns the modifier still lasts after the delay, including the opponent's turns.
    /// <see cref="PERMANENT"/> means for the rest of the match.
    /// </summary>
    public int duration = duration;

    /// <summary>How many turns are left before the modifier takes effect, including the opponent's turns.</summary>
    public int delay = delay;

    /// <summary>The first modifier that the stat ever had has the index 1, the next one 2, and so on.</summary>
    public int index;
    public bool fromAura = fromAura;

    public bool IsPermanent() => duration == PERMANENT;

    /// <summary>
    /// Removes this modifier from the stat that has it now. An effect can have moved it from Attack to Life, or from
    /// Life to Attack.
    /// </summary>
    public void RemoveFrom(OrderedMap<int, Stat> stats)
    {
        foreach (var stat in stats.Values)
            if (stat.HasModifier(this))
                stat.RemoveModifier(id, invokeUpdate: true);
    }
}
